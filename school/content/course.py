"""The order in which the letters are taught, and what a child can read after each."""
import re

from lists import ALEF, ALEF_HAMZA, ALEF_HAMZA_BELOW, DAMMA, FATHA, KASRA, LAM, MARKS, SHADDA, SOUNDS, TEH_MARBUTA, WAW, WORDS, YEH, Bare, Sign, Split

# Letters that make many words come first; letters that look or sound alike are far apart.
ORDER = "alif ba mim dal lam ra nun sin ta waw kaf fa hah qaf ya jim ayn shin dhal sad ha tah zay kha dad tha ghayn zah".split()
LETTERS_A_REVIEW = 7
LETTERS = {sound.letter: sound for sound in SOUNDS}
SAID_ALIKE = ["ta tah", "tha sin sad", "dhal zay zah dad", "dal dad", "ha hah", "kaf qaf"]  # in many dialects
TAUGHT_WITH = {"alif": ALEF + ALEF_HAMZA + ALEF_HAMZA_BELOW, "ta": Sign("ta") + TEH_MARBUTA}

LONG_A, LONG_U, LONG_I, LAM_ALEF = FATHA + ALEF, DAMMA + WAW, KASRA + YEH, LAM + ALEF
RIGHT_AFTER = {LONG_A: "mim", LAM_ALEF: "lam", LONG_U: "waw", LONG_I: "ya"}  # they have lessons of their own

WORD = {word.key[2:]: word.word for word in WORDS}

steps = {letter: {} for letter in ORDER}  # what each template has for a letter's lesson: steps["ba"]["find"]


def Signs(letter):
    return set(TAUGHT_WITH.get(letter, Sign(letter)))


def SoundAlike(letter, other):
    return letter == other or any({letter, other} <= set(group.split()) for group in SAID_ALIKE)


def TaughtUpTo(letter):
    return ORDER[: ORDER.index(letter) + 1]


def Joined(text):
    """The long vowels in a text, and lam with alef. A waw or ya with a mark of its own is no vowel."""
    found = {long for long in (LONG_A, LONG_U, LONG_I) if re.search(f"{long}(?![{MARKS}])", text)}
    return found | {LAM_ALEF} if re.search(f"{LAM}{SHADDA}?{FATHA}?{ALEF}", text) else found


def Readable(letter):
    """The words that this letter's lesson makes readable, the easiest first: sukun and shadda are taught later."""
    before = TaughtUpTo(letter)
    known = set().union(*map(Signs, before), FATHA + DAMMA + KASRA)
    joined = {sign for sign, last in RIGHT_AFTER.items() if last in before[:-1]}
    words = [word for word in WORDS if word.picture and word.level < "3" and set(word.word) & Signs(letter)]
    words = [word for word in words if set(word.word) <= known and Joined(word.word) <= joined]
    return [word.key[2:] for word in sorted(words, key=lambda word: (len(Bare(word.word)), word.level, word.kind != "noun"))]


def ToBuild(letter, fits=lambda name: True):
    """Up to three of the letter's words. They get longer during the year. If there is only one, a word of an earlier
    letter is added."""
    part = ORDER.index(letter) // 7  # which quarter of the letters it is in
    own, *earlier = [
        [name for name in Readable(one) if fits(name) and len(Split(WORD[name])) <= 4 + part] for one in reversed(TaughtUpTo(letter))
    ]
    easiest = min(part, max(len(own) - 3, 0))
    chosen = own[easiest:][:3]
    return chosen + sum(earlier, [])[: 2 - len(chosen)] if len(chosen) == 1 else chosen


def ReviewedWith(letter):
    """All letters that are reviewed together with this one, in their order."""
    first = ORDER.index(letter) // LETTERS_A_REVIEW * LETTERS_A_REVIEW
    return ORDER[first : first + LETTERS_A_REVIEW]


def ReviewedBy(letter):
    """The exercise that reviews a letter: find it in a word, tell which one a word begins with, or build a word."""
    kind = ("LetterSelection", "MCQ", "ComposeWords")[ORDER.index(letter) % 3]
    return "LetterSelection" if kind == "ComposeWords" and not ToBuild(letter) else kind


def Starting(letter):
    return [key[2:] for key in LETTERS[letter].start.split() if key.startswith("w_")]
