# Shared by ./play, ./test and the tools: finds what the machine lacks, installs it, builds.
set -euo pipefail
root=$(CDPATH='' cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

fail() { echo "$*" >&2; exit 1; }
has() { command -v "$1" >/dev/null 2>&1; }
is_linux() { [ "$(uname)" = Linux ]; }
has_display() { ! is_linux || [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; }

need_toolchain() {
  # MSBuild reads these signs in a path as its own, and the program would land in another folder or nowhere.
  case $root in *[\'\;]* | *%[0-9A-Fa-f][0-9A-Fa-f]*)
    fail "The game cannot be built in a folder whose path holds ' or ; or a code such as %20: please move it." ;;
  esac
  has dotnet || fail "The .NET SDK (10 or newer) is missing: install it and try again."
  (cd "$root" && dotnet --version >/dev/null 2>&1) || fail "The .NET SDK here is too old: install version 10 or newer and try again."
  has node && has npm || fail "Node.js with npm is missing (it fetches the fonts and icons): install it and try again."
}

# install_packages WHAT_FOR PACKAGE...: installs the Debian packages that are missing. Other systems bring their own.
install_packages() {
  local purpose=$1 package missing=() as_root=()
  shift
  has dpkg-query && has apt-get || return 0
  for package in "$@"; do
    [ "$(dpkg-query -W -f='${db:Status-Status}\n' "$package" 2>/dev/null | grep -cx installed)" != 0 ] || missing+=("$package")
  done
  [ ${#missing[@]} -gt 0 ] || return 0

  echo "Installing what is needed for $purpose: ${missing[*]}."
  if [ "$(id -u)" != 0 ]; then
    has sudo || { echo "That takes an administrator, who should run: apt-get install ${missing[*]}" >&2; return 1; }
    echo "That takes administrator rights, so sudo may ask for your password."
    as_root=(sudo)
  fi
  "${as_root[@]}" apt-get update -qq >/dev/null 2>&1 || true
  "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
}

need_window() {
  install_packages "the window" libx11-6 libxext6 libxcursor1 libxi6 libxfixes3 libxrandr2 libxss1 libxtst6 \
    libgl1 libgl1-mesa-dri libglx-mesa0 libegl1 ||
    echo "Going on without them; the window may be slow or may not open." >&2
}

need_sound() {
  # Any one of the usual sound systems will do, and a desktop has one.
  ! is_linux || [ -n "$(PATH=$PATH:/sbin ldconfig -p 2>/dev/null | grep -E 'lib(pipewire-0.3|pulse|asound)\.so')" ] ||
    install_packages "sound" libpulse0 || echo "Going on without sound." >&2
}

need_virtual_screen() {
  need_window
  install_packages "a virtual screen" xvfb xauth xdotool || true
  has xvfb-run && has xdotool || fail "A virtual screen is missing: install Xvfb and xdotool and try again."
}

on_virtual_screen() { env -u WAYLAND_DISPLAY xvfb-run -a -s "-screen 0 1920x1080x24" "$@"; }

# build PROJECT: also compiles the content. Silent unless something is wrong.
build() {
  local output
  output=$(cd "$root" && dotnet build "$1" -c Release -v quiet --tl:off -clp:NoSummary 2>&1) && return 0
  echo "$output" | grep -v MSB3073 | awk '!seen[$0]++' >&2
  fail "The build failed; the lines above say where."
}

# build_if_changed PROJECT: even a build with nothing to do takes seconds, so it is left out when no code or content has changed.
# A folder named in $read_directly does not count.
build_if_changed() {
  local built="$root/artifacts/bin/${1##*/}/built"
  if [ -f "$built" ] && [ -d "$root/artifacts/resources" ] &&
    [ -z "$(cd "$root" && find src tools content ./*.props ./*.json -path "${read_directly:-}" -prune -o -newer "$built" -print -quit)" ]; then
    return 0
  fi
  need_toolchain
  mkdir -p "${built%/*}" && touch "$built.new"
  build "$1"
  mv "$built.new" "$built" 2>/dev/null || [ -f "$built" ] # a second one that ran beside this may have moved it
}

# run_tool NAME ARGUMENT...
run_tool() {
  local name=$1
  shift
  build_if_changed "tools/$name"
  exec dotnet "$root/artifacts/bin/$name/release/Lampshore.$name.dll" "$@"
}
