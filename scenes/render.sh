#!/bin/sh
# Makes pictures again: scenes/render.sh ball-felt court-03, or "all"; --draft 0.4 for a quick look.
# The cleaning solves millions of tiny systems: more than one thread for each only gets in the way.
export OPENBLAS_NUM_THREADS=1
exec nice -n 19 blender -b --python-exit-code 1 -P "$(dirname "$0")/render.py" -- "$@"
