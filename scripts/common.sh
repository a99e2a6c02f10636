# What ./play and ./test share: getting the tools, and building.

ROOT=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)

# Runs a command and shows its output only if it fails.
quietly() {
    local output
    output=$("$@" 2>&1) || { printf '%s\n' "$output" >&2; return 1; }
}

# Installs those packages of packages.txt that this machine lacks.
install_missing_packages() {
    if ! command -v dpkg-query >/dev/null; then
        echo "This is not Debian: see scripts/packages.txt for what must be installed." >&2
        return
    fi
    local wanted installed missing
    mapfile -t wanted < <(grep -v -e '^#' -e '^$' "$ROOT/scripts/packages.txt")
    installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p')
    mapfile -t missing < <(printf '%s\n' "${wanted[@]}" | grep -vxF -e "$installed")
    ((${#missing[@]})) || return 0

    if ((EUID != 0)) && ! command -v sudo >/dev/null; then
        echo "An administrator has to install these packages first: ${missing[*]}" >&2
        return 1
    fi
    echo "Installing ${missing[*]}" >&2
    local apt=(env DEBIAN_FRONTEND=noninteractive apt-get -qq -o DPkg::Lock::Timeout=300)
    ((EUID == 0)) || apt=(sudo "${apt[@]}")
    quietly "${apt[@]}" update || echo "Going on with the package lists as they are." >&2
    quietly "${apt[@]}" install -y --no-install-recommends "${missing[@]}"
}

# Passes on what went wrong in a build, and of its progress one line every ten seconds.
thin_out_progress() {
    local line told=$SECONDS
    while IFS= read -r line; do
        if [[ $line == "progress "* ]]; then
            ((SECONDS - told >= 10)) || continue
            told=$SECONDS
            line=${line#progress }
            echo "  ${line%%:*}"
        elif [[ $line != "ninja: Entering"* && $line != "ninja: no work"* && $line != "-- "* ]]; then
            printf '%s\n' "$line"
        fi
    done
}

# build PRESET [TARGET...]: brings a build up to date, and tells how far it has come.
build() {
    local preset=$1 folder=$ROOT/build/$1
    shift
    if [[ -f $folder/build.ninja ]]; then
        echo "Building $preset" >&2
    else
        echo "Building $preset for the first time, which takes some minutes" >&2
        quietly cmake -S "$ROOT" --preset "$preset"
    fi
    if [[ -t 2 ]]; then
        ninja -C "$folder" "$@" >&2
    else
        NINJA_STATUS='progress %f of %t steps: ' ninja -C "$folder" "$@" 2>&1 | thin_out_progress >&2
    fi
}
