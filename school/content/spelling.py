"""The rules by which texts for children are written.

- Every letter carries its mark, also at the end of a sentence. Shadda stands before the vowel.
- Only a word that stands alone, or last after a colon, has no ending.
- No mark: long vowels, alif maqsura, alif madda, the article's alif, its lam before a sun letter.
- An alif that is only spoken at the start of speech (two, woman, open!) shows its vowel there, and nowhere else.
- Tanween fath stands on the letter before the alif.
- A letter that stands for itself, as in "1 A", has no mark.

A command sounds different to a boy and to a girl, so what the app asks for is what "we" do. Only sentences to read and
figures of a story say "you". Texts for grown-ups have no marks at all.
"""
import re

from lists import ALEF, ALEF_HAMZA, ALEF_MADDA, ALEF_MAQSURA, BEH, COMMA, DAMMA, DAMMATAN, FATHA, FATHATAN, FEH, FULL_STOPS, HAMZA
from lists import KAF, KASRA, KASRATAN, LAM, LETTERS, MARKS, SHADDA, SUKUN, SUN_LETTERS, TEH_MARBUTA, WAW, YEH, Signs, Split

SUN = Signs(SUN_LETTERS)
VOWELS, TANWEEN = FATHA + DAMMA + KASRA, FATHATAN + DAMMATAN + KASRATAN
ONE_LETTER = f"[{LETTERS}](?:{SHADDA}?[{VOWELS}{TANWEEN}]|{SUKUN})?"
OPENING, CLOSING = "\u00ab\u00bb"
PUNCTUATION = OPENING + CLOSING + COMMA + ":" + FULL_STOPS
NO_WORD = rf"[\d-]*|\{{\d\}}|[{LETTERS}]"


def Mistakes(text):
    """What breaks the rules, a line each."""
    alone = re.search(f"(?:^|: )([{LETTERS}{MARKS}]+)$", text)
    mistakes = [] if text == " ".join(text.split()) else ["has two spaces in a row, or one at its beginning or end"]
    startsSpeech, before = True, ""
    for token in text.split():
        word = token.strip(PUNCTUATION)
        startsSpeech = startsSpeech or token.startswith(OPENING)
        if not re.fullmatch(NO_WORD, word):
            isAlone = alone is not None and word == alone[1]
            mistakes += [f"{word}: {mistake}" for mistake in InWord(word, startsSpeech, isAlone)]
        if not startsSpeech and word.startswith(ALEF) and before[-1:] in tuple(SUKUN + TANWEEN):
            mistakes.append(f"the word before {word} must end in a vowel, because the first alif of {word} is silent")
        startsSpeech, before = token[-1] in FULL_STOPS + ":" + CLOSING, word
    return mistakes


def InWord(word, startsSpeech, isAlone):
    if not re.fullmatch(f"(?:{ONE_LETTER})+" + f"{SHADDA}?" * isAlone, word):
        return ["has marks that can't be combined, or a sign that isn't Arabic"]
    letters, mistakes = Split(word), []
    unmarked = {i for i, letter in enumerate(letters) if letter == ALEF_MADDA or IsLongVowel(letters, i)}
    lam = ArticleLam(word)
    if lam is not None and SHADDA not in letters[lam]:
        isSun = letters[lam + 1][0] in SUN
        if (SHADDA in letters[lam + 1]) != isSun:
            mistakes.append(f"letter {lam + 2}, after the article, must have {'a' if isSun else 'no'} shadda")
        unmarked |= {i for i in (lam - 1, lam) if letters[i] == ALEF or i == lam and isSun}
    if letters[0][0] == ALEF:
        isSpoken = startsSpeech and lam is None
        if (len(letters[0]) > 1) != isSpoken:
            mistakes.append(f"the first alif must have {'its vowel' if isSpoken else 'no mark'} here")
        unmarked |= set() if isSpoken else {0}
    if word.startswith(ALEF + LAM + KASRA + ALEF):  # the article before a joining alif
        unmarked.add(2)
    if isAlone and letters[-1][1:] in ("", SHADDA):
        unmarked.add(len(letters) - 1)
        letters[-1] = letters[-1][0]
    return mistakes + [
        f"letter {i + 1} {'lacks its' if len(letter) == 1 else 'has a wrong'} mark"
        for i, letter in enumerate(letters)
        if (len(letter) == 1) != (i in unmarked) or not IsTanweenRight(letters, i)
    ]


def IsLongVowel(letters, i):
    before = letters[i - 1] if i else ""
    return {
        ALEF: before.endswith((FATHA, FATHATAN)),
        ALEF_MAQSURA: before.endswith((FATHA, FATHATAN)),
        WAW: before.endswith(DAMMA),
        YEH: before.endswith(KASRA),
    }.get(letters[i], False)


def ArticleLam(word):
    """Which letter of the word is the article's lam, or None."""
    match = re.match(
        f"(?:[{WAW}{FEH}]{FATHA})?(?:(?:{BEH}{KASRA}|{KAF}{FATHA})?{ALEF}|{LAM}{KASRA}){LAM}(?![{VOWELS}{TANWEEN}])",
        word,
    )
    return len(Split(match[0])) - 1 if match else None


def IsTanweenRight(letters, i):
    if letters[i][-1] not in TANWEEN:
        return True
    rest = "".join(letters[i + 1 :])
    if letters[i][-1] != FATHATAN:
        return rest == ""
    return (
        rest in (ALEF, ALEF_MAQSURA)
        or rest == ""
        and (letters[i][0] in TEH_MARBUTA + ALEF_HAMZA or letters[i - 1] == ALEF and letters[i][0] == HAMZA)
    )


def IsForGrownUps(text):
    return not re.search(f"[{MARKS}]", text)


def SyllablesFit(word, syllables):
    """Whether these are the word's syllables, as children clap them. A doubled letter is clapped twice."""
    joined = re.sub(f"([{LETTERS}]){SUKUN}\\1", r"\1" + SHADDA, "".join(syllables))
    return joined == word and all(len(re.findall(f"[{VOWELS}]|{ALEF_MADDA}", syllable)) == 1 for syllable in syllables)
