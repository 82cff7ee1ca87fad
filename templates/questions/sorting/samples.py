"""Sentences in disorder."""
from catalogue import ACTIVITIES, Inputs, Shelve
from lists import SENTENCES, Tokens
from word_bank import Key


def Sorting():
    """Words that make a sentence. Nobody says it, so each was chosen by hand: it has a single right order."""
    sentences = {row.key: row.sentence for row in SENTENCES}

    def Page(key):
        return {"_sortingOptions": [Key(word) for word in Tokens(sentences[key])]}

    exercises = "s_01 s_02 s_03", "s_47 s_42 s_34", "s_41 s_40 s_73"
    return [{"_sortingInputItems": list(map(Page, keys.split()))} for keys in exercises]


Shelve(ACTIVITIES, Inputs("Sorting", Sorting())[1:])
Inputs("Sorting", [{"_id": "Sorting_Question", "_sortingInputItems": Sorting()[0]["_sortingInputItems"][:1]}])
