"""The lists that everything is made from: assets/words/*.tsv, one thing a line."""
import csv
import re
import sys
from functools import cache
from pathlib import Path

PROJECT = Path(__file__).resolve().parents[2]
ASSETS = PROJECT / "assets"

LETTERS = "".join(map(chr, [*range(0x621, 0x63B), *range(0x641, 0x64B)]))
FATHATAN, DAMMATAN, KASRATAN = "\u064b\u064c\u064d"
FATHA, DAMMA, KASRA, SHADDA, SUKUN = "\u064e\u064f\u0650\u0651\u0652"
MARKS = FATHATAN + DAMMATAN + KASRATAN + FATHA + DAMMA + KASRA + SHADDA + SUKUN
HAMZA, ALEF_MADDA, ALEF_HAMZA, WAW_HAMZA, ALEF_HAMZA_BELOW = "\u0621\u0622\u0623\u0624\u0625"
YEH_HAMZA = "\u0626"
ALEF, BEH, TEH_MARBUTA, FEH, KAF, LAM, WAW, ALEF_MAQSURA, YEH = "\u0627\u0628\u0629\u0641\u0643\u0644\u0648\u0649\u064a"
TATWEEL, COMMA, QUESTION = "\u0640\u060c\u061f"
FULL_STOPS = ".!" + QUESTION

SUN_LETTERS = "ta tha dal dhal ra zay sin shin sad dad tah zah lam nun"

_lists = sorted(ASSETS.glob("**/*.tsv"))


class Row:
    """A line of a list; its columns are members."""

    def __init__(self, columns):
        self.__dict__.update(columns)


@cache
def Read(name):
    """The common list, then the lists of that name that activities keep in their own folders."""
    common = ASSETS / f"words/{name}.tsv"
    own = [file for file in _lists if file.stem == name and file != common]
    return [row for file in (common, *own) for row in Rows(file)]


def Text(path):
    """The text of a file, with shadda always before the vowel. Keyboards and editors put it before or after."""
    return re.sub(f"([{FATHATAN}-{KASRA}]){SHADDA}", f"{SHADDA}\\1", path.read_text(encoding="utf-8"))


def Rows(path):
    lines = Text(path).splitlines()
    return [Row(columns) for columns in csv.DictReader(lines, delimiter="\t", quoting=csv.QUOTE_NONE)]


def Counted(things, count, doing):
    """Yields the same things, and shows in a terminal how far they are."""
    isSeen = sys.stdout.isatty()
    for i, thing in enumerate(things):
        if isSeen:
            print(f"\r{doing}: {i + 1} of {count} ", end="", flush=True)
        yield thing
    print("" if isSeen else doing)


def Bare(text):
    """The text without its marks."""
    return re.sub(f"[{MARKS}]", "", text)


def Split(word):
    """The letters of a word, each with its marks."""
    return re.findall(f"[^{MARKS}][{MARKS}]*", word)


def Tokens(sentence):
    """The words of a sentence, without its closing sign."""
    return sentence.rstrip(FULL_STOPS).split()


def Alone(word):
    """The word as it is said and written alone. It gets its ending only in a sentence, and children learn that late."""
    word = re.sub(f"{FATHATAN}(?=[{ALEF}{ALEF_MAQSURA}]$)", FATHA, word)
    return re.sub(f"[{FATHATAN}-{KASRA}]$", "", word)


WORDS = Read("words")
SOUNDS = Read("letters")
PAIRS = Read("pairs")
for row in WORDS:
    row.ended, row.word = row.word, Alone(row.word)
for row in SOUNDS:
    row.arabic_name = Alone(row.arabic_name)
for row in PAIRS:
    if row.kind != "pronoun":
        row.first, row.second = Alone(row.first), Alone(row.second)
SENTENCES = Read("sentences")
STORIES = Read("stories")

_lines = {}
for row in Read("lines"):
    assert row.line not in _lines, f"the lines.tsv files have two lines called {row.line}"
    isName = re.fullmatch(f"[{LETTERS}{MARKS}]+[{FATHATAN}-{KASRATAN}]", row.arabic)
    _lines[row.line] = Alone(row.arabic) if isName else row.arabic
_signs = {row.letter: row.sign for row in SOUNDS}
_vowels = {"": "", "a": FATHA, "u": DAMMA, "i": KASRA}


def Line(name):
    """What the activities say, by name."""
    return _lines[name]


def Sign(name):
    """Sign("ba") is the letter, Sign("ba-u") has a damma on it."""
    letter, _, vowel = name.partition("-")
    return _signs[letter] + _vowels[vowel]


def TheLetter(name, ending=KASRA):
    """With its article, as in "the letter ba": TheLetter("ba"), and TheLetter("ba", FATHA) for "we write ba"."""
    return WithArticle(next(row.arabic_name for row in SOUNDS if row.letter == name)) + ending


def WithArticle(word):
    """The word with its article, whose lam isn't heard before a sun letter."""
    isSun = word[0] in Signs(SUN_LETTERS)
    return ALEF + LAM + (word[0] + SHADDA if isSun else SUKUN + word[0]) + word[1:]


def Signs(names):
    return [Sign(name) for name in names.split()]
