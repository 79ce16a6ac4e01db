# Sourced by ./test and ./demo: what both need before they build.
set -euo pipefail
cd "$(dirname "$0")"

packages="g++ cmake ninja-build ccache mold libgtest-dev libgmock-dev libbenchmark-dev"
missing=$(for p in $packages; do dpkg-query -W -f='${Status}' "$p" 2>/dev/null | grep -q "ok installed" || echo "$p"; done)
if [ -n "$missing" ]; then
  # shellcheck disable=SC2086
  sudo=$([ "$(id -u)" = 0 ] || command -v sudo) || { echo "Packages to install first:" $missing >&2; exit 1; }
  $sudo apt-get update -qq
  # shellcheck disable=SC2086
  $sudo env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq $missing >/dev/null
fi

# One cache for all checkouts of the project.
export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime CCACHE_MAXSIZE=${CCACHE_MAXSIZE:-20G}
jobs=${JOBS:-$(nproc)}
[ -t 1 ] && quiet= || quiet=--quiet  # in a terminal the build shows how far it is

configure() {  # folder, then cmake's definitions
  cmake -G Ninja -S . -B "build/$1" -DCMAKE_CXX_COMPILER_LAUNCHER="$PWD/.ci/compiler" "${@:2}" >"build/$1.log" 2>&1 ||
    { cat "build/$1.log"; exit 1; }
}
build() {  # folder, then targets: else everything
  # shellcheck disable=SC2086
  ninja -C "build/$1" -j "$jobs" $quiet "${@:2}"
}
mkdir -p build
