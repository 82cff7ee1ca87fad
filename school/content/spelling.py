"""The rules by which texts for children are written.

- Every letter carries its mark, also at the end of a sentence. Shadda stands before the vowel.
- No mark: long vowels, alif maqsura, alif madda, the article's alif, its lam before a sun letter.
- An alif that is only spoken at the start of speech (two, woman, open!) shows its vowel there, and nowhere else.
- Tanween fath stands on the letter before the alif.

Texts for grown-ups have no marks at all.
"""
import re

from lists import LETTERS, MARKS, Split

FATHA, DAMMA, KASRA, SUKUN, SHADDA = "\u064e\u064f\u0650\u0652\u0651"
FATHATAN, DAMMATAN, KASRATAN = "\u064b\u064c\u064d"
VOWELS, TANWEEN = FATHA + DAMMA + KASRA, FATHATAN + DAMMATAN + KASRATAN
SUN_LETTERS = "تثدذرزسشصضطظلن"
ONE_LETTER = f"[{LETTERS}](?:{SHADDA}?[{VOWELS}{TANWEEN}]|{SUKUN})?"
PUNCTUATION = "«».،:!؟"
NO_WORD = r"\d*|\{\d\}"


def Mistakes(text):
    """What breaks the rules, a line each."""
    mistakes = [] if text == " ".join(text.split()) else ["blanks"]
    startsSpeech, before = True, ""
    for token in text.split():
        word = token.strip(PUNCTUATION)
        startsSpeech = startsSpeech or token.startswith("«")
        if not re.fullmatch(NO_WORD, word):
            mistakes += [f"{word}: {mistake}" for mistake in InWord(word, startsSpeech)]
        if not startsSpeech and word.startswith("ا") and before[-1:] in tuple(SUKUN + TANWEEN):
            mistakes.append(f"two still letters meet before {word}")
        startsSpeech, before = token[-1] in ".:!؟»", word
    return mistakes


def InWord(word, startsSpeech):
    if not re.fullmatch(f"(?:{ONE_LETTER})+", word):
        return ["marks that do not go together, or a foreign sign"]
    letters, mistakes = Split(word), []
    unmarked = {i for i, letter in enumerate(letters) if letter == "آ" or IsLongVowel(letters, i)}
    lam = ArticleLam(word)
    if lam is not None and SHADDA not in letters[lam]:
        isSun = letters[lam + 1][0] in SUN_LETTERS
        if (letters[lam] == "ل") != isSun or (SHADDA in letters[lam + 1]) != isSun:
            mistakes.append("article")
        unmarked |= {i for i in (lam - 1, lam) if letters[i] in ("ا", "ل")}
    if letters[0][0] == "ا":
        isSpoken = startsSpeech and lam is None
        if (len(letters[0]) > 1) != isSpoken:
            mistakes.append("first alif")
        unmarked |= set() if isSpoken else {0}
    return mistakes + [f"mark of letter {i + 1}" for i, letter in enumerate(letters)
                       if (len(letter) == 1) != (i in unmarked) or not IsTanweenRight(letters, i)]


def IsLongVowel(letters, i):
    before = letters[i - 1] if i else ""
    return {"ا": before.endswith((FATHA, FATHATAN)), "ى": before.endswith((FATHA, FATHATAN)), "و": before.endswith(DAMMA),
            "ي": before.endswith(KASRA)}.get(letters[i], False)


def ArticleLam(word):
    """Which letter of the word is the article's lam, or None."""
    match = re.match(f"(?:[وف]{FATHA})?(?:(?:ب{KASRA}|ك{FATHA})?ا|ل{KASRA})ل(?![{VOWELS}{TANWEEN}])", word)
    return len(Split(match[0])) - 1 if match else None


def IsTanweenRight(letters, i):
    if letters[i][-1] not in TANWEEN:
        return True
    rest = "".join(letters[i + 1:])
    if letters[i][-1] != FATHATAN:
        return rest == ""
    return rest in ("ا", "ى") or rest == "" and (letters[i][0] in "ةأ" or letters[i - 1] == "ا" and letters[i][0] == "ء")


def IsForGrownUps(text):
    return not re.search(f"[{MARKS}]", text)


def SyllablesFit(word, syllables):
    """They are what is clapped, without the last ending; a doubled letter is clapped twice."""
    joined = re.sub(f"([{LETTERS}]){SUKUN}\\1", r"\1" + SHADDA, "".join(syllables))
    pause = re.sub(f"[{VOWELS}{TANWEEN}]$", "", re.sub(f"{FATHATAN}(?=[اى]$)", FATHA, word))
    return joined == pause and all(len(re.findall(f"[{VOWELS}]|آ", syllable)) == 1 for syllable in syllables)
