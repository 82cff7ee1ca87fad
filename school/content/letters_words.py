"""Inputs of the activities with letters, syllables and words. Every function gives one list of three items or more."""
from lists import (
    ALEF_HAMZA,
    ALEF_HAMZA_BELOW,
    ALEF_MADDA,
    ALEF_MAQSURA,
    COMMA,
    DAMMA,
    FATHA,
    HAMZA,
    KASRA,
    SHADDA,
    SUKUN,
)
from lists import TEH_MARBUTA, WAW_HAMZA
from lists import PAIRS, SENTENCES, SOUNDS, WORDS, Bare, Line, Sign, Signs, Split, Tokens
from word_bank import MARKS_IN_ORDER, Key, Letters, Shapes, Word

TEXT, PICTURE = 0, 1
WORD_PIECES, SENTENCE_PIECES, SYLLABLE_PIECES = 0, 1, 2
DOES_NOT_JOIN = Signs("alif dal dhal ra zay waw") + [
    HAMZA,
    ALEF_MADDA,
    ALEF_HAMZA,
    ALEF_HAMZA_BELOW,
    WAW_HAMZA,
    TEH_MARBUTA,
    ALEF_MAQSURA,
]

BY_NAME = {word.key[2:]: word for word in WORDS}

pageTexts = {}  # "CWG_1_i_2" -> the lines that its header says in place of the usual text


def Words(names):
    """Words("rabbit lion") are two keys."""
    return [Word(name) for name in names.split()]


def Spelling(name):
    return Split(BY_NAME[name].word)


def Place(name, sign):
    """Where a letter first stands in a word, counted from 0 in reading order."""
    return Bare(BY_NAME[name].word).index(sign)


# ---- letters ----


def LetterSelection():
    def Page(name, sign):
        letters = [Bare(letter) for letter in Spelling(name)]
        # Tiles are counted from the left.
        tiles = [len(letters) - 1 - i for i, letter in enumerate(letters) if letter == sign]
        return {"_word": Word(name), "_letter": Key(sign), "_correctIndexes": tiles}

    items = [("ba", "duck bread door dog"), ("mim", "key tiger camel pencil"), ("sin", "fish mosque sun bed")]
    return [{"_inputs": [Page(name, Sign(letter)) for name in names.split()]} for letter, names in items]


def DabitStartWith():
    items = [
        ("ba", "duck owl girl house", "lion book moon star mouse"),
        ("mim", "key banana school rain", "sun cat hand tree"),
        ("ta", "apple crown crocodile berries", "house bread fox bee"),
    ]
    return [Dabit(Key(Sign(letter)), right, wrong) for letter, right, wrong in items]


def DabIt():
    items = [
        ("apple", "banana grapes orange", "chair train drum"),
        ("lion", "tiger elephant monkey", "pencil plate cloud"),
        ("car", "bus plane train", "fish milk door"),
    ]
    return [Dabit(Word(example), right, wrong, Word(example)) for example, right, wrong in items]


def Dabit(question, right, wrong, picture=""):
    return {
        "_time": 0,
        "_key": "",
        "_questionText": question,
        "_correct": Words(right),
        "_incorrect": Words(wrong),
        "_imageAudible": picture,
        "_useImage": picture != "",
    }


def ShapeEndLetter():
    """A letter looks different at the start, in the middle, at the end and alone."""

    def Page(name, sign):
        letters = Bare(BY_NAME[name].word)
        at = letters.index(sign)
        before = at > 0 and letters[at - 1] not in DOES_NOT_JOIN
        after = at + 1 < len(letters)
        alone, first, middle, last = Shapes(sign)
        right = {(False, False): alone, (False, True): first, (True, True): middle, (True, False): last}[before, after]
        wrong = [shape for shape in Shapes(sign) if shape != right]
        return {
            "_questionText": Word(name),
            "_correctOptionKey": Key(right),
            "_wrongOptionsKeys": [Key(w) for w in wrong],
            "_index": {"_val0": at, "_val1": at},
        }

    items = [("ba", "duck bread dog door"), ("sin", "fish mosque sun"), ("ayn", "bird candle finger")]
    return [
        {"_subType": 0, "_inputs": [Page(name, Sign(letter)) for name in names.split()], "_optionsTextMapping": {}}
        for letter, names in items
    ]


def TaskheelTemplate():
    marks = [Key(mark) for mark in MARKS_IN_ORDER.values()]

    def Page(name):
        letters = Spelling(name)
        asked = [
            letter[1:] if letter[1:] in MARKS_IN_ORDER.values() and i < 3 else "" for i, letter in enumerate(letters)
        ]
        offered = dict.fromkeys([Key(mark) for mark in asked if mark] + marks[3:5] + [marks[8], marks[9]])
        return {
            "_optionalImagekey": Word(name),
            "_questionStatement": Word(name),
            "_options": list(offered)[:8],
            "_placeHolderForTaskheel": [Key(mark) if mark else "0" for mark in asked],
            "_positionForTaskheel": [int(mark.endswith(KASRA)) for mark in asked],
        }

    return [
        {"_taskheelPages": [Page(name) for name in names.split()]}
        for names in ("lion camel moon", "rabbit notebook finger", "cat duck basket", "bread honey cheese", "house door cup")
    ]


def Emphasis():
    """The strong letter of the word gets its shadda and its vowel."""

    def Page(name):
        at = next(i for i, letter in enumerate(Spelling(name)) if SHADDA in letter)
        return {"_word": Word(name), "_options": [Key(SHADDA), Key(Spelling(name)[at][-1])], "_index": str(at)}

    return [
        {"_emphasispages": [Page(name) for name in names.split()]}
        for names in ("cat duck basket", "apple car cap", "ladder teacher cook")
    ]


# ---- parts of words ----


def Dash():
    """A letter is missing; the others look or sound like it."""
    items = [
        [("rabbit", "nun", "ta ya tha"), ("fish", "mim", "ayn fa ha"), ("book", "ta", "nun ba ya")],
        [("notebook", "fa", "qaf ghayn mim"), ("school", "dal", "ra dhal zay"), ("star", "jim", "hah kha ayn")],
        [("moon", "mim", "ayn fa ha"), ("tree", "jim", "kha hah ayn"), ("cow", "qaf", "fa ghayn kaf")],
    ]
    return [
        {"_inputs": [DashPage(name, Place(name, Sign(letter)), Signs(wrong)) for name, letter, wrong in pages]}
        for pages in items
    ]


def DashShortSound():
    """The letter is known, its vowel is asked."""

    def Page(name, at):
        letter = Spelling(name)[at]
        others = [letter[0] + mark for mark in FATHA + DAMMA + KASRA + SUKUN if mark != letter[1:]]
        return DashPage(name, at, others)

    items = [
        [("camel", 0), ("lion", 1), ("tiger", 1)],
        [("book", 0), ("girl", 0), ("dog", 0)],
        [("hedgehog", 0), ("key", 0), ("moon", 1)],
    ]
    return [{"_inputs": [Page(name, at) for name, at in pages]} for pages in items]


def DashPage(name, at, wrong):
    return {"_questionText": Word(name), "_wrong": wrong, "_index": {"_val0": at, "_val1": at}}


def ComposeWords():
    def Item(kind, whole, pieces):
        return {"_composeType": kind, "_composeString": whole, "_composeOptions": pieces, "_extraSequences": []}

    def FromSyllables(name):
        return Item(WORD_PIECES, Word(name), [Key(syllable) for syllable in BY_NAME[name].syllables.split("|")])

    def FromWords(sentence):
        return Item(SENTENCE_PIECES, Key(sentence), [Key(word) for word in Tokens(sentence)])

    def FromLetters(syllable):
        return Item(SYLLABLE_PIECES, Key(syllable), Letters(syllable))

    syllables = [sound.long_a for sound in SOUNDS if sound.letter in ("ba", "dal")] + [
        sound.long_u for sound in SOUNDS if sound.letter in ("mim", "sin")
    ]
    return [
        {"_inputs": [FromSyllables(name) for name in "rabbit notebook banana school".split()]},
        {"_inputs": [FromWords(sentence) for sentence in ShortSentences(3)]},
        {"_inputs": [FromLetters(syllable) for syllable in syllables]},
    ]


def ShortSentences(count, words=4):
    return [row.sentence for row in SENTENCES if len(row.sentence.split()) == words and COMMA not in row.sentence][
        :count
    ]


def AnalyzeWords():
    def Page(name, extra):
        syllables = [
            {"_syllableKey": Key(syllable), "_charactersKeys": Letters(syllable)}
            for syllable in BY_NAME[name].syllables.split("|")
        ]
        return {"_wordKey": Word(name), "_syllables": syllables, "_extraOptionKeys": [Key(Sign(extra))]}

    items = [
        [("rabbit", "mim-a"), ("notebook", "sin-a"), ("dog", "ya-a")],
        [("fox", "ra-a"), ("frog", "nun-a"), ("banana", "lam-a")],
        [("cow", "kaf-a"), ("school", "ba-a"), ("tree", "ta-a")],
    ]
    return [{"_inputs": [Page(name, extra) for name, extra in pages]} for pages in items]


def CWG():
    """Three cells on a line: the letters of the word in the picture, or three things of a kind."""

    def Spell(name, others):
        letters = Letters(BY_NAME[name].word)
        assert len(letters) == 3, f"CWG: {name} has not three letters"
        return "spell", Grid(Word(name), letters, [Key(other) for other in Signs(others)], TEXT)

    def Find(question, right, others):
        return question, Grid("", Words(right), Words(others), PICTURE)

    def Grid(picture, right, others, kind):
        assert len(right) == 3 and len(others) == 6 and not set(right) & set(others)
        return {
            "_optionalImagekey": picture,
            "_gridCells": [{"_gridValue": key, "_gridValueType": kind} for key in right + others],
            "_gridCellsAnswers": right,
        }

    items = [
        [
            Spell("lion", "ba-a ta-a mim-u ra-i nun-a kaf-a"),
            Spell("camel", "hah-a kha-a nun-a ba-i sin-u dal-a"),
            Spell("moon", "fa-a kaf-a nun-a ba-a lam-i shin-u"),
        ],
        [
            Find("find_fruit", "apple banana grapes", "chair car drum shoe lamp key"),
            Find("find_animals", "lion tiger elephant", "rose door bus bread ball cap"),
            Find("what_drives", "bus train car", "fish milk star book dog tree"),
        ],
        [
            Spell("boy", "ba-a ra-a dal-a lam-u kaf-u mim-i"),
            Spell("tiger", "ba-a ta-a mim-a nun-u ra-a lam-i"),
            Spell("pencil", "fa-a kaf-a lam-u nun-a ba-a mim-i"),
        ],
        [
            Find("find_farm", "cow horse sheep", "bed plane star cup ship book"),
            Find("find_birds", "duck hen rooster", "cow dog cat goat mouse donkey"),
            Find("what_eats_grass", "goat donkey cow", "cake ball fish car sun cup"),
        ],
        [
            Spell("dog", "ba-a ta-a mim-u ra-i nun-a sin-a"),
            Spell("rooster", "ba-a fa-i mim-a nun-u sin-i lam-a"),
            Spell("bull", "ba-i kaf-a dal-a nun-a qaf-u mim-a"),
        ],
        [
            Find("find_fruit", "orange strawberry pear", "ball shoe bus star bed drum"),
            Find("find_vegetables", "carrot cucumber onion", "cake candy apple banana milk honey"),
            Find("what_we_drink", "water milk juice", "bread egg rice cheese cake apple"),
        ],
        [
            Spell("bread", "hah-u ba-a jim-a ra-u nun-i sin-a"),
            Spell("honey", "ghayn-a shin-a ba-u kaf-i ra-a mim-u"),
            Spell("cheese", "hah-a kha-u ta-i mim-a ra-a lam-u"),
        ],
        [
            Find("what_we_wear", "shirt shoe cap", "cup door bread lamp spoon chair"),
            Find("for_eating", "spoon plate cup", "bed shoe ball book sun soap"),
            Find("for_washing", "soap sponge toothbrush", "chair clown cake car book door"),
        ],
        [
            Spell("house", "ta-a nun-a sin-i dal-u ra-a mim-u"),
            Spell("door", "ta-a fa-u mim-i ra-a kaf-u sin-a"),
            Spell("cup", "lam-u ta-a fa-i mim-a qaf-u nun-a"),
        ],
        [
            Find("what_shines", "sun moon star", "door shoe cow bread chair book"),
            Find("what_flies", "plane bird rocket", "fish car tree bed elephant ship"),
            Find("what_falls", "rain snow lightning", "cup house ball apple cat key"),
        ],
        [
            Spell("rain", "ba-a ta-u nun-a fa-i kaf-u sin-a"),
            Spell("snow", "ta-a ba-i hah-a mim-u sin-a ra-i"),
            Spell("lightning", "ta-a fa-a nun-i mim-u lam-a kaf-i"),
        ],
    ]
    for i, pages in enumerate(items):
        for n, (question, _) in enumerate(pages):
            pageTexts[f"CWG_{i + 1}" + (f"_i_{n}" if n else "")] = question if n else f"{question} on_a_line"
    return [{"_gridPages": [page for _, page in pages]} for pages in items]


def CWDRAG():
    """One first syllable, several second ones: each pair makes a word."""

    def Page(first, words):
        seconds = [BY_NAME[name].syllables.split("|") for name in words.split()]
        assert all(syllables[0] == first and len(syllables) == 2 for syllables in seconds), f"CWDRAG: {first}"
        return {
            "_firstSyllable": Key(first),
            "_otherSyllable": [Key(syllables[1]) for syllables in seconds],
            "_wordsFormed": Words(words),
        }

    pages = {}
    for name, word in BY_NAME.items():
        syllables = word.syllables.split("|")
        if len(syllables) == 2 and word.kind == "noun":
            pages.setdefault(syllables[0], {}).setdefault(syllables[1], name)
    best = sorted((first for first in pages if len(pages[first]) > 1), key=lambda first: -len(pages[first]))[:6]
    made = [Page(first, " ".join(list(pages[first].values())[:3])) for first in best]
    return [{"_dragPages": made[i::3]} for i in range(3)]


# ---- kinds of words ----


def MasFem():
    def Panel(number, heading, colour):
        return {"_id": number, "_headingText": heading, "_bgColor": colour}

    def Item(masculine, feminine):
        sides = [(key, 1) for key in Words(masculine)] + [(key, 2) for key in Words(feminine)]
        return {
            "_leftPanel": Panel(2, Line("feminine"), "#FF6F61"),
            "_rightPanel": Panel(1, Line("masculine"), "#4CB8F5"),
            "_textPanelMap": dict(sorted(sides)),
            "_time": 0,
        }

    items = [
        ("lion camel dog", "duck cow fish"),
        ("doctor boy teacher", "woman_doctor girl woman_teacher"),
        ("book pencil door chair", "car school apple watch"),
    ]
    for masculine, feminine in items:
        assert all(BY_NAME[name].gender == "m" for name in masculine.split()), masculine
        assert all(BY_NAME[name].gender == "f" for name in feminine.split()), feminine
    return [Item(*item) for item in items]


def PronounSelection():
    def Item(first, second):
        verbs = [
            (pair.second, pair.first) for pair in PAIRS if pair.kind == "pronoun" and pair.first in (first, second)
        ]
        return {
            "option1Key": Key(first),
            "option2Key": Key(second),
            "_inputs": [{"_questionKey": Key(verb), "_correctOption": Key(pronoun)} for verb, pronoun in verbs[:6]],
        }

    return [Item(Line("he"), Line("she")), Item(Line("i"), Line("we")), Item(Line("you_boy"), Line("you_girl"))]


def AdjectiveDab():
    """Six cards around one in the middle: what is it like, or what is its opposite?"""

    def Page(pairs, kind):
        options = [answer for _, answer in pairs]
        assert len(set(options)) == 6, "AdjectiveDab: six different cards"
        return {
            "_options": options,
            "_optionsType": [kind] * 6,
            "_correctPairs": [
                {"_heading": heading, "_headingType": TEXT, "_word": answer} for heading, answer in pairs[:4]
            ],
        }

    opposites = [(Key(pair.first), Key(pair.second)) for pair in PAIRS if pair.kind == "opposite"]
    pictures = [
        [(key, key) for key in Words(names)]
        for names in ("happy sad angry hot cold sick", "red blue yellow green black white")
    ]
    return [
        {"_pages": [Page(opposites[0:6], TEXT)]},
        {"_pages": [Page(cards, PICTURE) for cards in pictures]},
        {"_pages": [Page(opposites[6:12], TEXT), Page(opposites[12:18], TEXT)]},
    ]


def DropInBox():
    def Box(label, names):
        return {"_audioKey": Key(label), "_optiontext": label, "_words": Words(names)}

    items = [
        ([(Line("animals"), "lion cat camel"), (Line("fruit"), "apple banana grapes")], "car"),
        ([(Line("at_home"), "bed chair lamp"), (Line("at_school"), "book pencil notebook")], "camel"),
        ([(Line("in_the_sky"), "sun moon cloud"), (Line("in_the_sea"), "fish ship whale")], "door"),
        (
            [
                (Line("animals"), "cow horse sheep duck"),
                (Line("fruit"), "orange pear banana apple"),
                (Line("in_the_sky"), "sun moon star cloud"),
            ],
            "spoon",
        ),
    ]
    return [
        {"_type": 0, "_extraWords": Words(extra), "_droptemplateOptions": [Box(*box) for box in boxes]}
        for boxes, extra in items
    ]


def WritingSentence():
    """Letter by letter, as many keys as the written word has letters."""

    def Page(sentence):
        words = Tokens(sentence)
        return {
            "_wordsData": [{"_wordKey": Key(word), "_lettersKey": Letters(word)} for word in words],
            "_extraLettersKeys": [Key(sign) for sign in Signs("shin qaf")],
            "_sentenceAudio": f"Qirelora-VO/WORDS-MP3/{Key(sentence)}.mp3",
        }

    short = ShortSentences(6, words=3)
    return [{"_inputItems": [Page(sentence) for sentence in short[i::3]]} for i in range(3)]


def All():
    makers = [
        DabIt,
        MasFem,
        Dash,
        PronounSelection,
        LetterSelection,
        DabitStartWith,
        DashShortSound,
        ShapeEndLetter,
        AdjectiveDab,
        ComposeWords,
        AnalyzeWords,
        Emphasis,
        DropInBox,
        CWG,
        CWDRAG,
        TaskheelTemplate,
        WritingSentence,
    ]
    return {maker.__name__: maker() for maker in makers}
