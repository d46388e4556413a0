# Sourced by ./play and ./test: installs missing dependencies, or reports them.

fail() {
    echo "$1" >&2
    exit 1
}

dotnet --list-sdks 2>/dev/null | grep -q '^10\.' ||
    fail "Hexbanner needs the .NET 10 SDK: https://dotnet.microsoft.com/download"
{ command -v node && command -v npm; } >/dev/null ||
    fail "Hexbanner needs Node.js with npm: https://nodejs.org"

# Prints the Debian packages of missing libraries and programs. The package of the sound library has different names
# in different releases, but the package of its headers always installs it.
missing_packages() {
    local libraries name
    libraries=$(ldconfig -p 2>/dev/null || /sbin/ldconfig -p 2>/dev/null)
    while read -r name package; do
        [[ $libraries == *"$name"* ]] || echo "$package"
    done <<'LIST'
libGL.so.1 libgl1
libGLX_mesa.so.0 libglx-mesa0
libX11.so.6 libx11-6
libXext.so.6 libxext6
libXrandr.so.2 libxrandr2
libXcursor.so.1 libxcursor1
libXfixes.so.3 libxfixes3
libXss.so.1 libxss1
libasound.so.2 libasound2-dev
LIST
    # On some Wayland desktops, programs have to draw their own title bar.
    [[ -z ${WAYLAND_DISPLAY:-} || $libraries == *libdecor-0.so.0* ]] || echo libdecor-0-plugin-1-cairo
    for name in "$@"; do
        command -v "$name" >/dev/null || echo "${name,,}"
    done
}

# Installs missing packages if that needs no password. "$@" are required programs.
install_missing() {
    local packages install
    packages=$(missing_packages "$@" | tr '\n' ' ')
    [[ -n $packages ]] || return 0
    install="apt-get install -y --no-install-recommends $packages"
    command -v apt-get >/dev/null ||
        fail "Some system packages are missing. On Debian they are called: $packages"
    if [[ $(id -u) == 0 ]]; then
        apt-get update -qq && $install
    elif sudo -n true 2>/dev/null; then
        sudo apt-get update -qq && sudo $install
    else
        fail "Some system packages are missing. Please run: sudo apt-get update && sudo $install"
    fi
}

# Whether graphics and sounds are older than their sources. The build compares the same files: see MakeContent in src/Studio/Studio.csproj.
is_content_old() {
    local made=artifacts/content/made.txt
    [[ ! -f $made || -n $(find src/Studio content/map Directory.Packages.props \
        \( -name bin -o -name obj -o -name node_modules \) -prune -o -type f -newer "$made" -print -quit) ]]
}

prepare() {
    [[ $(uname -s) != Linux ]] || install_missing "$@"
    ! is_content_old || echo "This build may also generate graphics and sounds, which takes a few minutes."
}
