#!/usr/bin/env bash
# A first start, played with a real mouse in a real window: from the title through the story into the first level.
. tools/screen.sh
game=$(realpath "${1:-build}")/turnkey
home=$(mktemp -d)
cd "$home" || exit 1  # it finds its files from anywhere
trap 'kill $playing $screen 2>/dev/null; wait; rm -rf "$home"' EXIT

open_screen 800x450x24
ln -s /dev/full speakers  # they are lost at once
export XDG_DATA_HOME=$home XDG_CACHE_HOME=$home SDL_AUDIODRIVER=disk SDL_DISKAUDIOFILE=$home/speakers
"$game" --window 800x450 --language English &
playing=$!

tap() { xdotool mousemove "$1" "$2" mousedown 1 sleep 0.05 mouseup 1 sleep 0.1; }
saved() { grep -qs "$1" "$home"/turnkey/saved.sqlite*; }

# The key on the title, then the arrow on each page; neither does anything on the other screen.
for _ in {1..60}; do
  tap 424 204
  tap 730 404
  saved '"level":1' && break
  kill -0 $playing 2>/dev/null || { echo "the game has ended"; exit 1; }
done
saved '"GameEnterlevel":true' || { echo "the story has not led to the first level"; exit 1; }

touch heard
ln -sf heard speakers
hears() { [ "$(tr -d '\0' <heard | wc -c)" != 0 ]; }
for _ in {1..200}; do hears && break; sleep 0.1; done
hears || { echo "its speakers are back, and the game stays silent"; exit 1; }

seconds() { grep -aoh '"timeCount":[0-9]*' "$home"/turnkey/saved.sqlite* | sort -V | tail -1; }
xdotool windowfocus 1 sleep 1  # to whatever else there is
away=$(seconds)
sleep 3
[ "$(seconds)" = "$away" ] || { echo "it plays on while the player is elsewhere"; exit 1; }

kill $playing
wait $playing || { echo "the game did not end well"; exit 1; }
playing=
saved '"saved"' || { echo "the first level is not saved"; exit 1; }
