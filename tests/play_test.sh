#!/usr/bin/env bash
# Without a display, ./play says so in one line and stops, wherever it is started.
root=$PWD
cd / || exit 1
said=$(env -u DISPLAY -u WAYLAND_DISPLAY -u SDL_VIDEODRIVER "$root/play" 2>&1) && exit 1
[[ $said == *"no display"* && $said != *$'\n'* ]] || { echo "$said"; exit 1; }
