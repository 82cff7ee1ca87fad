"""Syllables that make words together."""
from catalogue import Inputs
from word_bank import BY_NAME, Key, Words


def CWDRAG():
    """One first syllable, several second ones: each pair makes a word."""

    def Page(first, words):
        seconds = [BY_NAME[name].syllables.split("|") for name in words.split()]
        assert all(syllables[0] == first and len(syllables) == 2 for syllables in seconds), f"CWDRAG: each word must consist of {first} and one more syllable: {words}"
        return {
            "_firstSyllable": Key(first),
            "_otherSyllable": [Key(syllables[1]) for syllables in seconds],
            "_wordsFormed": Words(words),
        }

    pages = {}
    for name, word in BY_NAME.items():
        syllables = word.syllables.split("|")
        if len(syllables) == 2 and word.kind == "noun":
            pages.setdefault(syllables[0], {}).setdefault(syllables[1], name)
    best = sorted((first for first in pages if len(pages[first]) > 1), key=lambda first: -len(pages[first]))[:6]
    made = [Page(first, " ".join(list(pages[first].values())[:3])) for first in best]
    return [{"_dragPages": made[i::3]} for i in range(3)]


Inputs("CWDRAG", CWDRAG())
