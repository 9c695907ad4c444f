#!/usr/bin/env bash
# Scripts read the address that the program "service" prints, and end the service with "kill".
set -euo pipefail
data=$(mktemp -d)
trap 'rm -rf "$data"' EXIT

mkfifo "$data/output"
"$1" --data "$data" >"$data/output" &
read -r -t 60 line <"$data/output"
[[ $line == "Listening on http://127.0.0.1:"* ]]
kill $!
wait $!  # fails if the signal has ended another process than the service
