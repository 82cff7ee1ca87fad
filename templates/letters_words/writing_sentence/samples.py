"""Short sentences to write."""
from catalogue import Inputs
from check import Expect, LetterCount
from lists import Signs, Tokens
from word_bank import Key, Letters, ShortSentences


def WritingSentence():
    """Letter by letter, as many keys as the written word has letters."""

    def Page(sentence):
        words = Tokens(sentence)
        return {
            "_wordsData": [{"_wordKey": Key(word), "_lettersKey": Letters(word)} for word in words],
            "_extraLettersKeys": [Key(sign) for sign in Signs("shin qaf")],
            "_sentenceAudio": f"Qirelora-VO/WORDS-MP3/{Key(sentence)}.mp3",
        }

    short = ShortSentences(6, words=3)
    return [{"_inputItems": [Page(sentence) for sentence in short[i::3]]} for i in range(3)]


def Check(name, record):
    for page in record["_inputItems"]:
        for word in page["_wordsData"]:
            Expect(len(word["_lettersKey"]) == LetterCount(word["_wordKey"]), name, "one key for each letter")


Inputs("WritingSentence", WritingSentence(), Check)
