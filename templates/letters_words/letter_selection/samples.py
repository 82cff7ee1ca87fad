"""Words in which a letter is looked for."""
from catalogue import Inputs
from check import Expect, NoLigature
from lists import Bare, Sign
from word_bank import Key, Spelling, Word


def LetterSelection():
    def Page(name, sign):
        letters = [Bare(letter) for letter in Spelling(name)]
        # Tiles are counted from the left.
        tiles = [len(letters) - 1 - i for i, letter in enumerate(letters) if letter == sign]
        return {"_word": Word(name), "_letter": Key(sign), "_correctIndexes": tiles}

    items = [("ba", "duck bread door dog"), ("mim", "key tiger camel pencil"), ("sin", "fish mosque sun bed")]
    return [{"_inputs": [Page(name, Sign(letter)) for name in names.split()]} for letter, names in items]


def Check(name, record):
    for page in record["_inputs"]:
        NoLigature(name, page["_word"])
        Expect(page["_correctIndexes"], name, "the letter is not in the word")


Inputs("LetterSelection", LetterSelection(), Check)
