"""Inputs of the activities with letters, syllables and words. Every function gives one list of three items or more."""
from lists import PAIRS, SENTENCES, WORDS, Bare, Split
from word_bank import KASRA, MARK_NAMES, SHADDA, Key, Letters, Shapes, Word

TEXT, PICTURE = 0, 1
WORD_PIECES, SENTENCE_PIECES, SYLLABLE_PIECES = 0, 1, 2
DOES_NOT_JOIN = "اأإآدذرزوؤةىء"

BY_NAME = {word.key[2:]: word for word in WORDS}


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

    items = [("ب", "duck bread door dog"), ("م", "key tiger camel pencil"), ("س", "fish mosque sun bed")]
    return [{"_inputs": [Page(name, sign) for name in names.split()]} for sign, names in items]


def DabitStartWith():
    items = [("ب", "duck owl girl house", "lion book moon star mouse"), ("م", "key banana school rain", "sun cat hand tree"),
             ("ت", "apple crown crocodile berries", "house bread fox bee")]
    return [Dabit(Key(letter), right, wrong) for letter, right, wrong in items]


def DabIt():
    items = [("apple", "banana grapes orange", "chair train drum"), ("lion", "tiger elephant monkey", "pencil plate cloud"),
             ("car", "bus plane train", "fish milk door")]
    return [Dabit(Word(example), right, wrong, Word(example)) for example, right, wrong in items]


def Dabit(question, right, wrong, picture=""):
    return {"_time": 0, "_key": "", "_questionText": question, "_correct": Words(right), "_incorrect": Words(wrong),
            "_imageAudible": picture, "_useImage": picture != ""}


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
        return {"_questionText": Word(name), "_correctOptionKey": Key(right), "_wrongOptionsKeys": [Key(w) for w in wrong],
                "_index": {"_val0": at, "_val1": at}}

    items = [("ب", "duck bread dog door"), ("س", "fish mosque sun"), ("ع", "bird candle finger")]
    return [{"_subType": 0, "_inputs": [Page(name, sign) for name in names.split()], "_optionsTextMapping": {}}
            for sign, names in items]


def TaskheelTemplate():
    marks = [Key(mark) for mark in MARK_NAMES]

    def Page(name):
        letters = Spelling(name)
        asked = [letter[1:] if letter[1:] in MARK_NAMES and i < 3 else "" for i, letter in enumerate(letters)]
        offered = dict.fromkeys([Key(mark) for mark in asked if mark] + marks[3:5] + [marks[8], marks[9]])
        return {"_optionalImagekey": Word(name), "_questionStatement": Word(name), "_options": list(offered)[:8],
                "_placeHolderForTaskheel": [Key(mark) if mark else "0" for mark in asked],
                "_positionForTaskheel": [int(mark.endswith(KASRA)) for mark in asked]}

    return [{"_taskheelPages": [Page(name) for name in names.split()]}
            for names in ("lion camel moon", "rabbit notebook finger", "cat duck basket")]


def Emphasis():
    """The strong letter of the word gets its shadda and its vowel."""
    def Page(name):
        at = next(i for i, letter in enumerate(Spelling(name)) if SHADDA in letter)
        return {"_word": Word(name), "_options": [Key(SHADDA), Key(Spelling(name)[at][-1])], "_index": str(at)}

    return [{"_emphasispages": [Page(name) for name in names.split()]}
            for names in ("cat duck basket", "apple car cap", "ladder teacher cook")]


# ---- parts of words ----

def Dash():
    """A letter is missing; the others look or sound like it."""
    items = [[("rabbit", "ن", "ت ي ث"), ("fish", "م", "ع ف ه"), ("book", "ت", "ن ب ي")],
             [("notebook", "ف", "ق غ م"), ("school", "د", "ر ذ ز"), ("star", "ج", "ح خ ع")],
             [("moon", "م", "ع ف ه"), ("tree", "ج", "خ ح ع"), ("cow", "ق", "ف غ ك")]]
    return [{"_inputs": [DashPage(name, Place(name, sign), wrong.split()) for name, sign, wrong in pages]}
            for pages in items]


def DashShortSound():
    """The letter is known, its vowel is asked."""
    def Page(name, at):
        letter = Spelling(name)[at]
        others = [letter[0] + mark for mark in "\u064e\u064f\u0650\u0652" if mark != letter[1:]]
        return DashPage(name, at, others)

    items = [[("camel", 0), ("lion", 1), ("tiger", 1)], [("book", 0), ("girl", 0), ("dog", 0)],
             [("hedgehog", 0), ("key", 0), ("moon", 1)]]
    return [{"_inputs": [Page(name, at) for name, at in pages]} for pages in items]


def DashPage(name, at, wrong):
    return {"_questionText": Word(name), "_wrong": wrong, "_index": {"_val0": at, "_val1": at}}


def ComposeWords():
    def Item(kind, whole, pieces):
        return {"_composeType": kind, "_composeString": whole, "_composeOptions": pieces, "_extraSequences": []}

    def FromSyllables(name):
        return Item(WORD_PIECES, Word(name), [Key(syllable) for syllable in BY_NAME[name].syllables.split("|")])

    def FromWords(sentence):
        return Item(SENTENCE_PIECES, Key(sentence), [Key(word) for word in sentence.rstrip(".!؟").split()])

    def FromLetters(syllable):
        return Item(SYLLABLE_PIECES, Key(syllable), Letters(syllable))

    return [{"_inputs": [FromSyllables(name) for name in "rabbit notebook banana school".split()]},
            {"_inputs": [FromWords(sentence) for sentence in ShortSentences(3)]},
            {"_inputs": [FromLetters(syllable) for syllable in ("بَا", "مُو", "سِي", "دَا")]}]


def ShortSentences(count, words=4):
    return [row.sentence for row in SENTENCES if len(row.sentence.split()) == words and "،" not in row.sentence][:count]


def AnalyzeWords():
    def Page(name, extra):
        syllables = [{"_syllableKey": Key(syllable), "_charactersKeys": Letters(syllable)}
                     for syllable in BY_NAME[name].syllables.split("|")]
        return {"_wordKey": Word(name), "_syllables": syllables, "_extraOptionKeys": [Key(extra)]}

    items = [[("rabbit", "مَ"), ("notebook", "سَ"), ("dog", "يَ")], [("fox", "رَ"), ("frog", "نَ"), ("banana", "لَ")],
             [("cow", "كَ"), ("school", "بَ"), ("tree", "تَ")]]
    return [{"_inputs": [Page(name, extra) for name, extra in pages]} for pages in items]


def CWG():
    """Three cells on a line: the letters of the word in the picture, or three things of a kind."""
    def Spell(name, others):
        letters = Letters(BY_NAME[name].word)
        assert len(letters) == 3, f"CWG: {name} has not three letters"
        return Grid(Word(name), letters, [Key(other) for other in others.split()], TEXT)

    def Kind(right, others):
        return Grid("", Words(right), Words(others), PICTURE)

    def Grid(picture, right, others, kind):
        assert len(right) == 3 and len(others) == 6 and not set(right) & set(others)
        return {"_optionalImagekey": picture, "_gridCells": [{"_gridValue": key, "_gridValueType": kind} for key in right + others],
                "_gridCellsAnswers": right}

    return [{"_gridPages": [Spell("lion", "بَ تَ مُ رِ نَ كَ"), Spell("camel", "حَ خَ نَ بِ سُ دَ"),
                            Spell("moon", "فَ كَ نَ بَ لِ شُ")]},
            {"_gridPages": [Kind("apple banana grapes", "chair car drum shoe lamp key"),
                            Kind("lion tiger elephant", "rose door bus bread ball cap"),
                            Kind("bus train plane", "fish milk star book dog tree")]},
            {"_gridPages": [Spell("boy", "بَ رَ دَ لُ كُ مِ"), Spell("tiger", "بَ تَ مَ نُ رَ لِ"),
                            Spell("pencil", "فَ كَ لُ نَ بَ مِ")]}]


def CWDRAG():
    """One first syllable, several second ones: each pair makes a word."""
    def Page(first, words):
        seconds = [BY_NAME[name].syllables.split("|") for name in words.split()]
        assert all(syllables[0] == first and len(syllables) == 2 for syllables in seconds), f"CWDRAG: {first}"
        return {"_firstSyllable": Key(first), "_otherSyllable": [Key(syllables[1]) for syllables in seconds],
                "_wordsFormed": Words(words)}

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
        return {"_leftPanel": Panel(2, "مُؤَنَّثٌ", "#FF6F61"), "_rightPanel": Panel(1, "مُذَكَّرٌ", "#4CB8F5"),
                "_textPanelMap": dict(sorted(sides)), "_time": 0}

    items = [("lion camel dog", "duck cow fish"), ("doctor boy teacher", "woman_doctor girl woman_teacher"),
             ("book pencil door chair", "car school apple watch")]
    for masculine, feminine in items:
        assert all(BY_NAME[name].gender == "m" for name in masculine.split()), masculine
        assert all(BY_NAME[name].gender == "f" for name in feminine.split()), feminine
    return [Item(*item) for item in items]


def PronounSelection():
    def Item(first, second):
        verbs = [(pair.second, pair.first) for pair in PAIRS if pair.kind == "pronoun" and pair.first in (first, second)]
        return {"option1Key": Key(first), "option2Key": Key(second),
                "_inputs": [{"_questionKey": Key(verb), "_correctOption": Key(pronoun)} for verb, pronoun in verbs[:6]]}

    return [Item("هُوَ", "هِيَ"), Item("أَنَا", "نَحْنُ"), Item("أَنْتَ", "أَنْتِ")]


def AdjectiveDab():
    """Six cards around one in the middle: what is it like, or what is its opposite?"""
    def Page(pairs, kind):
        options = [answer for _, answer in pairs]
        assert len(set(options)) == 6, "AdjectiveDab: six different cards"
        return {"_options": options, "_optionsType": [kind] * 6,
                "_correctPairs": [{"_heading": heading, "_headingType": TEXT, "_word": answer} for heading, answer in pairs[:4]]}

    opposites = [(Key(pair.first), Key(pair.second)) for pair in PAIRS if pair.kind == "opposite"]
    pictures = [[(key, key) for key in Words(names)] for names in
                ("happy sad angry hot cold sick", "red blue yellow green black white")]
    return [{"_pages": [Page(opposites[0:6], TEXT)]}, {"_pages": [Page(cards, PICTURE) for cards in pictures]},
            {"_pages": [Page(opposites[6:12], TEXT), Page(opposites[12:18], TEXT)]}]


def DropInBox():
    def Box(label, names):
        return {"_audioKey": Key(label), "_optiontext": label, "_words": Words(names)}

    items = [([("حَيَوَانَاتٌ", "lion cat camel"), ("فَوَاكِهُ", "apple banana grapes")], "car"),
             ([("فِي الْبَيْتِ", "bed chair lamp"), ("فِي الْمَدْرَسَةِ", "book pencil notebook")], "camel"),
             ([("فِي السَّمَاءِ", "sun moon cloud"), ("فِي الْبَحْرِ", "fish ship whale")], "door")]
    return [{"_type": 0, "_extraWords": Words(extra), "_droptemplateOptions": [Box(*box) for box in boxes]}
            for boxes, extra in items]


def WritingSentence():
    """Letter by letter, as many keys as the written word has letters."""
    def Page(sentence):
        words = sentence.rstrip(".!؟").split()
        return {"_wordsData": [{"_wordKey": Key(word), "_lettersKey": Letters(word)} for word in words],
                "_extraLettersKeys": [Key("ش"), Key("ق")], "_sentenceAudio": f"Qirelora-VO/WORDS-MP3/{Key(sentence)}.mp3"}

    short = ShortSentences(6, words=3)
    return [{"_inputItems": [Page(sentence) for sentence in short[i::3]]} for i in range(3)]


def All():
    makers = [DabIt, MasFem, Dash, PronounSelection, LetterSelection, DabitStartWith, DashShortSound, ShapeEndLetter,
              AdjectiveDab, ComposeWords, AnalyzeWords, Emphasis, DropInBox, CWG, CWDRAG, TaskheelTemplate, WritingSentence]
    return {maker.__name__: maker() for maker in makers}
