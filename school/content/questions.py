"""Inputs of questions, card games and tracing. Every function gives one list of three items or more."""
from letters_words import PICTURE, TEXT, Words
from lists import COMMA, PAIRS, SENTENCES, SOUNDS, STORIES, Line, Sign, Tokens
from strokes import STROKES, Curve, Spaced
from word_bank import Key, Word

SHOW_WORDS, SHOW_PICTURES, GUESS_PICTURE, WORDS_BELOW, FILL_BLANK = range(5)
WITH_AUDIO = {SHOW_WORDS: 5, GUESS_PICTURE: 6, SHOW_PICTURES: 7, FILL_BLANK: 8, WORDS_BELOW: 9}
COLUMNS, MAZE, ROWS = 0, 1, 2

questionTexts = {}  # "MCQ_1_0" -> what is asked on that page


def MCQ():
    """Which picture, which word, which word is missing? The first of each question is right."""

    def Ask(kind, names, question=""):
        keys = Words(names)
        return question, {"_mcqType": kind, "_correctOption": keys[0], "_wrongOptions": keys[1:], "_imageAudio": ""}

    items = [
        [
            Ask(GUESS_PICTURE, "rabbit lion fish"),
            Ask(GUESS_PICTURE, "apple banana bread"),
            Ask(SHOW_PICTURES, "sun moon star", Line("where_is_sun")),
        ],
        [
            Ask(FILL_BLANK, "milk chair door", Line("blank_in_cup")),
            Ask(FILL_BLANK, "moon book bed", Line("blank_in_sky")),
            Ask(WITH_AUDIO[FILL_BLANK], "whale pencil lamp", Line("blank_in_sea")),
        ],
        [
            Ask(WORDS_BELOW, "fish cat camel", Line("who_swims")),
            Ask(WORDS_BELOW, "plane ship train", Line("what_flies")),
            Ask(WITH_AUDIO[SHOW_PICTURES], "duck cow dog", Line("where_is_duck")),
        ],
    ]
    return [Asked(f"MCQ_{i + 1}", pages) for i, pages in enumerate(items)] + StoryQuestions()


def Asked(name, pages):
    questionTexts.update({f"{name}_{n}": question for n, (question, _) in enumerate(pages) if question})
    return {"_mcqType": pages[0][1]["_mcqType"], "_inputs": [page for _, page in pages]}


def StoryQuestions():
    """MCQ_4 and following: what happened in the story?"""
    rows = [row for row in STORIES if row.page == "question"]
    return [
        Asked(
            f"MCQ_{i + 4}",
            [
                (
                    row.text,
                    {
                        "_mcqType": WORDS_BELOW,
                        "_correctOption": Key(row.answer),
                        "_wrongOptions": [Key(row.wrong1), Key(row.wrong2)],
                        "_imageAudio": "",
                    },
                )
            ],
        )
        for i, row in enumerate(rows)
    ]


def MemoryPun():
    """Every picture lies there twice."""
    return [
        {"_pairs": [{"_card1": key, "_card2": key} for key in Words(names)]}
        for names in ("cat sun ball", "lion apple moon fish", "house car tree star book")
    ]


def MemoryOpposite():
    pairs = [{"_card1": Key(pair.first), "_card2": Key(pair.second)} for pair in PAIRS if pair.kind == "opposite"]
    return [{"_pairs": pairs[0:3]}, {"_pairs": pairs[3:7]}, {"_pairs": pairs[7:12]}]


def Sorting():
    """Words that make a sentence. The list has only sentences with a single right order."""

    def Page(sentence):
        return {"_sortingOptions": [Key(word) for word in Tokens(sentence)]}

    def Sentences(level, longest):
        texts = [row.sentence for row in SENTENCES if row.level == level and 3 <= len(row.sentence.split()) <= longest]
        return [text for text in texts if len(set(text.split())) == len(text.split()) and COMMA not in text][:3]

    return [
        {"_sortingInputItems": [Page(text) for text in Sentences(level, longest)]}
        for level, longest in (("1", 4), ("2", 5), ("3", 6))
    ]


def PictureOrdering():
    items = ["seedling tree apple pie", "egg chick hen", "night sleep wake sun"]
    return [{"_inputItems": [{"_sortingOptions": Words(names)}]} for names in items]


def MatchingOptions():
    def Pair(first, firstKind, second, secondKind):
        return {first: firstKind, second: secondKind}

    opposites = [pair for pair in PAIRS if pair.kind == "opposite"]
    friends = [("bee", "honey"), ("cow", "milk"), ("hen", "egg"), ("key", "lock")]
    letters = [("ba", "duck"), ("mim", "banana"), ("shin", "sun")]
    return [
        {
            "_matchingGameType": COLUMNS,
            "_matchingInputs": [Pair(Key(Sign(letter)), TEXT, Word(name), PICTURE) for letter, name in letters],
        },
        {
            "_matchingGameType": MAZE,
            "_matchingInputs": [Pair(Word(a), PICTURE, Word(b), PICTURE) for a, b in friends[:3]],
        },
        {"_matchingGameType": ROWS, "_matchingInputs": [Pair(Word(a), PICTURE, Word(b), PICTURE) for a, b in friends]},
        {
            "_matchingGameType": COLUMNS,
            "_matchingInputs": [Pair(Key(p.first), TEXT, Key(p.second), TEXT) for p in opposites[:4]],
        },
    ]


def WordsGames():
    """Catch what belongs together: in the water, in space, on safari."""
    items = [
        ("fish whale shark duck", "car door book chair"),
        ("sun moon star rocket", "bread shoe cat bed"),
        ("lion elephant giraffe monkey", "plate bus pencil lamp"),
    ]
    return [
        {"_wordsGameType": world, "_correctOptions": Words(right), "_wrongOptions": Words(wrong)}
        for world, (right, wrong) in enumerate(items)
    ]


def TracingTemplate():
    """Points count from the middle of the letter's picture, which is 900 by 900."""

    def Page(name):
        paths = [
            [{"x": round(9 * (x - 50), 1), "y": round(9 * (y - 50), 1), "z": 0} for x, y in Spaced(Curve(stroke), 8)]
            for stroke in STROKES[name]
        ]
        key = Key(next(sound.arabic_name for sound in SOUNDS if sound.letter == name), f"letters/{name}")
        return {"_backgroundImageKey": key, "_wordKey": key, "_groupOfPaths": paths}

    rows = [
        "alif ba ta",
        "dal ra lam",
        "mim nun waw",
        "tha jim hah kha",
        "dhal zay sin shin",
        "sad dad tah zah",
        "ayn ghayn fa qaf",
        "kaf ha ya",
    ]
    return [{"_tracingPages": [Page(name) for name in row.split()]} for row in rows]


def All():
    makers = [MCQ, MemoryPun, MemoryOpposite, Sorting, PictureOrdering, MatchingOptions, WordsGames, TracingTemplate]
    return {maker.__name__: maker() for maker in makers}
