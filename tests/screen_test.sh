#!/usr/bin/env bash
# Whoever starts the game sees it, on screens of 24 bits and of 30, also while the window's size changes; or reads why not.
. tools/screen.sh
game=$(realpath "${1:-build}")/turnkey
home=$(mktemp -d)
trap 'kill $resizing $playing $screen 2>/dev/null; wait; rm -rf "$home"' EXIT
mkfifo "$home/speakers"  # they hang: nobody listens
export XDG_DATA_HOME=$home XDG_CACHE_HOME=$home SDL_AUDIODRIVER=disk SDL_DISKAUDIOFILE=$home/speakers
unset WAYLAND_DISPLAY SDL_VIDEODRIVER

# Looks at a line of pixels across the middle of the screen.
shows() { [ "$(tail -c 720000 "$home/Xvfb_screen0" | head -c 3200 | tr -d '\0' | wc -c)" != 0 ]; }

for depth in 24 30; do
  open_screen 800x450x$depth -fbdir "$home"
  "$game" --window 800x450 &
  playing=$!
  for _ in {1..200}; do shows && break; sleep 0.1; done
  shows || { echo "a screen of $depth bits stays black"; exit 1; }

  window=$(xdotool search --name '^Turnkey$' | tail -1)
  for width in {600..780..10} {780..600..10}; do xdotool windowsize "$window" "$width" 400 sleep 0.03; done &
  resizing=$!
  while kill -0 $resizing 2>/dev/null; do shows || { echo "the window flickers on a screen of $depth bits"; exit 1; }; done
  kill $playing
  timeout 20 tail --pid=$playing -f /dev/null || { echo "the game waits for its speakers"; kill -9 $playing; exit 1; }
  kill $screen
  wait $screen
done

said=$("$game" 2>&1) && { echo "the game plays on without a screen"; exit 1; }
[[ $said == *"no display"* ]] || { echo "without a screen it says: $said"; exit 1; }
