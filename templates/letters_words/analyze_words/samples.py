"""Words to take apart into syllables and letters."""
from catalogue import ACTIVITIES, Inputs, Shelve
from lists import Sign
from word_bank import BY_NAME, HARD_WORDS, Key, Letters, Word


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
        [(name, "sin-a") for name in HARD_WORDS],
    ]
    return [{"_inputs": [Page(name, extra) for name, extra in pages]} for pages in items]


Shelve(ACTIVITIES, Inputs("AnalyzeWords", AnalyzeWords())[1:])
