"""The lists that everything is made from: assets/words/*.tsv, one thing a line."""
import csv
import re
from pathlib import Path

PROJECT = Path(__file__).resolve().parents[2]
ASSETS = PROJECT / "assets"

MARKS = "\u064b\u064c\u064d\u064e\u064f\u0650\u0651\u0652"
LETTERS = "ءآأؤإئابةتثجحخدذرزسشصضطظعغفقكلمنهوىي"


class Row:
    """A line of a list; its columns are members."""

    def __init__(self, columns):
        self.__dict__.update(columns)


def Read(name):
    with open(ASSETS / f"words/{name}.tsv", encoding="utf-8", newline="") as file:
        return [Row(columns) for columns in csv.DictReader(file, delimiter="\t", quoting=csv.QUOTE_NONE)]


def Bare(text):
    """Without marks."""
    return re.sub(f"[{MARKS}]", "", text)


def Split(word):
    """The letters of a word, each with its marks."""
    return re.findall(f"[^{MARKS}][{MARKS}]*", word)


WORDS = Read("words")
SOUNDS = Read("letters")
PAIRS = Read("pairs")
SENTENCES = Read("sentences")
STORIES = Read("stories")
