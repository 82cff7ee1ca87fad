"""The little stories: their pages, their pictures and their voice."""
from itertools import groupby

import media
from lists import STORIES
from scenery import HEIGHT, WIDTH
from story_pictures import PICTURES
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
    """Four to three in shape, with nothing but floor in the lowest fifth."""
    for name, pages in PAGES.items():
        Draw, cover = PICTURES[name]
        scenes = Draw()
        assert len(scenes) == len(pages), f"{name} has {len(pages)} pages, but {len(scenes)} pictures"
        for file, scene in [("cover", scenes[cover - 1]), *enumerate(scenes, 1)]:
            media.Svg(f"ImagesLibrary/Books/{name}/{file}.png", WIDTH, HEIGHT, scene)
