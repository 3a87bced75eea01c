# Sourced by run, test and bench: brings what a fresh machine lacks, and builds.

say() { printf '\033[1m%s\033[0m\n' "$*"; }

install_packages() {
    local wanted missing as_root=()
    wanted=$(grep -v '^#' tools/packages.txt)
    missing=$(for package in $wanted; do
        command -v "$package" >/dev/null || dpkg -s "$package" >/dev/null 2>&1 || echo "$package"
    done)
    [ -n "$missing" ] || return 0
    say "Installing" $missing "and what these need"
    [ "$(id -u)" = 0 ] || as_root=(sudo)
    "${as_root[@]}" apt-get update -qq
    DEBIAN_FRONTEND=noninteractive "${as_root[@]}" apt-get install -y -qq --no-install-recommends $missing |
        awk '/^Setting up/ { printf "\r%d packages", ++done; fflush() } END { print "" }'
}

# build PRESET TARGET...
build() {
    local preset=$1
    shift
    [ -e "build/$preset/build.ninja" ] || cmake --preset "$preset" >/dev/null
    cmake --build "build/$preset" --target "$@"
}

install_packages
[ build/fonts/Symbols.ttf -nt tools/fonts.sh ] || { say "Making the fonts" && tools/fonts.sh build/fonts; }
