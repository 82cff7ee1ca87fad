"""Words that lack their marks."""
from catalogue import Inputs, SayWord, inputs
from check import Expect, LetterCount, NoLigature
from lists import KASRA, Split
from word_bank import BY_NAME, MARKS_IN_ORDER, Definite, Key, Text, Word


def TaskheelTemplate():
    marks = [Key(mark) for mark in MARKS_IN_ORDER.values()]

    def Page(name, word=None):
        word = word or Word(name)
        letters = Split(Text(word))
        asked = [
            letter[1:] if letter[1:] in MARKS_IN_ORDER.values() and i < 3 else "" for i, letter in enumerate(letters)
        ]
        offered = dict.fromkeys([Key(mark) for mark in asked if mark] + marks[3:5] + [marks[8], marks[9]])
        return {
            "_optionalImagekey": Word(name),
            "_questionStatement": word,
            "_options": list(offered)[:8],
            "_placeHolderForTaskheel": [Key(mark) if mark else "0" for mark in asked],
            "_positionForTaskheel": [int(mark.endswith(KASRA)) for mark in asked],
        }

    return [
        {"_taskheelPages": [Page(name) for name in names.split()]}
        for names in ("lion camel moon", "rabbit notebook finger", "cat duck basket", "bread honey cheese", "house door cup")
    ] + [
        {"_id": "TaskheelTemplate_tanwin", "_taskheelPages": [Page(name, Key(BY_NAME[name].ended)) for name in ("lion", "camel", "moon")]},
        {"_id": "TaskheelTemplate_article", "_taskheelPages": [Page(name, Key(Definite(name))) for name in ("moon", "sun", "book")]},
    ]


def Check(name, record):
    for page in record["_taskheelPages"]:
        NoLigature(name, page["_questionStatement"])
        count = LetterCount(page["_questionStatement"])
        Expect(
            len(page["_placeHolderForTaskheel"]) == len(page["_positionForTaskheel"]) == count,
            name,
            "each letter needs one mark, or \"0\"",
        )
        Expect(
            set(page["_placeHolderForTaskheel"]) - {"0"} <= set(page["_options"]),
            name,
            "a mark that belongs on a letter isn't among the options",
        )


Inputs("TaskheelTemplate", TaskheelTemplate(), Check)
for content, record in inputs["TaskheelTemplate"].items():
    for n, page in enumerate(record["_taskheelPages"]):
        SayWord(content, n, Text(page["_questionStatement"]))
