#!/usr/bin/env bash
# Starts the built game in a window, as a new player would: with an empty folder of its own. It must get as far as the
# lobby, which takes an answer of its server, and end cleanly when it is asked to.
set -euo pipefail
cd "$(dirname "$0")/.."

if [[ $(uname -s) == Linux && -z ${DISPLAY:-} ]]; then
    exec xvfb-run --auto-servernum --server-args="-screen 0 1280x720x24 -noreset" "$0"
fi

home=$(mktemp -d)
trap 'rm -rf "$home"' EXIT
HEXBANNER_HOME=$home dotnet src/Desktop/bin/Debug/net10.0/Hexbanner.dll >"$home/said" 2>&1 &
game=$!

fail() {
    echo "The game doesn't start: $1" >&2
    cat "$home/said" >&2
    kill -KILL "$game" 2>/dev/null || true
    exit 1
}

until grep -q '^Scene: lobby' "$home/said"; do
    kill -0 "$game" 2>/dev/null || fail "it ended by itself"
    ((SECONDS < 60)) || fail "it never got to the lobby"
    sleep 0.2
done
# A second game in the same folder says so and ends.
second=$(HEXBANNER_HOME=$home env -u DISPLAY -u WAYLAND_DISPLAY timeout 30 dotnet src/Desktop/bin/Debug/net10.0/Hexbanner.dll 2>&1 || true)
[[ $second == *"already running"* ]] || fail "a second one starts in the same folder: $second"
kill -TERM "$game"
wait "$game" || fail "it ended with the code $?"
! grep -q '^Error' "$home/said" || fail "it logged errors"
echo "The game starts and ends."
