"""The words of a book, and questions about it."""
from catalogue import Inputs
from lists import STORIES
from word_bank import Key, Words


def PBookWords():
    items = [
        ("camel lion moon", "elephant door owl", "rabbit apple house"),
        ("rain mountain honey", "rooster crown whale", "school book pencil"),
        ("tree boy pencil", "fire berries door", "sun star cloud"),
    ]
    return [
        {"_shortSoundKeys": Words(short), "_longSoundKeys": Words(long), "_wordsKeys": Words(words)}
        for short, long, words in items
    ]


def PBookQuestions():
    questions = [row.text for row in STORIES if row.page == "question"]
    return [{"_questionsKeys": [Key(text) for text in questions[i::3]]} for i in range(3)]


Inputs("PBookWords", PBookWords())
Inputs("PBookQuestions", PBookQuestions())
