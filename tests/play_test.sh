#!/usr/bin/env bash
# Without a display, ./play says so in one line and stops, wherever it is started.
root=$PWD
cd / || exit 1
said=$(env -u DISPLAY -u WAYLAND_DISPLAY -u SDL_VIDEODRIVER "$root/play" 2>&1) && exit 1
[[ $said == *"no display"* && $said != *$'\n'* ]] || { echo "$said"; exit 1; }

# A folder that was moved after it had been built is built anew.
moving=$(mktemp -d)
trap 'rm -rf "$moving"' EXIT
mkdir "$moving/old" && cd "$moving/old" || exit 1
printf 'cmake_minimum_required(VERSION 3.20)\nproject(small NONE)\n' >CMakeLists.txt
. "$root/tools/setup.sh"
step "Building" build build all
cd / && mv "$moving/old" "$moving/new" && cd "$moving/new"
step "Building after the move" build build all
