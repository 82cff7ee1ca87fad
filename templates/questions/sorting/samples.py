"""Sentences in disorder."""
from catalogue import ACTIVITIES, Inputs, Shelve
from check import HasOtherOrder
from lists import COMMA, SENTENCES, Tokens
from word_bank import Key, ShortSentences


def Sorting():
    """Words that make a sentence. The list has only sentences with a single right order."""

    def Page(sentence):
        return {"_sortingOptions": [Key(word) for word in Tokens(sentence)]}

    def Sentences(level, longest):
        texts = [row.sentence for row in SENTENCES if row.level == level and 3 <= len(row.sentence.split()) <= longest]
        others = ShortSentences(3)  # they are put together in ComposeWords
        texts = [text for text in texts if len(set(text.split())) == len(text.split()) and COMMA not in text and text not in others]
        return [text for text in texts if not HasOtherOrder(Tokens(text))][:3]

    return [
        {"_sortingInputItems": [Page(text) for text in Sentences(level, longest)]}
        for level, longest in (("1", 4), ("2", 5), ("3", 6))
    ]


Shelve(ACTIVITIES, Inputs("Sorting", Sorting())[1:])
Inputs("Sorting", [{"_id": "Sorting_Question", "_sortingInputItems": Sorting()[0]["_sortingInputItems"][:1]}])
