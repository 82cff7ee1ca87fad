#!/usr/bin/env bash
# Compiles each case of refused.cpp and looks for the sentence that stands beside it.
compiler=$1
cd "$(dirname "$0")/../../.." || exit 1
cases=engine/scene/tests/refused.cpp

check() {
    wanted=$(sed -nE "s|^#(el)?if CASE == $2 +// ||p" $cases)
    said=$("$1" -std=c++20 -I. -DAREA='""' -fsyntax-only -DCASE="$2" $cases 2>&1)
    grep -qF "$wanted" <<< "$said" && exit 0
    echo "case $2 should be refused with: $wanted"
    exit 1
}
export -f check
export cases

"$compiler" -std=c++20 -I. -DAREA='""' -fsyntax-only $cases || exit 1 # without any of the mistakes it must compile
seq "$(grep -cE '^#(el)?if CASE' $cases)" | xargs -P 8 -I{} bash -c 'check "$0" {}' "$compiler"
