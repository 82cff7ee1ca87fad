"""Words that lack one shape of a letter."""
from catalogue import Inputs
from check import Expect, Range
from lists import ALEF_HAMZA, ALEF_HAMZA_BELOW, ALEF_MADDA, ALEF_MAQSURA, HAMZA
from lists import TEH_MARBUTA, WAW_HAMZA, Bare, Sign, Signs
from word_bank import BY_NAME, Key, Shapes, Word

DOES_NOT_JOIN = Signs("alif dal dhal ra zay waw") + [
    HAMZA,
    ALEF_MADDA,
    ALEF_HAMZA,
    ALEF_HAMZA_BELOW,
    WAW_HAMZA,
    TEH_MARBUTA,
    ALEF_MAQSURA,
]


def ShapeEndLetter():
    """A letter looks different at the start, in the middle, at the end and alone."""

    def Page(name, sign):
        letters = Bare(BY_NAME[name].word)
        at = letters.index(sign)
        before = at > 0 and letters[at - 1] not in DOES_NOT_JOIN
        after = at + 1 < len(letters)
        alone, first, middle, last = Shapes(sign)
        right = {(False, False): alone, (False, True): first, (True, True): middle, (True, False): last}[before, after]
        wrong = [shape for shape in Shapes(sign) if shape != right]
        return {
            "_questionText": Word(name),
            "_correctOptionKey": Key(right),
            "_wrongOptionsKeys": [Key(w) for w in wrong],
            "_index": {"_val0": at, "_val1": at},
        }

    items = [("ba", "duck bread dog door"), ("sin", "fish mosque sun"), ("ayn", "bird candle finger")]
    return [
        {"_subType": 0, "_inputs": [Page(name, Sign(letter)) for name in names.split()], "_optionsTextMapping": {}}
        for letter, names in items
    ]


def Check(name, record):
    for page in record["_inputs"]:
        Range(name, page["_questionText"], page["_index"])
        Expect(page["_correctOptionKey"] not in page["_wrongOptionsKeys"], name, "the right shape is also wrong")


Inputs("ShapeEndLetter", ShapeEndLetter(), Check)
