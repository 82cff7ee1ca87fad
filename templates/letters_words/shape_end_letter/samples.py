"""Words that lack one shape of a letter: it looks different at the start, in the middle, at the end and alone."""
from catalogue import ACTIVITIES, Cover, Inputs, Shelve, ShelveLetter
from check import Expect
from course import steps
from lists import ALEF_HAMZA, ALEF_HAMZA_BELOW, ALEF_MADDA, ALEF_MAQSURA, HAMZA, SOUNDS, TEH_MARBUTA, WAW_HAMZA
from lists import Line, Sign, Signs, TheLetter
from word_bank import BY_NAME, HARD_WORDS, Examples, Glyphs, Key, Shapes, Word

WITH_IMAGE, WITHOUT_IMAGE = 0, 1
DOES_NOT_JOIN = Signs("alif dal dhal ra zay waw") + [
    HAMZA,
    ALEF_MADDA,
    ALEF_HAMZA,
    ALEF_HAMZA_BELOW,
    WAW_HAMZA,
    TEH_MARBUTA,
    ALEF_MAQSURA,
]
FIRST = {"ba": "duck bread dog door", "sin": "fish mosque sun", "ayn": "bird candle finger"}


def Page(name, sign):
    glyphs = Glyphs(name)
    at = glyphs.index(sign)
    joins = sign not in DOES_NOT_JOIN
    before = at > 0 and glyphs[at - 1][-1] not in DOES_NOT_JOIN
    after = joins and at + 1 < len(glyphs) and glyphs[at + 1] != HAMZA
    alone, first, middle, last = Shapes(sign)
    right = {(False, False): alone, (False, True): first, (True, True): middle, (True, False): last}[before, after]
    shapes = Shapes(sign) if joins else [alone, last]
    return {
        "_questionText": Word(name),
        "_correctOptionKey": Key(right),
        "_wrongOptionsKeys": [Key(shape) for shape in shapes if shape != right],
        "_index": {"_val0": at, "_val1": at},
    }


def Check(name, record):
    for page in record["_inputs"]:
        Expect(page["_correctOptionKey"] not in page["_wrongOptionsKeys"], name, "the right shape is also among the wrong ones")


words = {letter: names.split() for letter, names in FIRST.items()}
words |= {sound.letter: Examples(sound.letter) for sound in SOUNDS if sound.letter not in FIRST}
for letter, names in words.items():
    pages = [Page(name, Sign(letter)) for name in names]
    kind = WITHOUT_IMAGE if letter == "ayn" else WITH_IMAGE
    [content] = Inputs("ShapeEndLetter", [{"_subType": kind, "_inputs": pages, "_optionsTextMapping": {}}], Check)
    Cover(content, f"{Line('shapes_of_letter')} {TheLetter(letter)}", BY_NAME[names[-1]].picture)
    ShelveLetter(letter, [content])
    steps[letter]["shapes"] = content

hard = [Page(name, Glyphs(name)[at]) for name, at in zip(HARD_WORDS, [2, 5, 1, 2, 2, 3])]
Shelve(ACTIVITIES, Inputs("ShapeEndLetter", [{"_subType": WITH_IMAGE, "_inputs": hard, "_optionsTextMapping": {}}]))
