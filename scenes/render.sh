#!/bin/sh
# Makes pictures again: scenes/render.sh ball-felt court-03, or "all"; --draft 0.4 for a quick look.
exec nice -n 19 blender -b --python-exit-code 1 -P "$(dirname "$0")/render.py" -- "$@"
