"""The words of the three phonic books, questions about them, and the nook in which they are looked at."""
from catalogue import BOOKS, Cover, Inputs, Shelve, phonicTexts
from drawing import BOTTOM, HIGH, TOP, Across, Band, Box, Bunting, Figure
from lists import STORIES, Line
from page_scenes import Room
from stories import NAMES
from word_bank import Key, records

LISTS = {NAMES[0]: "hat", NAMES[1]: "sock", NAMES[4]: "rose"}
PICTURES = {"hat": "elephant", "sock": "socks", "rose": "rose"}


def Keys(texts):
    keys = [Key(text) for text in texts]
    phonicTexts.update({key: records[key] for key in keys})
    return keys


def WordLists(book):
    lists = {"_shortSoundKeys": "short", "_longSoundKeys": "long", "_wordsKeys": "words"}
    return {member: Keys(Line(f"book_{book}_{name}").split()) for member, name in lists.items()}


def Questions(story, book):
    ownQuestion = next(row.text for row in STORIES if row.story == story and row.page == "question")
    return {"_questionsKeys": Keys([Line("book_who"), Line(f"book_{book}_question"), ownQuestion, Line("book_liked")])}


# Only in the library, as neither can be completed.
for story, book in LISTS.items():
    words, questions = Inputs("PBookWords", [WordLists(book)]), Inputs("PBookQuestions", [Questions(story, book)])
    Cover(*words, Line("book_words"), PICTURES[book])
    Cover(*questions, Line("book_questions"), PICTURES[book])
    Shelve(BOOKS, words + questions, "6 - 7")

wall = Band(TOP, BOTTOM, "#D9CEFA"), [Box(x, 0, 90, HIGH, "#E4DCFC") for x in Across(220)]
floor = Band(-500, BOTTOM, "#E7B98A"), Band(-480, -510, "White")
things = Figure("books", -1330, -420, 380), Figure("potted-plant", 1340, -350, 480), Figure("teddy-bear", 860, -600, 240)
flags = Bunting(520, ("Coral", "Sun", "Leaf", "Sky"))
Room("Prefabs/Templates/book_words/made/nook", wall, flags, floor, things)
