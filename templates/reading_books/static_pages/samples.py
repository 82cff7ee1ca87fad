"""Pages to look at and to hear, and the orchard in which their board stands."""
from catalogue import ACTIVITIES, Inputs, Shelve
from designed_pages import AddPage, IconOnPage, PictureOnPage, Run, TableOnPage, TextOnPage
from drawing import BOTTOM, TOP, Band, Box, Cloud, Disc, Figure, Group, Hills, Scattered, Standing
from lists import Line
from stories import NAMES, Story, StoryVoice
from page_scenes import Room
from word_bank import BY_NAME, Key

RED = "#D9443AFF"


def Paragraphs(story):
    sentences = [row.text for row in Story(story)]
    paragraphs = [" ".join(sentences[n : n + 2]) for n in range(0, len(sentences), 2)]
    return {"_audio": StoryVoice(story), "_paragraphs": [Key(text) for text in paragraphs]}


def StoryPages(story):
    """The first word of each page is underlined; the last page offers a question."""
    rows, pages = Story(story), []
    for n, row in enumerate(rows, 1):
        isLast = row is rows[-1]
        firstWord = Run(row.text, 0, hexColor=RED, underline=1)
        elements = [
            PictureOnPage(0, f"Books/{NAMES[story]}/{n}", row.text, 0.03, 0.05, 0.5, 0.95),
            TextOnPage(1, row.text, 0.52, 0.25 if isLast else 0.05, 0.97, 0.97, size=100, runs=[firstWord]),
        ]
        if isLast:
            elements.append(IconOnPage(2, Line("lets_go"), f"MCQ_{4 + story}", 0.55, 0.04, 0.95, 0.23))
        pages.append(AddPage(f"PAGE{story}{n - 1}", elements))
    return {"_staticPages": pages}


def WordTable(key, names):
    """Pictures above their words, whose first letter is red."""
    words = [BY_NAME[name] for name in names.split()]
    elements, width = [TableOnPage(0, 2, len(words), 0.05, 0.08, 0.95, 0.92)], 0.9 / len(words)
    for n, word in enumerate(words):
        left, right = 0.95 - (n + 1) * width, 0.95 - n * width
        firstLetter = Run(word.word, 0, 0, hexColor=RED)
        elements.append(PictureOnPage(2 * n + 1, word.picture, word.word, left, 0.53, right, 0.89))
        elements.append(TextOnPage(2 * n + 2, word.word, left, 0.08, right, 0.5, size=150, runs=[firstLetter]))
    return AddPage(key, elements)


tables = [WordTable("PAGEBA", "duck cow house"), WordTable("PAGEFA", "elephant butterfly mouse")]
paragraphs = Inputs("StaticTemplate", [Paragraphs(story) for story in (2, 3, 5)])
designed = Inputs("StaticToolTemplate", [StoryPages(4), {"_staticPages": tables}, StoryPages(6)])
Shelve(ACTIVITIES, paragraphs[1:] + designed)


def AppleTree(x):
    crown = [Disc(dx, y, size, "#5DB56B") for dx, y, size in ((-170, 130, 420), (170, 130, 420), (0, 330, 500))]
    apples = [Figure("red-apple", dx, y, 90) for dx, y in ((-210, 120), (-40, 390), (60, 150), (220, 90), (130, 330))]
    tree = Group(Box(0, -250, 90, 620, "#96623A", 30), crown, apples, scale=0.68)
    return Standing(x, -100, (530, 800), tree)  # beside the board on a phone


sky = Band(TOP, BOTTOM, ("#8FD3F4", "#E3F6FD")), Cloud(-1530, 660, 0.8), Cloud(1530, 400, 0.7)
lawn = Hills([-180, -120, -220, -140, -190], "#A5DB8C"), Band(-440, BOTTOM, ("#7CC576", "#62B266"))
flowers = [Figure("blossom", x, y, 70) for x, y in Scattered(36, -560, -720) if abs(x) > 760]
posts = [Box(x, -400, 70, 560, "#96623A", 20) for x in (-820, 820)]
orchard = sky, lawn, AppleTree(-1420), AppleTree(1420), posts, flowers
Room("Prefabs/Templates/static_pages/made/orchard", orchard)
