#!/usr/bin/env bash
# Publishes the game and starts it in a window, away from the working copy. A new player must get as far as the lobby,
# which takes an answer of the game's server, and a returning player into his city.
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

# Waits for a scene; words after its name are a command to repeat meanwhile.
wait_for_scene() {
    local scene=$1
    shift
    until grep -q "^Scene: $scene" "$log"; do
        kill -0 "$game" 2>/dev/null || fail "it ended by itself"
        ((SECONDS < 60)) || fail "it never got to the scene \"$scene\""
        "$@"
        sleep 0.2
    done
}

end_game() {
    kill -TERM "$game"
    wait "$game" || fail "it ended with the code $?"
    ! grep -q '^Error' "$log" || fail "it logged errors"
}

dotnet publish src/Desktop -o "$work/game" --nologo -v quiet >"$log" || fail "it can't be published"

start_game "$work/new"
wait_for_scene lobby
second=$(HEXBANNER_HOME=$work/new env -u DISPLAY -u WAYLAND_DISPLAY timeout 30 "$work/game/Hexbanner" 2>&1 || true)
[[ $second == *"already running"* ]] || fail "a second one starts in the same folder: $second"
end_game

dotnet run --no-build --project tools/Workbench -- journey --battles 1 --saves "$work/played" >"$log" || fail "no game could be played"
start_game "$work/played"
wait_for_scene lobby
wait_for_scene main xdotool mousemove 940 482 click 1   # "Play on"
end_game

echo "The game starts and ends, for new and for returning players."
