"""Syllables, words and sentences in pieces."""
from catalogue import ACTIVITIES, Inputs, Instruct, Shelve
from course import LETTERS, ORDER, Readable, steps
from lists import SOUNDS, Line, Tokens
from word_bank import BY_NAME, HARD_WORDS, Key, Letters, ShortSentences, Text, Word

WORD_PIECES, SENTENCE_PIECES, SYLLABLE_PIECES = 0, 1, 2


def Item(kind, whole, pieces):
    return {"_composeType": kind, "_composeString": whole, "_composeOptions": pieces, "_extraSequences": []}


def FromLetters(syllable):
    return Item(SYLLABLE_PIECES, Key(syllable), Letters(syllable))


def ComposeWords():
    def FromSyllables(name):
        return Item(WORD_PIECES, Word(name), [Key(syllable) for syllable in BY_NAME[name].syllables.split("|")])

    def FromWords(sentence):
        return Item(SENTENCE_PIECES, Key(sentence), [Key(word) for word in Tokens(sentence)])

    def InEitherOrder(name):
        """An Arabic sentence may begin with its verb, or with who does it."""
        return FromWords(Line(f"{name}_verb_first")) | {"_extraSequences": [FromWords(Line(f"{name}_name_first"))]}

    syllables = [sound.long_a for sound in SOUNDS if sound.letter in ("ba", "dal")] + [
        sound.long_u for sound in SOUNDS if sound.letter in ("mim", "sin")
    ]
    return [
        {"_inputs": [FromSyllables(name) for name in "rabbit notebook banana school".split()]},
        {"_inputs": [FromWords(sentence) for sentence in ShortSentences(3)]},
        {"_inputs": [FromLetters(syllable) for syllable in syllables]},
        {"_inputs": [FromSyllables(name) for name in HARD_WORDS]},
        {"_inputs": [InEitherOrder(name) for name in ("sami_reads", "layla_drinks")]},
    ]


Shelve(ACTIVITIES, Inputs("ComposeWords", ComposeWords())[1:])

for letter in ORDER:  # only of letters that have been taught
    if pages := [Item(WORD_PIECES, Word(name), Letters(BY_NAME[name].word)) for name in Readable(letter)[:3]]:
        [steps[letter]["word"]] = Inputs("ComposeWords", [{"_id": f"ComposeWords_{letter}", "_inputs": pages}])
        for n, page in enumerate(pages):
            Instruct(f"ComposeWords_{letter}", n, f"{Line('build_word')} {Text(page['_composeString'])}")
for name, syllables in {
    "longA": [LETTERS[letter].long_a for letter in ("ba", "dal", "lam")],
    "longUI": [LETTERS[letter].long_u for letter in ("sin", "mim")] + [LETTERS[letter].long_i for letter in ("ba", "dal")],
}.items():
    Inputs("ComposeWords", [{"_id": f"ComposeWords_{name}", "_inputs": list(map(FromLetters, syllables))}])
