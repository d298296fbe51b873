# shellcheck shell=bash disable=SC2034
# What ./play and ./check share: the packages, and steps that say in one calm line what goes on.
set -euo pipefail
shopt -s lastpipe
export NINJA_STATUS='[%p] '
log=build/log.txt
idle='^-- (Configuring|Generating|Build)|Re-checking|^ninja: no work' # all that a build says if there is nothing to build

# The compiler, the libraries, and fonts for all 22 languages.
game_packages=(
  g++ cmake ninja-build pkgconf
  libsdl2-dev libsdl2-mixer-dev librsvg2-dev libpango1.0-dev libpugixml-dev libzstd-dev
  nlohmann-json3-dev libsqlite3-dev libcurl4-openssl-dev ca-certificates
  fonts-noto-core fonts-noto-cjk
)

# ready PACKAGE...: returns once these packages are here, and nobody else builds.
ready() {
  local odd
  odd=$(tr -cd '#"$;|<>*?[]\\' <<<"$PWD") # CMake or ninja stumbles over them
  [ -z "$odd" ] || { echo "The game can't be built in a folder with $odd in its name: $PWD"; exit 1; }
  may_build || { echo "You may not write to $PWD/build, or its disk is full, so nothing can be built there."; exit 1; }
  exec 9<>build/lock # free again as soon as whoever holds it has ended
  if ! flock -n 9; then
    echo "Waiting for $(<build/lock), which is building here ..."
    flock 9
  fi
  echo "$0 (process $$)" >build/lock
  need "$@"
}

# Whoever built here first may have been somebody else, and a build that runs out of room may leave no game at all.
may_build() {
  mkdir -p build 2>/dev/null && [ -z "$(find build -maxdepth 1 ! -writable -print -quit)" ] &&
    { rm build/room && head -c 16M /dev/zero; } 2>/dev/null >build/room
}

# need PACKAGE...: installs those that are missing, and says so first.
need() {
  command -v dpkg-query >/dev/null || return 0 # no Debian: the build will say what it misses
  local installed missing sudo=sudo
  installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' "$@" 2>/dev/null | sed -n 's/^installed //p') || true
  missing=$(printf '%s\n' "$@" | grep -vxF "$installed" | xargs) || true
  [ -n "$missing" ] || return 0
  [ "$(id -u)" != 0 ] || sudo=
  if [ "$sudo" ] && ! may_install "$missing"; then
    echo "Please run this as root, then start again:  apt-get update && apt-get install -y $missing"
    exit 1
  fi
  # If any source can't be reached, a small package tells whether Debian can. If it can't either, one line says why.
  # shellcheck disable=SC2086
  step "Installing from Debian: $missing" $sudo env DEBIAN_FRONTEND=noninteractive sh -ec \
    'said=$(apt-get -qq update --error-on=any 2>&1) ||
       (tried=$(mktemp -d) && trap "rm -r \"$tried\"" EXIT && cd "$tried" && apt-get -qq download netbase) >/dev/null 2>&1 ||
       { echo "$said" | head -n 1; exit 1; }
     apt-get -qq install -y --no-install-recommends "$@"' sh $missing
}

may_install() {
  command -v sudo >/dev/null || return
  sudo -n true 2>/dev/null || { [ -t 0 ] && sudo -v -p "Turnkey needs $1 from Debian. Your password to install: "; }
}

# step TEXT COMMAND...: its output goes to the log, and to the screen only if it fails.
step() {
  local text=$1 started=$SECONDS said=
  shift
  rm -f "$log"
  if "$@" </dev/null 2>&1 9>&- | tee -a "$log" | percent; then
    [ -z "$said" ] || echo " done ($((SECONDS - started)) s)"
  else
    echo " failed"
    grep -vE "$idle"'|^\[ *[0-9]+%\]|^ +Start +[0-9]+:|^ *[0-9]+/[0-9]+ Test .* Passed ' "$log" || true
    echo "The whole output is in $PWD/$log"
    exit 1
  fi
}

# Says what goes on, if anything does; on a terminal also how far a build ("[ 40%]") or a test run ("12/30 Test") has come.
percent() {
  local line
  while IFS= read -r line; do
    [[ ! $line =~ $idle ]] || continue
    [ "$said" ] || printf '%s ...' "$text"
    said=yes
    if [ ! -t 1 ] || [ -n "${CI:-}" ]; then continue; fi
    if [[ $line =~ ^\[\ *([0-9]+)%\] ]]; then
      printf '\r%s ... %2d%%' "$text" "${BASH_REMATCH[1]}"
    elif [[ $line =~ ^\ *([0-9]+)/([0-9]+)\ Test ]]; then
      printf '\r%s ... %2d%%' "$text" $((100 * BASH_REMATCH[1] / BASH_REMATCH[2]))
    fi
  done
}

# build FOLDER TARGETS [CMAKE OPTION...]
build() {
  local folder=$1 targets=$2 jobs
  shift 2
  # After the game's folder was moved or copied, its old place is still in there.
  grep -qsxF "CMAKE_CACHEFILE_DIR:INTERNAL=$PWD/$folder" "$folder/CMakeCache.txt" || rm -rf "$folder"/CMake{Cache.txt,Files}
  # After a clock was set back, files from the future would be built again and again.
  find . \( -path ./.git -o -path ./build/pictures \) -prune -o -newermt now -exec touch {} +
  # A file takes the compiler up to half a gigabyte.
  jobs=$(awk -v cores="$(nproc)" '/^MemAvailable:/ { n = int($2 / 500000); print n < 1 ? 1 : n < cores ? n : cores }' /proc/meminfo)
  cmake -S . -B "$folder" -G Ninja "$@" || return
  # A container may have less memory than it says. Then compilers are killed, but for one at a time there may be enough.
  # shellcheck disable=SC2086
  cmake --build "$folder" --target $targets -j "$jobs" || { : >"$log"; cmake --build "$folder" --target $targets -j 1; }
}
