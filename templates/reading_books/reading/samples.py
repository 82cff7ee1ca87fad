"""Stories to read aloud."""
from catalogue import Inputs
from stories import Story
from word_bank import Key


def Reading():
    return [{"_readingInputs": [{"_sentences": [Key(row.text) for row in Story(number)[:4]]}]} for number in (0, 1, 4)]


Inputs("Reading", Reading())
