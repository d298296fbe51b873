#!/usr/bin/env bash
# Without a display, ./play leads a level by typed commands to its end, wherever it is started. Here it builds next to nothing.
root=$PWD
built=$(realpath "$1")
home=$(mktemp -d)
trap 'rm -rf "$home"' EXIT
mkdir -p "$home/old/build"
cp -r play tools "$home/old"
cat >"$home/old/CMakeLists.txt" <<'END'
cmake_minimum_required(VERSION 3.20)
project(small NONE)
add_custom_command(OUTPUT built COMMAND sh -c "! mkdir tried && touch built" VERBATIM)  # fails once, as with little memory
add_custom_target(turnkey DEPENDS built)
add_custom_target(playtest)
END
ln -s "$built/playtest" "$home/old/build"
cd / || exit 1
fail() { echo "$1"; cat "$home/said"; exit 1; }
plays() { env -u DISPLAY -u WAYLAND_DISPLAY -u SDL_VIDEODRIVER "$@" "$place/play" 15 <"$root/walkthroughs/15.play" >"$home/said" 2>&1; }
place=$home/old
plays || fail "doesn't play"

# A folder that was moved after it had been built is built anew, also if the clock was set back meanwhile.
place="$home/it's new (1) & more"
mv "$home/old" "$place"
touch -d tomorrow "$place/CMakeLists.txt"
plays || fail "doesn't play after it was moved"

# Whoever comes second waits, and knows for what.
rm "$home/said"
flock "$place/build/lock" timeout 60 sh -c 'echo "The other one" >"$0"; until grep -qs Waiting "$2"; do sleep 0.01; done; touch "$1"' \
  "$place/build/lock" "$home/ended" "$home/said" &
until grep -qs other "$place/build/lock"; do sleep 0.01; done
plays || fail "doesn't play after another build"
[ -e "$home/ended" ] && grep -q 'Waiting for The other one' "$home/said" || fail "doesn't wait for the other build"
! grep 'Building' "$home/said" || fail "speaks of building where there is nothing to build"

# Somebody who may not build plays what is there.
printf '#!/bin/sh\necho plays\n' | tee "$place/build/turnkey" >"$home/playtest"
chmod a+x "$place/build/turnkey" "$home/playtest"
ln -sf "$home/playtest" "$place/build"
chmod -R a+rX "$home"
chmod -R a-w "$place"
somebody=()
[ "$(id -u)" != 0 ] || somebody=(setpriv --reuid 65534 --clear-groups)
plays "${somebody[@]}" && grep -q '^plays' "$home/said" || fail "doesn't play what is built"
chmod -R u+w "$place"

# So does everybody on a full disk, where a build would fail.
ln -s /dev/full "$place/build/room"
rm "$place/CMakeLists.txt"
plays && grep -q '^plays' "$home/said" || fail "doesn't play on a full disk"

mv "$place" "$home/new;"
place="$home/new;"
! plays && grep -q "can't be built in a folder with ; " "$home/said" || fail "doesn't say what is wrong with the folder's name"
