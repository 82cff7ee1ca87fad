"""The little stories: their pages, their pictures and their voice."""
from itertools import groupby

import media
from lists import STORIES
from word_bank import spoken

PAGES = {
    name: [row for row in rows if row.page != "question"] for name, rows in groupby(STORIES, lambda row: row.story)
}
NAMES = list(PAGES)


def Story(number):
    return PAGES[NAMES[number]]


def StoryVoice(number):
    """A story read from the first to the last page."""
    file = f"Qirelora-VO/Stories/{NAMES[number]}.mp3"
    spoken[file] = " ".join(row.text for row in Story(number))
    return file


def MakePictures():
    for name, pages in PAGES.items():
        media.BookPage(pages[0].pictures.split(), f"ImagesLibrary/Books/{name}/cover.png", hasText=False)
        for n, page in enumerate(pages):
            media.BookPage(page.pictures.split(), f"ImagesLibrary/Books/{name}/{n + 1}.png")
