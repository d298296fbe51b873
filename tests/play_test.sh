#!/usr/bin/env bash
# Without a display, ./play leads a level by typed commands to its end, wherever it is started. Here it builds next to nothing.
root=$PWD
built=$(realpath "$1")
home=$(mktemp -d)
trap 'rm -rf "$home"' EXIT
mkdir -p "$home/old/build"
cp -r play tools "$home/old"
printf 'cmake_minimum_required(VERSION 3.20)\nproject(small NONE)\n' >"$home/old/CMakeLists.txt"
ln -s "$built/playtest" "$home/old/build"
cd / || exit 1
plays() { env -u DISPLAY -u WAYLAND_DISPLAY -u SDL_VIDEODRIVER "$home/$1/play" 15 <"$root/walkthroughs/15.play" >"$home/said" && return; cat "$home/said"; exit 1; }
plays old

# A folder that was moved after it had been built is built anew.
mv "$home/old" "$home/new"
plays new
