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

    echo "Installing ${missing[*]}" >&2
    local apt=(env DEBIAN_FRONTEND=noninteractive apt-get -qq -o DPkg::Lock::Timeout=300)
    ((EUID == 0)) || apt=(sudo "${apt[@]}")
    quietly "${apt[@]}" update || echo "Going on with the package lists as they are." >&2
    quietly "${apt[@]}" install -y --no-install-recommends "${missing[@]}"
}

# build PRESET [TARGET...]: brings a build up to date. A terminal sees its progress, a log only its failures.
build() {
    local preset=$1 folder=$ROOT/build/$1
    shift
    [[ -f $folder/build.ninja ]] || quietly cmake -S "$ROOT" --preset "$preset"
    if [[ -t 2 ]]; then
        ninja -C "$folder" "$@" >&2
    else
        quietly ninja -C "$folder" --quiet "$@"
    fi
}
