# Sourced by run, test, tester and bench: brings what a fresh machine lacks, and builds.

# The help is what stands at the top of each of them.
if [[ " $* " == *" --help "* ]]; then
    sed -n '2,/^set/ s/^# \{0,1\}//p' "$(cd "$OLDPWD" && realpath "$0")"
    exit
fi

# Compilers and tests ask for much memory. In large pages it comes a fifth faster, where Linux has them.
large_pages=glibc.malloc.hugetlb=1

# A school's proxy does not reach this machine, where the server runs.
no_proxy=${no_proxy:-${NO_PROXY:-}}
export no_proxy=127.0.0.1,localhost${no_proxy:+,$no_proxy}

say() { printf '\033[1m%s\033[0m\n' "$*"; }

fail() { say "$*" >&2 && exit 1; }

install_packages() {
    local wanted missing as_root=()
    wanted=$(grep -v '^#' tools/packages.txt)
    local installed=" $(dpkg-query -Wf '${db:Status-Status}:${Package} ')"
    missing=$(for package in $wanted; do
        [[ $installed =~ " installed:"($package)" " ]] || echo "$package"
    done)
    [ -n "$missing" ] || return 0
    local by_hand="As root: apt-get update; apt-get satisfy '${missing//$'\n'/, }'"
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || fail "Packages are missing. $by_hand"
        as_root=(sudo --preserve-env=http_proxy,https_proxy,no_proxy)
    fi
    say "Installing" $missing "and what these need"
    "${as_root[@]}" apt-get update -qq &&
        "${as_root[@]}" env LC_ALL=C DEBIAN_FRONTEND=noninteractive \
            apt-get satisfy -y -q --no-install-recommends -o APT::Status-Fd=1 $missing |
        while IFS=: read -r stage _ percent _; do
            [ "$stage" != dlstatus ] || printf 'downloaded: %d%%\r' "${percent%.*}"
            [ "$stage" != pmstatus ] || printf 'installed: %d%% \r' "${percent%.*}"
        done ||
        fail "The packages could not be installed: the reason is above. Kelmo is built on Debian 12 or 13. $by_hand"
}

# Compilers take a full disk for a fault of their own, and ask for a report of it.
check_room() {
    [ ! -e "$1/bin/kelmo" ] || return 0
    local needed taken=$(du -sm "$1" 2>/dev/null | cut -f1)
    local free=$(df --output=avail -m "$1" . 2>/dev/null | sed -n 2p)  # of "." until the folder is there
    [ "$1" = build/app ] && needed=700 || needed=1600
    ((taken + free >= needed)) ||
        fail "Make room on this disk first: building Kelmo takes $((needed - taken)) MB, and" $free "MB are free."
}

# Before packages are installed for minutes. The build links the folders of which each part may use the headers.
check_disk() {
    mkdir -p "$1" 2>/dev/null && [ -w "$1" ] ||
        fail "You may not write in $PWD/$1. Copy Kelmo into a folder of your own, or as root:" \
            "chown -R $(id -un) ${PWD@Q}"
    ln -sfn . "$1/link" 2>/dev/null ||
        fail "Kelmo cannot be built on this disk, which knows no links, as most USB sticks. Copy it into your home" \
            "folder, and start it there with: bash ${0##*/}"
}

# A build folder knows its own place, and is made anew where the checkout has moved.
is_at_home() {
    grep -qs ^build "$1/build.ninja" && [ "$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$1/CMakeCache.txt")" -ef . ]
}

# A power cut leaves empty, or full of zeros, what was made right before it, and that would pass for made.
remove_lost() {
    local lost boot=$(</proc/sys/kernel/random/boot_id)
    grep -qs "$boot" "$1/boot" && return
    mapfile -d '' lost < <(find "$1" -type f \( -name '*.o' -o -name '*.pch' -o -path '*/bin/*' ! -name '*.conf' \) \
        -exec grep -LZF -e ELF -e CPCH {} +)
    rm -f "${lost[@]}"
    echo "$boot" >"$1/boot"
}

# Most compilers take 200 MB, and some much more. Without room for all at once, Linux ends one of them.
count_jobs() {
    awk -v most=$(($(nproc) + 2)) \
        '/^MemAvailable/ { jobs = int(($2 / 1024 - 1100) / 200); print jobs < 1 ? 1 : jobs < most ? jobs : most }' \
        /proc/meminfo
}

# Of what a build says, only how far it is: its mistakes have been read already.
show_steps() {
    local step
    while read -r step _; do [[ $step != \[* ]] || printf '%s\r' "$step" >&2; done
}

# build PRESET TARGET...
build() {
    local preset=$1 folder=build/$1
    shift
    check_room "$folder"
    check_disk "$folder"
    install_packages
    check_room "$folder"  # where the packages may lie, too
    is_at_home "$folder" || cmake --fresh --preset "$preset" >/dev/null
    [[ $PWD != *[\'\&]* ]] ||
        say "This folder's path has ' or & in it. There, all is built anew at every start, which takes minutes."
    remove_lost "$folder"
    compile() { GLIBC_TUNABLES=$large_pages cmake --build "$folder" --parallel "$(count_jobs)" --target "$@"; }
    compile "$@" && return

    # Once more: perhaps one compiler had no memory beside the others. Or an upgrade of the system has left its headers
    # their older dates, so that those precompiled from others pass for new.
    local words
    words=$(compile "$@" | tee >(show_steps)) && return
    [[ $words =~ 'precompiled header'|'PCH file' ]] || return 1
    say "The system's headers have been upgraded: building anew"
    find "$folder" -name '*.pch' -delete
    compile "$@"
}
