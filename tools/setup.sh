# Functions for ./play and ./check, which install missing packages and build. All messages go to
# standard error.

# Debian 12 and 13 have clang 19, later releases only newer versions.
case $(cat /etc/debian_version) in
12* | 13* | bookworm* | trixie*) clang=-19 ;;
*) clang= ;;
esac

packages=(
    # building
    "clang$clang" "libclang-rt$clang-dev" lld ccache cmake ninja-build pkg-config
    # window, drawing, text
    libsdl2-dev libwayland-dev libx11-dev libdecor-0-plugin-1-cairo libepoxy-dev libimgui-dev libgl1-mesa-dri
    libfreetype-dev libharfbuzz-dev libfribidi-dev libicu-dev
    librsvg2-dev libstb-dev liblz4-dev libmeshoptimizer-dev
    # physics
    libbox2d-dev libbullet-dev
    # sound, films
    libopenal-dev libpulse-dev libvorbis-dev
    libavformat-dev libavcodec-dev libswresample-dev libswscale-dev
    # hashes, compression, web
    libssl-dev zlib1g-dev libzstd-dev libcurl4-openssl-dev ca-certificates
    # the service
    libmicrohttpd-dev libsqlite3-dev
    # notices on the desktop
    libdbus-1-dev
    # fonts
    fontconfig fonts-comfortaa fonts-noto-core fonts-noto-cjk
    # tests, benchmarks
    libgtest-dev libbenchmark-dev rapidjson-dev dbus-daemon
)

# Uses the programs and libraries from these packages, even if this shell is set up for others.
export PATH=/usr/bin:$PATH CMAKE_PREFIX_PATH= PKG_CONFIG_PATH=
unset CXXFLAGS LDFLAGS CPATH CPLUS_INCLUDE_PATH

project=$(dirname "$(dirname "$(realpath "${BASH_SOURCE[0]}")")")

# If root builds in another user's folder, that user can't build there any more.
refuse_sudo() {
    if [ "$(id -u)" = 0 ] && [ "${SUDO_UID:-0}" != 0 ] && [ "$(stat -c %u "$project")" != 0 ]; then
        echo "Please start this without sudo. If a package is missing, it uses sudo by itself." >&2
        return 1
    fi
}

install_missing() {
    local missing root=() apt updated
    refuse_sudo
    missing=$(comm -23 <(printf '%s\n' "${packages[@]}" | sort) <(
        dpkg-query -W -f '${db:Status-Status} ${Package}\n' "${packages[@]}" 2>/dev/null |
            sed -n 's/^installed //p' | sort -u))
    [ -n "$missing" ] || return 0
    missing=${missing//$'\n'/ }
    if [ "$(id -u)" != 0 ]; then
        root=(sudo)
        if ! command -v sudo >/dev/null; then
            echo "Some packages are missing. Please install them as root, then start again:" >&2
            echo "apt-get update; apt-get install --no-install-recommends $missing" >&2
            return 1
        fi
    fi
    echo "Installing $missing ..." >&2
    apt=("${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -qq -o DPkg::Lock::Timeout=600)
    # "update" doesn't wait for its lock, and may fail because of a source that isn't needed. So
    # only the result of "install" counts.
    while updated=$("${apt[@]}" update 2>&1); [[ $updated == */lists/lock* ]]; do sleep 1; done
    # shellcheck disable=SC2086
    if ! "${apt[@]}" install -y --no-install-recommends $missing </dev/null >/dev/null; then
        [ -z "$updated" ] || echo "$updated" >&2
        echo "These packages are missing and could not be installed: $missing" >&2
        return 1
    fi
}

free_memory() { awk '/^Mem(Free|Available)/ { free = $2 } END { print int(free / 1000) }' /proc/meminfo; }  # in MB
killed_for_memory() { sed -n 's/^oom_kill //p' /proc/vmstat 2>/dev/null || true; }  # some containers don't have it

# Prints the reason if the disk is full or memory ran out: compilers hide that in a long report, or
# don't mention it.
tell_what_was_missing() {
    if [ "$(df --output=avail -m "$project/build" | tail -n 1)" -lt 200 ]; then
        echo "The disk is full. Free some space, then run this again: it continues from here."
    elif [ "$(killed_for_memory)" != "$1" ]; then
        echo "There was too little memory. Close other programs, then run this again: it continues from here."
    fi
    return 1
}

# build PRESET TARGET...
build() {
    local folder=$project/build/$1 made_for archiver fresh=() killed jobs
    mkdir -p "$folder"
    {
        flock 9  # the same build may already be running
        made_for=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt" 2>/dev/null || true)
        archiver=$(sed -n 's/^CMAKE_AR:FILEPATH=//p' "$folder/CMakeCache.txt" 2>/dev/null || true)
        # Starts afresh if the folder was moved or copied, if the archiver is gone, or if the first
        # attempt failed.
        if ! [ "$made_for" -ef "$project" ] || ! [ -x "$archiver" ] || ! [ -e "$folder/build.ninja" ]; then fresh=(--fresh); fi
        if [ "${fresh[*]}" ] || [ ! "$folder/build.ninja" -nt "$project/CMakePresets.json" ]; then
            echo "Building the game, which takes some minutes the first time ..."
            (cd "$project" && cmake "${fresh[@]}" --preset "$1" >/dev/null)
        fi
        # Ninja only counts processors, so the machine could run out of memory and freeze. A
        # compiler usually needs up to 200 MB.
        jobs=$(($(free_memory) / 200))
        if [ -z "${CMAKE_BUILD_PARALLEL_LEVEL-}" ] && [ "$jobs" -lt $(($(nproc) + 2)) ]; then
            local -x CMAKE_BUILD_PARALLEL_LEVEL=$((jobs > 0 ? jobs : 1))
        fi
        killed=$(killed_for_memory)
        if [ -t 2 ]; then
            cmake --build "$folder" --target "${@:2}"
        else
            cmake --build "$folder" --target "${@:2}" -- --quiet | sed "/^ninja: no work to do/d"
        fi || tell_what_was_missing "$killed"
    } 9>"$folder/lock" >&2
}
