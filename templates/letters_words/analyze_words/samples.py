"""Words to take apart into syllables and letters."""
from catalogue import ACTIVITIES, Inputs, Instruct, Shelve
from lists import Line, Sign
from word_bank import BY_NAME, HARD_WORDS, Key, Letters, Text, Word


def Page(name, *extra):
    syllables = [
        {"_syllableKey": Key(syllable), "_charactersKeys": Letters(syllable)}
        for syllable in BY_NAME[name].syllables.split("|")
    ]
    return {"_wordKey": Word(name), "_syllables": syllables, "_extraOptionKeys": [Key(Sign(one)) for one in extra]}


def AnalyzeWords():
    items = [
        [("rabbit", "mim-a"), ("notebook", "sin-a"), ("dog", "ya-a")],
        [("fox", "ra-a"), ("frog", "nun-a"), ("banana", "lam-a")],
        [("cow", "kaf-a"), ("school", "ba-a"), ("tree", "ta-a")],
        [(name, "sin-a") for name in HARD_WORDS],
    ]
    return [{"_inputs": [Page(name, extra) for name, extra in pages]} for pages in items]


def Enter(items):
    """Long words leave no room for their picture, so the owl says which word it is."""
    names = Inputs("AnalyzeWords", items)
    for name, item in zip(names, items):
        for n, page in enumerate(item["_inputs"]):
            Instruct(name, n, f"{Line('build_word')} {Text(page['_wordKey'])}")
    return names


Shelve(ACTIVITIES, Enter(AnalyzeWords())[1:])
