"""Books that are sung along, and the blanket on which they lie."""
import re

import media
from catalogue import Cover, Inputs, phonicTexts
from drawing import BOTTOM, HIGH, TOP, WIDE, Across, Band, Box, Draw
from stories import NAMES, Story
from word_bank import Key, records

BOTTOM_CENTRE = 8
LOWEST, LINE = 24, 150


def Lines(text):
    """Two lines if the sentence pauses near its middle, otherwise one."""
    pauses = [pause.end() for pause in re.finditer("[.:!\u060c] ", text) if 0.25 < pause.end() / len(text) < 0.75]
    return [text[: pauses[0]].strip(), text[pauses[0] :]] if pauses else [text]


def Text(line, linesBelow):
    key = Key(line)
    phonicTexts[key] = records[key]
    place = {"_anchorType": BOTTOM_CENTRE, "_xPosition": 0, "_yPosition": LOWEST + LINE * linesBelow}
    return {"_richTextKey": key, "_customKeyFrames": [], "_textPosition": place}


def Page(story, number, row):
    lines = Lines(row.text)
    texts = [Text(line, len(lines) - n) for n, line in enumerate(lines, 1)]
    return {"_imageFileName": f"ImagesLibrary/Books/{NAMES[story]}/{number}.png", "_phonicBookTexts": texts}


STORIES = (0, 1, 4)
books = [{"_phonicBookPages": [Page(story, n, row) for n, row in enumerate(Story(story), 1)]} for story in STORIES]
books[0]["_phonicBookPages"][0]["_phonicBookTexts"][0]["_customKeyFrames"] = [
    {"_time": time, "_value": share} for time, share in ((0, 0), (0.6, 0.24), (1.2, 0.5), (1.9, 0.74), (2.6, 1))
]
for name, story in zip(Inputs("PhonicBook", books), STORIES):
    Cover(name, Story(story)[0].title, Story(story)[0].pictures.split()[0])

checks = [Box(x, 0, 128, HIGH, "Coral", opacity=0.3) for x in Across(256)]
checks += [Box(0, y, WIDE, 128, "Coral", opacity=0.3) for y in range(-768, 769, 256)]
Draw(media.Packed("Prefabs/Templates/phonic_book/made/blanket.png"), WIDE, HIGH, Band(TOP, BOTTOM, "Cream"), checks, pixels=0.25)
