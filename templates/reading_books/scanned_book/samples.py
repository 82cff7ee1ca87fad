"""A printed book."""
import json

import media
from catalogue import Inputs
from lists import PROJECT, Line
from stories import PAGES
from voices import WordTimes
from word_bank import spoken

SCANNED = PROJECT / "school/content/scanned"
BOOK, BOOK_PAGES, BOOK_VOICES = "Interactive3DBooksOCRData_1", "OCRToolData/books_pages", "OCRToolData/books_audios"


def Interactive3DBooksOCRData():
    """A printed book: pictures of its pages, and where each word lies on them."""
    words = json.loads((SCANNED / "words.json").read_text())
    pages = []
    for n, (row, boxes) in enumerate(zip(PAGES["shy_duck"], words, strict=True)):
        for box, seconds in zip(boxes, WordTimes(row.text)):
            box["t"] = seconds
        icon = {"n": Line("lets_go"), "id": "MCQ_6", "pos": {"x": 250, "y": 380}, "sz": 1, "isLeft": True}
        none = {"n": "", "id": "", "pos": {"x": 0, "y": 0}, "sz": 1, "isLeft": True}
        spoken[f"{BOOK_VOICES}/{BOOK}_page-{n}.mp3"] = row.text
        pages.append(
            {
                "activity": icon if n == len(words) - 1 else none,
                "words": boxes,
                "audioFileName": "",
                "audio": f"page-{n}.mp3",
                "page": f"page-{n}.png",
            }
        )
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


Inputs("Interactive3DBooksOCRData", Interactive3DBooksOCRData())

printed = sorted(SCANNED.glob("page-*.png"))
for page in printed:
    media.Bytes(f"{BOOK_PAGES}/{BOOK}_{page.name}", page.read_bytes())
media.Pdf("worksheets/shy_duck.pdf", printed)  # to try the book tool with
