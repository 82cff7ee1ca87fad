"""The eight stories as narrated books, each ending with its question."""
import re

import media
from catalogue import Content, Cover, Inputs, Shelve
from designed_pages import CENTRE, TOOLS, ListOf, Typed, Vector, toolPages
from lists import STORIES, Line
from scenery import HEIGHT, WIDTH, Box, Dot, Thing
from stories import NAMES, Story
from story_pictures import PICTURES
from voices import Speak, WordTenths
from word_bank import Key

PAGE = 1440  # the height of a page that is as wide as a story's picture
CUT = 850  # a text stands below this
CREAM = "#FFF8E9"
ONE_PAGE, TWO_PAGE = 0, 1
TOP_LEFT = 1
NOTICED_AFTER = 0.035  # seconds by which the reader notices a marker late
BOOKS_SHELF = "7"

# story, view, is each word marked, its card's picture, the colour of its paper, its section of the library
BOOKS = [
    ("shy_duck", ONE_PAGE, True, "duck", "#BFE8FA", "4 - 5"),
    ("sleepy_rooster", ONE_PAGE, True, "rooster", "#FFE2A8", "6 - 7"),
    ("banana_in_the_sky", ONE_PAGE, True, "monkey", "#CFC6F7", "6 - 7"),
    ("elephant_hat", TWO_PAGE, True, "elephant", "#FFD98A", "4 - 5"),
    ("lost_sock", ONE_PAGE, True, "socks", "#FFD0D6", "4 - 5"),
    ("cloud_and_rose", ONE_PAGE, False, "rose", "#C9EFD6", "8 - 9"),
    ("grandpas_robot", ONE_PAGE, True, "robot", "#C8E4F5", "8 - 9"),
    ("eid_gift", TWO_PAGE, False, "wrapped-gift", "#BFE6D0", "8 - 9"),
]
# Numbers of the guided readings that are built around a book; the first three are in contents.py.
GUIDED = {"sleepy_rooster": 4, "cloud_and_rose": 5, "grandpas_robot": 6, "eid_gift": 7, "banana_in_the_sky": 8}


def Spotted(colour):
    spots = (Dot(x + y % 320 // 2, y + 40, 16, "#FFFFFF70") for y in range(0, PAGE, 160) for x in range(40, WIDTH, 160))
    return Box(0, 0, WIDTH, PAGE, colour) + "".join(spots)


def AboveText(scene):
    edge = f"M0 {CUT} q{WIDTH / 4} -36 {WIDTH / 2} -8 t{WIDTH / 2} -10 V{PAGE} H0Z"
    return scene + f'<path d="{edge}" fill="{CREAM}"/>'


def Framed(scene, colour):
    clip = f'<clipPath id="frame">{Box(0, 0, WIDTH, HEIGHT, "white", 50)}</clipPath><g clip-path="url(#frame)">{scene}</g>'
    frame = Box(-20, -20, WIDTH + 40, HEIGHT + 40, "white", 68)
    return Spotted(colour) + f'<g transform="translate(51 278) scale(0.92)">{frame}{clip}</g>'


def Asking(colour, y):
    """The owl, and room for the icon on its left."""
    return Spotted(colour) + Dot(830, y, 330, "#FFFFFFB0") + Thing("owl", 830, y + 240, 480)


def Narration(text):
    """The narration's file and its markers. The reader cuts times down to tenths and notices them a little late, so
    each word is spoken when its marker is noticed."""
    name, markers = f"Narration_{Key(text)}", WordTenths(text)
    times = [round(marker + NOTICED_AFTER, 3) for marker in markers]
    file = f"Qirelora-VO/WORDS-MP3/{name}.mp3"
    media.File(file, f"narration 4 {text} {times}", lambda path: Speak(text, path, times))
    return name, [0] + markers


def Narrated(text, y, view, byWord):
    look = {
        "_position": Vector(0, y),
        "_sizeDelta": Vector(-80, 0),
        "_anchorMin": Vector(0, 0),
        "_anchorMax": Vector(1, 0),
        "_pivotPoint": Vector(0.5, 0.5),
        "_rotation": Vector(0, 0),
        "_scale": Typed("SimpleVector3", {"x": 1, "y": 1, "z": 1}),
        "_text": text,
        "_color": "#23305C",
        "_highlightColor": "#E8503F",
        "_alignment": CENTRE,
        "_fontStyles": "",
        "_fontSize": 160 if view == TWO_PAGE else 116,
    }
    voice, times = Narration(text) if byWord else (Key(text), [])
    marks = [Typed(f"{TOOLS}.IEbookTimeLine", {"_position": Vector(0, 0), "_timeInSeconds": at}) for at in times]
    return Typed(
        f"{TOOLS}.IEbookLineData",
        {
            "_lineAttributes": Typed(f"{TOOLS}.LineAttributes", look),
            "_audioFile": voice,
            "_timeLine": ListOf(f"{TOOLS}.IEbookTimeLine", marks),
        },
    )


def Page(file, drawing, text, view, byWord, activity=""):
    """A page of text alone has a paragraph for each sentence."""
    media.Svg(f"ImagesLibrary/{file}", WIDTH, PAGE, drawing)
    lines = re.split(r"(?<=\.) ", text) if view == TWO_PAGE else [text]
    # The reader stacks paragraphs by itself; the editor shows them where the record says.
    heights = [PAGE * (1 - (n + 0.5) / len(lines)) for n in range(len(lines))] if len(lines) > 1 else [(PAGE - CUT) / 2 + 10]
    icon = {"_position": TOP_LEFT if activity else 0, "_text": activity and Line("lets_go"), "_contentID": activity}
    return Typed(
        f"{TOOLS}.IEbookPaper",
        {
            "_image": file,
            "_lineData": ListOf(f"{TOOLS}.IEbookLineData", [Narrated(*line, view, byWord) for line in zip(lines, heights)]),
            "_contentDetails": Typed(f"{TOOLS}.ContentDetails", icon),
        },
    )


def Pages(name, view, byWord, colour):
    """Adds a title page in front if the question would otherwise stand alone."""
    number = NAMES.index(name)
    rows, (Draw, _) = Story(number), PICTURES[name]
    scenes = Draw()
    told = [(scene, row.text) for scene, row in zip(scenes, rows)]
    if view == ONE_PAGE and len(told) % 2 == 0:
        card = next(book[3] for book in BOOKS if book[0] == name)
        told.insert(0, (Spotted(colour) + Dot(640, 430, 330, "#FFFFFFB0") + Thing(card, 640, 660, 460), rows[0].title))
    drawn = [(Framed(scene, colour) if view == TWO_PAGE else AboveText(scene), text, "") for scene, text in told]
    question = next(row.text for row in STORIES if row.story == name and row.page == "question")
    owl = Asking(colour, 720) if view == TWO_PAGE else AboveText(Asking(colour, 430))
    drawn.append((owl, question, f"MCQ_{4 + number}"))
    return [
        Page(f"Books/{name}/page_{n}.png", drawing, text, view, byWord, activity)
        for n, (drawing, text, activity) in enumerate(drawn, 1)
    ]


def Book(name, view, byWord, picture, colour, section):
    number = NAMES.index(name)
    key, title = f"BOOK{number + 1}", Story(number)[0].title
    pages = ListOf(f"{TOOLS}.IEbookPaper", Pages(name, view, byWord, colour))
    toolPages[key] = Typed(
        f"{TOOLS}.InteractiveEbooksEditorData",
        {"id": key, "toolType": 1, "_screenWidth": WIDTH, "_screenHeight": PAGE, "_ebookPages": pages},
    )
    record = {
        "_ebookPages": key,
        "_ebookMinimumTime": 20,
        "_coverPageImage": f"Books/{name}/cover.png",
        "_endPageImage": f"Books/{name}/{len(Story(number))}.png",
        "_viewType": view,
        "_listeningModeEnabled": 1,
        "_IsOCRTemplate": False,
    }
    [content] = Inputs("InteractiveEbooks", [record])
    Cover(content, title, picture)
    Shelve(BOOKS_SHELF, [content], section)
    if name in GUIDED:
        Content(f"GRBook_{GUIDED[name]}", "GRBook", title, picture)


for book in BOOKS:
    Book(*book)
