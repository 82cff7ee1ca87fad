"""Verbs and the pronouns that go with them."""
from catalogue import ACTIVITIES, Inputs, Shelve
from lists import PAIRS, Line
from word_bank import Key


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


Shelve(ACTIVITIES, Inputs("PronounSelection", PronounSelection()))
