"""A printed book, and the desk on which it lies."""
import json

import media
from catalogue import Cover, Inputs
from drawing import BOTTOM, TOP, Band, Box, Figure, Scattered
from lists import PROJECT, Line
from page_scenes import Room
from stories import NAMES, Story
from voices import Speak, WordTimes
from word_bank import spoken

SCANNED = PROJECT / "school/content/scanned"
BOOK, BOOK_PAGES, BOOK_VOICES = "Interactive3DBooksOCRData_1", "OCRToolData/books_pages", "OCRToolData/books_audios"


def Interactive3DBooksOCRData():
    """A printed book: pictures of its pages, and where each word lies on them."""
    words = json.loads((SCANNED / "words.json").read_text())
    pages = []
    for n, boxes in enumerate(words):
        text = " ".join(box["wrd"] for box in boxes)
        page = {"words": boxes, "audioFileName": "", "audio": "", "page": f"page-{n}.png"}
        if text:
            page["audio"] = f"page-{n}.mp3"
            spoken[f"{BOOK_VOICES}/{BOOK}_page-{n}.mp3"] = text
            for box, seconds in zip(boxes, WordTimes(text)):
                box["t"] = seconds
        page["activity"] = {"n": "", "id": "", "pos": {"x": 0, "y": 0}, "sz": 1, "isLeft": True}
        if n == len(words) - 2:  # the question before the back cover
            page["activity"] |= {"n": Line("lets_go"), "id": "MCQ_6", "pos": {"x": 110, "y": -400}}
        pages.append(page)
    return [
        {
            "_name": "shy_duck",
            "_version": 1,
            "_ebookMinimumTime": 20,
            "_listeningModeEnabled": 1,
            "_coverPageImage": "page-0.png",
            "_endPageImage": f"page-{len(pages) - 1}.png",
            "_bookPagesPath": f"https://school.com/{BOOK_PAGES}",
            "_bookAudiosPath": f"https://school.com/{BOOK_VOICES}",
            "pages": pages,
        }
    ]


Cover(*Inputs("Interactive3DBooksOCRData", Interactive3DBooksOCRData()), Story(NAMES.index("shy_duck"))[0].title, "duck")

printed = sorted(SCANNED.glob("page-*.png"))
for page in printed:
    media.Bytes(f"{BOOK_PAGES}/{BOOK}_{page.name}", page.read_bytes())
media.Pdf("worksheets/shy_duck.pdf", printed)  # to try the book tool with


def WordByWord(name, text):
    """Speaks with pauses between the words, so that the school can find them."""
    times = [round(0.4 + seconds + 0.35 * n, 2) for n, seconds in enumerate(WordTimes(text)[:-1])]
    media.File(name, f"narration 4 {text} {times}", lambda path: Speak(text, path, times))


for n, boxes in enumerate(json.loads((SCANNED / "words.json").read_text())):
    if boxes:
        WordByWord(f"worksheets/shy_duck/page-{n}.mp3", " ".join(box["wrd"] for box in boxes))

planks = Band(TOP, BOTTOM, ("#E3B07A", "#D49A60")), [Band(y, y - 6, "#B57C4B") for y in range(-512, 768, 256)]
grain = [Box(x, y, 320, 5, "#B57C4B50", 3) for x, y in Scattered(70, TOP, BOTTOM)]
things = [("pencil", -1380, -330), ("cookie", -1420, 120), ("crayon", 1360, -420), ("red-apple", 1430, 20)]
clutter = [Figure(name, x, y, 300, turn=y / 20) for name, x, y in things]
Room("Prefabs/Templates/scanned_book/made/desk", planks, grain, clutter)
