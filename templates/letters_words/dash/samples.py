"""Words with a gap."""
from catalogue import ACTIVITIES, Inputs, SayWord, Shelve, inputs
from check import Expect, Range
from course import ORDER, SoundAlike, Starting, TaughtUpTo, ToBuild, steps
from lists import ALEF, DAMMA, FATHA, KASRA, LAM, SHADDA, SUKUN, Bare, Sign, Signs, Split
from word_bank import HARD_WORDS, Place, Spelling, Text, Word


def Dash():
    """A letter is missing in a word; the wrong answers look or sound like it."""
    items = [
        [("rabbit", "nun", "ta ya tha"), ("fish", "mim", "ayn fa ha"), ("book", "ta", "nun ba ya")],
        [("notebook", "fa", "qaf ghayn mim"), ("school", "dal", "ra dhal zay"), ("star", "jim", "hah kha ayn")],
        [("moon", "mim", "ayn fa ha"), ("tree", "jim", "kha hah ayn"), ("cow", "qaf", "fa ghayn kaf")],
    ]
    easy = [[DashPage(name, Place(name, Sign(letter)), Signs(wrong)) for name, letter, wrong in pages] for pages in items]
    gaps = [(1, 2), (6, 6), (4, 4), (1, 1), (3, 3), (7, 7)]
    hard = [DashPage(name, at, Signs("ayn kaf shin"), last) for name, (at, last) in zip(HARD_WORDS, gaps)]
    return [{"_inputs": pages} for pages in easy + [hard]]


def DashShortSound():
    """The letter is given, and the child chooses its vowel."""

    def Page(name, at):
        letter = Spelling(name)[at]
        marks = [FATHA, DAMMA, KASRA, SUKUN] if SHADDA not in letter else [SHADDA + DAMMA, SHADDA + KASRA, FATHA]
        others = [letter[0] + mark for mark in marks if mark != letter[1:]]
        return DashPage(name, at, others)

    items = [
        [("camel", 0), ("lion", 1), ("tiger", 1)],
        [("book", 0), ("girl", 0), ("dog", 0)],
        [("hedgehog", 0), ("key", 0), ("moon", 1)],
        list(zip(HARD_WORDS, [0, 6, 4, 1, 3, 2])),
    ]
    exercises = [{"_inputs": [Page(name, at) for name, at in pages]} for pages in items]
    for mark, names in {"sukun": "dog monkey sun", "shadda": "cat duck apple"}.items():  # the second letter has it
        exercises.append({"_id": f"DashShortSound_{mark}", "_inputs": [Page(name, 1) for name in names.split()]})
    return exercises


def DashPage(name, at, wrong, last=None):
    return {"_questionText": Word(name), "_wrong": wrong, "_index": {"_val0": at, "_val1": last or at}}


def Check(name, record):
    for page in record["_inputs"]:
        Range(name, page["_questionText"], page["_index"])
        Expect(len(set(page["_wrong"])) >= 3, name, "a page needs three different wrong parts")
        missing = "".join(Split(Text(page["_questionText"]))[page["_index"]["_val0"] : page["_index"]["_val1"] + 1])
        Expect(not {missing, Bare(missing)} & set(page["_wrong"]), name, "the missing part is also among the wrong ones")


Shelve(ACTIVITIES, Inputs("Dash", Dash(), Check)[2:])
Shelve(ACTIVITIES, Inputs("DashShortSound", DashShortSound(), Check)[1:])
for content, record in inputs["DashShortSound"].items():
    for n, page in enumerate(record["_inputs"]):
        SayWord(content, n, Text(page["_questionText"]))

# The end of a word, where other signs sound alike. "Music" is left out, as it can also be written with an alif.
for name, right, wrong in (("marbuta", "duck fish tree", "ta nun alif"), ("hamza", "water shoe medicine", "alif waw ayn"), ("maqsura", "candy goal hospital", "alif ya waw")):
    pages = [DashPage(word, len(Spelling(word)) - 1, Signs(wrong)) for word in right.split()]
    Inputs("Dash", [{"_id": f"Dash_{name}", "_inputs": pages}])

lam = [DashPage(name, Place(name, LAM), [Sign(other) + ALEF for other in ("ba", "mim", "dal")], Place(name, LAM) + 1) for name in ("crescent", "three", "falafel")]
farm = [DashPage(name, 0, Signs(wrong)) for name, wrong in (("cow", "nun ya ta"), ("horse", "jim kha ayn"), ("sheep", "hah jim ghayn"))]
Inputs("Dash", [{"_id": "Dash_lamAlef", "_inputs": lam}, {"_id": "Dash_farm", "_inputs": farm}], Check)

# If no word can be written with the letters taught so far, the child only fills in the new letter.
for letter in ORDER:
    others = [one for one in TaughtUpTo(letter) if not SoundAlike(one, letter)][-3:]
    if not ToBuild(letter) and len(others) == 3:
        pages = [DashPage(name, 0, Signs(" ".join(others))) for name in Starting(letter)]
        [steps[letter]["word"]] = Inputs("Dash", [{"_id": f"Dash_{letter}", "_inputs": pages}], Check)
