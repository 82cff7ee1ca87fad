"""Words with a doubled letter."""
from catalogue import Inputs
from lists import SHADDA
from word_bank import Key, Spelling, Word


def Emphasis():
    """The strong letter of the word gets its shadda and its vowel."""

    def Page(name):
        at = next(i for i, letter in enumerate(Spelling(name)) if SHADDA in letter)
        return {"_word": Word(name), "_options": [Key(SHADDA), Key(Spelling(name)[at][-1])], "_index": str(at)}

    return [
        {"_emphasispages": [Page(name) for name in names.split()]}
        for names in ("cat duck basket", "apple car cap", "ladder teacher cook")
    ]


Inputs("Emphasis", Emphasis())
