"""The order in which the letters are taught, and what a child can read after each."""
from lists import ALEF, ALEF_HAMZA, ALEF_HAMZA_BELOW, DAMMA, FATHA, KASRA, SOUNDS, TEH_MARBUTA, WORDS, Bare, Sign

# Those that make many words come first; those that look or sound alike stand far apart.
ORDER = "alif ba mim dal lam ra nun sin ta waw kaf fa hah qaf ya jim ayn shin dhal sad ha tah zay kha dad tha ghayn zah".split()
LETTERS = {sound.letter: sound for sound in SOUNDS}
TAUGHT_WITH = {"alif": ALEF + ALEF_HAMZA + ALEF_HAMZA_BELOW, "ta": Sign("ta") + TEH_MARBUTA}

steps = {letter: {} for letter in ORDER}  # what each template has for a letter's lesson: steps["ba"]["find"]


def Signs(letter):
    return set(TAUGHT_WITH.get(letter, Sign(letter)))


def TaughtUpTo(letter):
    return ORDER[: ORDER.index(letter) + 1]


def Readable(letter):
    """The words that this letter's lesson makes readable, the easiest first: sukun and shadda are taught later."""
    known = set().union(*map(Signs, TaughtUpTo(letter)), FATHA + DAMMA + KASRA)
    words = [word for word in WORDS if word.picture and set(word.word) <= known and set(word.word) & Signs(letter)]
    return [word.key[2:] for word in sorted(words, key=lambda word: (len(Bare(word.word)), word.level, word.kind != "noun"))]


def Starting(letter):
    return [key[2:] for key in LETTERS[letter].start.split() if key.startswith("w_")]
