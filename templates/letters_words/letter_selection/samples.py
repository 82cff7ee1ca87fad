"""Words in which a letter is looked for: at the start, in the middle, at the end."""
from catalogue import ACTIVITIES, Cover, Inputs, Instruct, Shelve, ShelveLetter
from check import Expect
from course import steps
from lists import ALEF_MAQSURA, HAMZA, QUESTION, SOUNDS, TEH_MARBUTA, Line, Sign, TheLetter
from word_bank import BY_NAME, HARD_WORDS, Examples, Glyphs, Key, Word

FIRST = {"ba": "duck bread door dog", "mim": "key tiger camel pencil", "sin": "fish mosque sun bed"}


def Page(name, letter):
    tiles = Glyphs(name)[::-1]  # they are counted from the left
    holding = [i for i, tile in enumerate(tiles) if Sign(letter) in tile]
    return {"_word": Word(name), "_letter": Key(Sign(letter)), "_correctIndexes": holding}


def Check(name, record):
    for page in record["_inputs"]:
        Expect(page["_correctIndexes"], name, "the letter is not in the word")


words = {letter: names.split() for letter, names in FIRST.items()}
words |= {sound.letter: Examples(sound.letter) for sound in SOUNDS if sound.letter not in FIRST}
for letter, names in words.items():
    [content] = Inputs("LetterSelection", [{"_inputs": [Page(name, letter) for name in names]}], Check)
    Instruct(content, 0, f"{Line('find_this_letter')} {TheLetter(letter)}.")
    Cover(content, f"{Line('where_is_letter')} {TheLetter(letter)}{QUESTION}", BY_NAME[names[0]].picture)
    ShelveLetter(letter, [content])
    steps[letter]["find"] = content

hard = [Page(name, letter) for name, letter in zip(HARD_WORDS, "lam waw fa ba mim nun".split())]
Shelve(ACTIVITIES, Inputs("LetterSelection", [{"_inputs": hard}]))

# What is written beside the letters: a lesson each.
for name, sign, names in (
    ("marbuta", TEH_MARBUTA, "duck fish tree"),
    ("hamza", HAMZA, "water shoe medicine"),
    ("maqsura", ALEF_MAQSURA, "candy pear hospital"),
):
    pages = [{"_word": Word(word), "_letter": Key(sign), "_correctIndexes": [Glyphs(word)[::-1].index(sign)]} for word in names.split()]
    Inputs("LetterSelection", [{"_id": f"LetterSelection_{name}", "_inputs": pages}])
    Instruct(f"LetterSelection_{name}", 0, Line(f"find_{name}"))
