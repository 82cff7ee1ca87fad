"""Short sentences to write."""
from pathlib import Path

from catalogue import ACTIVITIES, Inputs, Instruct, Shelve, inputs
from check import Expect, LetterCount
from lists import Line, Signs, Tokens
from spelling import CLOSING, OPENING
from word_bank import Key, Letters, ShortSentences, Text


def WritingSentence():
    """Sentences to write letter by letter. Each word has as many keys as letters."""

    def Page(sentence):
        words = Tokens(sentence)
        return {
            "_wordsData": [{"_wordKey": Key(word), "_lettersKey": Letters(word)} for word in words],
            "_extraLettersKeys": [Key(sign) for sign in Signs("shin qaf")],
            "_sentenceAudio": f"Qirelora-VO/WORDS-MP3/{Key(sentence)}.mp3",
        }

    short = ShortSentences(6, words=3)
    hard = [Line("hard_to_write"), ShortSentences(4, words=5)[3], ShortSentences(1, words=7)[0]]
    contents = [short[i::3] for i in range(3)] + [hard]
    return [{"_inputItems": [Page(sentence) for sentence in sentences]} for sentences in contents]


def Check(name, record):
    for page in record["_inputItems"]:
        for word in page["_wordsData"]:
            Expect(len(word["_lettersKey"]) == LetterCount(word["_wordKey"]), name, "a word needs one key for each letter")


contents = Inputs("WritingSentence", WritingSentence(), Check)
for content in contents:
    for n, page in enumerate(inputs["WritingSentence"][content]["_inputItems"]):
        sentence = Text(Path(page["_sentenceAudio"]).stem)  # with its mark at the end
        Instruct(content, n, f"{Line('we_write_sentence')} {OPENING}{sentence}{CLOSING}")
Shelve(ACTIVITIES, contents[1:])
