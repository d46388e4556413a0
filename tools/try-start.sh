#!/usr/bin/env bash
# Publishes the game to a temporary folder and starts it in a window. A new player must reach the lobby, which needs a
# reply from the server, and a returning player must reach the city.
set -euo pipefail
cd "$(dirname "$0")/.."

if [[ $(uname -s) == Linux && -z ${DISPLAY:-} ]]; then
    exec xvfb-run --auto-servernum --server-args="-screen 0 1280x720x24 -noreset" "$0"
fi

work=$(mktemp -d)
log=$work/log
trap 'rm -rf "$work"' EXIT
game=

fail() {
    echo "The game doesn't start: $1" >&2
    cat "$log" >&2
    [[ -z $game ]] || kill -KILL "$game" 2>/dev/null || true
    exit 1
}

start_game() {
    SECONDS=0
    HEXBANNER_HOME=$1 "$work/game/Hexbanner" >"$log" 2>&1 &
    game=$!
}

# Waits for a scene. The arguments after its name are a command that is repeated until then.
wait_for_scene() {
    local scene=$1
    shift
    until grep -q "^Scene: $scene" "$log"; do
        kill -0 "$game" 2>/dev/null || fail "the process exited"
        ((SECONDS < 60)) || fail "it did not reach the scene \"$scene\" within 60 seconds"
        "$@"
        sleep 0.2
    done
}

end_game() {
    kill -TERM "$game"
    wait "$game" || fail "its exit code was $?"
    ! grep -q '^Error' "$log" || fail "it logged errors"
}

runtime=$(dotnet --info | awk '$1 == "RID:" { print $2 }')
dotnet publish src/Desktop -r "$runtime" --self-contained -o "$work/game" --nologo -v quiet >"$log" || fail "it could not be published"

start_game "$work/new"
wait_for_scene lobby
second=$(HEXBANNER_HOME=$work/new env -u DISPLAY -u WAYLAND_DISPLAY timeout 30 "$work/game/Hexbanner" 2>&1 || true)
[[ $second == *"already running"* ]] || fail "a second instance starts with the same save folder: $second"
end_game

# Without OpenSSL, the game must name its package instead of ending without a word.
openssl=$(ldconfig -p 2>/dev/null | awk '$1 ~ /^libssl\.so\./ { print $NF }')
if [[ -n $openssl ]] && unshare --map-root-user --mount true 2>/dev/null; then
    # shellcheck disable=SC2016 # The inner shell expands these.
    missing=$(env -u DISPLAY -u WAYLAND_DISPLAY HEXBANNER_HOME="$work/none" timeout 30 unshare --map-root-user --mount sh -c '
        for library in $1; do mount --bind /dev/null "$library"; done
        exec "$2/game/Hexbanner"' sh "$openssl" "$work" 2>&1 || true)
    [[ $missing == *'"libssl3"'* ]] || fail "it doesn't name the package of OpenSSL: $missing"
fi

dotnet run --no-build --project tools/Workbench -- journey --battles 1 --saves "$work/played" >"$log" || fail "the scripted player failed"
start_game "$work/played"
wait_for_scene lobby
wait_for_scene main xdotool mousemove 940 482 click 1   # "Play on"
end_game

echo "The game starts and ends, for new and for returning players."
