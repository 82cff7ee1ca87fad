"""Pairs to join with lines."""
from catalogue import PICTURE, TEXT, Inputs
from check import Expect
from lists import PAIRS, Sign
from word_bank import Key, Word

COLUMNS, MAZE, ROWS = 0, 1, 2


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


def Check(name, record):
    for pair in record["_matchingInputs"]:
        Expect(len(pair) == 2, name, "a pair has two different members")


Inputs("MatchingOptions", MatchingOptions(), Check)
