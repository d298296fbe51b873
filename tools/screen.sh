# shellcheck shell=bash disable=SC2034
# open_screen SIZE [OPTION...]: one that nobody sees, for the tests and the benchmark. Its process is `screen`.
open_screen() {
  local number display
  exec {number}<> <(:)
  Xvfb -displayfd "$number" -screen 0 "$@" 2>/dev/null &
  screen=$!
  read -rt 20 -u "$number" display && export DISPLAY=:$display &&
    timeout 20 sh -c 'until xdotool getdisplaygeometry; do sleep 0.1; done' >/dev/null 2>&1 && return # it has a number before it answers
  echo "no screen to play on"
  exit 1
}
