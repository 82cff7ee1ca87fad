"""Syllables, words and sentences in pieces."""
from catalogue import ACTIVITIES, Inputs, Instruct, Shelve
from course import LETTERS, ORDER, ReviewedBy, ToBuild, steps
from lists import ALEF, COMMA, MARKS, SOUNDS, SUKUN, Line, Tokens
from word_bank import BY_NAME, HARD_WORDS, Key, Letters, ShortSentences, Text, Word

WORD_PIECES, SENTENCE_PIECES, SYLLABLE_PIECES = 0, 1, 2
HEARD = {  # what the header shows, and what the owl says before the word or sentence itself
    WORD_PIECES: ("build_word_we_hear", "build_word"),
    SENTENCE_PIECES: ("build_sentence", "build_sentence_said"),
    SYLLABLE_PIECES: ("build_what_we_hear", "build_what_we_hear_said"),
}
WRITTEN_FOR = ORDER[:14]  # for the words of these letters, the header shows the word, too
SYLLABLES_AFTER = "sin"  # the lesson on syllables comes after this letter


def Item(kind, whole, pieces):
    return {"_composeType": kind, "_composeString": whole, "_composeOptions": pieces, "_extraSequences": []}


def FromLetters(syllable):
    return Item(SYLLABLE_PIECES, Key(syllable), Letters(syllable))


def FromSyllables(name):
    return Item(WORD_PIECES, Word(name), [Key(syllable) for syllable in BY_NAME[name].syllables.split("|")])


def Spelled(name):
    return Item(WORD_PIECES, Word(name), Letters(BY_NAME[name].word))


def FromWords(sentence):
    return Item(SENTENCE_PIECES, Key(sentence), [Key(word) for word in Tokens(sentence)])


def InEitherOrder(name):
    """Accepts both orders of a sentence: in Arabic it may begin with its verb or with its subject."""
    return FromWords(Line(f"{name}_verb_first")) | {"_extraSequences": [FromWords(Line(f"{name}_name_first"))]}


def Enter(pages, name=None):
    """The owl says what is to be built."""
    [content] = Inputs("ComposeWords", [{"_inputs": pages} | ({"_id": f"ComposeWords_{name}"} if name else {})])
    for n, page in enumerate(pages):
        written, said = HEARD[page["_composeType"]]
        Instruct(content, n, Line(written), f"{Line(said)} {Text(page['_composeString'])}")
    return content


def HasTwoSyllables(name):
    return BY_NAME[name].syllables.count("|") == 1


exercises = [
    list(map(FromSyllables, "rabbit notebook banana school".split())),
    list(map(FromWords, ShortSentences(3))),
    [FromLetters(sound.long_a) for sound in SOUNDS if sound.letter in ("ba", "dal")]
    + [FromLetters(sound.long_u) for sound in SOUNDS if sound.letter in ("mim", "sin")],
    list(map(FromSyllables, HARD_WORDS)),
    list(map(InEitherOrder, ("sami_reads", "layla_drinks"))),
]
Shelve(ACTIVITIES, list(map(Enter, exercises))[1:])

for letter in ORDER:  # words made only of letters that have been taught
    if names := ToBuild(letter):
        steps[letter]["word"] = Enter(list(map(Spelled, names)), letter)
        for n, name in enumerate(names) if letter in WRITTEN_FOR else ():
            Instruct(steps[letter]["word"], n, f"{Line('build_word')} {BY_NAME[name].word}")
    if ReviewedBy(letter) == "ComposeWords":
        Enter([Spelled(sorted(names, key=lambda name: len(BY_NAME[name].plain))[-1])], f"{letter}Test")
    if ORDER.index(letter) > ORDER.index(SYLLABLES_AFTER) and (names := ToBuild(letter, HasTwoSyllables)):
        steps[letter]["syllables"] = Enter(list(map(FromSyllables, names[:2])), f"{letter}Syllables")

Enter([FromLetters(LETTERS[letter].long_a) for letter in ("ba", "mim")] + list(map(Spelled, ("door", "dad", "mum"))), "longA")
Enter([FromLetters(LETTERS[letter].long_u) for letter in ("sin", "mim")] + list(map(Spelled, ("berries", "owl", "worm"))), "longU")
Enter([FromLetters(LETTERS[letter].long_i) for letter in ("ba", "dal")] + list(map(Spelled, ("elephant", "rooster", "wind"))), "longI")


def Clapped(name):
    """The word's syllables one by one. If a syllable ends in a letter without a vowel, that letter gets a sukun."""
    syllables = BY_NAME[name].syllables.split("|")
    return COMMA.join(f" {one + SUKUN if one[-1] not in MARKS + ALEF else one}" for one in syllables)


# The first exercise of all: what a syllable is.
FIRST = "dad", "lion", "tiger"
content = Enter(list(map(FromSyllables, FIRST)), "syllables")
for n, name in enumerate(FIRST):
    explained = "" if n else f"{Line('what_a_syllable_is')} "
    said = f"{Line('clap_syllables')}{Clapped(name)}. {explained}{Line('build_word')} {BY_NAME[name].word}"
    Instruct(content, n, Line("build_from_syllables"), said)
