# shellcheck shell=bash disable=SC2034
# What ./play and ./check share: the packages, and steps that say in one calm line what goes on.
set -euo pipefail
export NINJA_STATUS='[%p] '
log=build/log.txt
mkdir -p build

# The compiler, the libraries, and fonts for all 22 languages.
game_packages=(
  g++ cmake ninja-build pkgconf
  libsdl2-dev libsdl2-mixer-dev librsvg2-dev libpango1.0-dev libpugixml-dev libzstd-dev
  nlohmann-json3-dev libsqlite3-dev libcurl4-openssl-dev ca-certificates
  fonts-noto-core fonts-noto-cjk
)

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
  # shellcheck disable=SC2086
  step "Installing from Debian: $missing" $sudo sh -c \
    'apt-get update; DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends "$@"' sh $missing
}

may_install() {
  command -v sudo >/dev/null || return
  sudo -n true 2>/dev/null || { [ -t 0 ] && sudo -v -p "Turnkey needs $1 from Debian. Your password to install: "; }
}

# step TEXT COMMAND...: its output goes to the log, and to the screen only if it fails.
step() {
  local text=$1 started=$SECONDS
  shift
  printf '%s ...' "$text"
  if "$@" </dev/null 2>&1 | tee "$log" | percent "$text"; then
    echo " done ($((SECONDS - started)) s)"
  else
    echo " failed"
    grep -vE '^\[ *[0-9]+%\]|^ +Start +[0-9]+:|^ *[0-9]+/[0-9]+ Test .* Passed ' "$log" || true
    echo "The whole output is in $PWD/$log"
    exit 1
  fi
}

# On a terminal, shows how far a build ("[ 40%]") or a test run ("12/30 Test") has come.
percent() {
  local line
  while IFS= read -r line; do
    if [ ! -t 1 ] || [ -n "${CI:-}" ]; then continue; fi
    if [[ $line =~ ^\[\ *([0-9]+)%\] ]]; then
      printf '\r%s ... %d%%' "$1" "${BASH_REMATCH[1]}"
    elif [[ $line =~ ^\ *([0-9]+)/([0-9]+)\ Test ]]; then
      printf '\r%s ... %d%%' "$1" $((100 * BASH_REMATCH[1] / BASH_REMATCH[2]))
    fi
  done
}

# build FOLDER TARGET [CMAKE OPTION...]
build() {
  local folder=$1 target=$2
  shift 2
  # After the game's folder was moved or copied, its old place is still in there.
  grep -qsxF "CMAKE_CACHEFILE_DIR:INTERNAL=$PWD/$folder" "$folder/CMakeCache.txt" || rm -rf "$folder"/CMake{Cache.txt,Files}
  cmake -S . -B "$folder" -G Ninja "$@" && cmake --build "$folder" --target "$target"
}
