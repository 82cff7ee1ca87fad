"""Stories to read aloud, and the reading corner in which they lie."""
import random

import media
from catalogue import Inputs, Instruct, feedbackTexts
from drawing import BOTTOM, HIGH, LEFT, RIGHT, TOP, WIDE, Across, Band, Box, Draw, Figure, Oval
from lists import Line
from stories import Story
from word_bank import Key


def Pages(story, *lengths):
    sentences = iter(Key(row.text) for row in Story(story))
    return {"_readingInputs": [{"_sentences": [next(sentences) for _ in range(length)]} for length in lengths]}


Inputs("Reading", [Pages(0, 5), Pages(1, 3, 3), Pages(4, 4)])
feedbackTexts["Reading_2_0"] = Line("reading_fine_story")  # also said to a child who sends a recording of this page
Instruct("Reading_2", 1, Line("reading_second_page"))


def Shelf(y, seed, between=0):
    """Books, which the page and the screen's edge may cut. Closer than `between` to the middle, other things stand
    among them."""
    chance, x, things = random.Random(seed), LEFT, []
    while x < RIGHT:
        if chance.random() < 0.2 and abs(x + 90) < between:
            things.append(Figure(chance.choice(["potted-plant", "teddy-bear", "cactus", "sailboat"]), x + 90, y + 62, 130))
            x += 180
            continue
        width, height = chance.randint(36, 60), chance.randint(95, 135)
        colour = chance.choice(["#F2A08F", "#8CC7E8", "#F5D27A", "#9AD6B0", "#B7A5EC"])
        things += Box(x + width / 2, y + height / 2, width - 4, height, colour, 8), Box(x + width / 2, y + height - 28, width - 18, 9, "#FFFFFFB0", 4)
        x += width
    return things, Band(y, y - 24, "#C98F5C")


wall = Band(TOP, -400, ("#FFE9C7", "#FBD5A5")), [Box(x, 184, 64, 1168, "#FFFFFF28") for x in Across(192)]
floor = Band(-400, BOTTOM, ("#D9A272", "#C88B58")), Band(-384, -412, "#B57C4B")
rug = Oval(0, -640, 2700, 440, "#5FB0A8"), Oval(0, -640, 2560, 370, "#7CC6BE", stroke="#FFFFFF80", stroke_width=8)
Draw(media.Packed("Prefabs/Templates/reading/made/room.png"), WIDE, HIGH, wall, Shelf(400, 400, 900), Shelf(130, 130), Shelf(-140, -140), floor, rug, pixels=0.6)
