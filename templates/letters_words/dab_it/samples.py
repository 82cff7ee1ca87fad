"""Words that fit an example or a first letter, among others that don't."""
from catalogue import Inputs
from check import Expect
from lists import Sign
from word_bank import Key, Word, Words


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


def Check(name, record):
    Expect(len(record["_correct"]) + len(record["_incorrect"]) <= 10, name, "more than ten words")
    Expect(not set(record["_correct"]) & set(record["_incorrect"]), name, "a word is right and wrong")


Inputs("DabIt", DabIt(), Check)
Inputs("DabitStartWith", DabitStartWith(), Check)
