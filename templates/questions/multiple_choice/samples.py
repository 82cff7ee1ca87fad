"""Questions with one right answer."""
from catalogue import Inputs, questionTexts
from lists import STORIES, Line
from word_bank import Key, Words

SHOW_WORDS, SHOW_PICTURES, GUESS_PICTURE, WORDS_BELOW, FILL_BLANK = range(5)
WITH_AUDIO = {SHOW_WORDS: 5, GUESS_PICTURE: 6, SHOW_PICTURES: 7, FILL_BLANK: 8, WORDS_BELOW: 9}


def MCQ():
    """Which picture, which word, which word is missing? The first of each question is right."""

    def Ask(kind, names, question=""):
        keys = Words(names)
        return question, {"_mcqType": kind, "_correctOption": keys[0], "_wrongOptions": keys[1:], "_imageAudio": ""}

    items = [
        [
            Ask(GUESS_PICTURE, "rabbit lion fish"),
            Ask(GUESS_PICTURE, "apple banana bread"),
            Ask(SHOW_PICTURES, "sun moon star", Line("where_is_sun")),
        ],
        [
            Ask(FILL_BLANK, "milk chair door", Line("blank_in_cup")),
            Ask(FILL_BLANK, "moon book bed", Line("blank_in_sky")),
            Ask(WITH_AUDIO[FILL_BLANK], "whale pencil lamp", Line("blank_in_sea")),
        ],
        [
            Ask(WORDS_BELOW, "fish cat camel", Line("who_swims")),
            Ask(WORDS_BELOW, "plane ship train", Line("what_flies")),
            Ask(WITH_AUDIO[SHOW_PICTURES], "duck cow dog", Line("where_is_duck")),
        ],
    ]
    return [Asked(f"MCQ_{i + 1}", pages) for i, pages in enumerate(items)] + StoryQuestions()


def Asked(name, pages):
    questionTexts.update({f"{name}_{n}": question for n, (question, _) in enumerate(pages) if question})
    return {"_mcqType": pages[0][1]["_mcqType"], "_inputs": [page for _, page in pages]}


def StoryQuestions():
    """MCQ_4 and following: what happened in the story?"""
    rows = [row for row in STORIES if row.page == "question"]
    return [
        Asked(
            f"MCQ_{i + 4}",
            [
                (
                    row.text,
                    {
                        "_mcqType": WORDS_BELOW,
                        "_correctOption": Key(row.answer),
                        "_wrongOptions": [Key(row.wrong1), Key(row.wrong2)],
                        "_imageAudio": "",
                    },
                )
            ],
        )
        for i, row in enumerate(rows)
    ]


Inputs("MCQ", MCQ())
