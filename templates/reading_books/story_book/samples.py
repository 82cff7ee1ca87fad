"""Stories as narrated books."""
from catalogue import Inputs
from designed_pages import CENTRE, TOOLS, ListOf, Typed, Vector, toolPages
from lists import Line
from stories import NAMES, Story
from voices import WordTimes
from word_bank import Key


def InteractiveEbooks():
    """The first book marks every word while it is read, the others colour the line."""

    def Marks(text):
        return [
            Typed(f"{TOOLS}.IEbookTimeLine", {"_position": Vector(0, 0), "_timeInSeconds": seconds})
            for seconds in [0] + WordTimes(text)
        ]

    def Narrated(row, byWord):
        look = {
            "_position": Vector(0, -330),
            "_sizeDelta": Vector(-120, 240),
            "_anchorMin": Vector(0, 0.5),
            "_anchorMax": Vector(1, 0.5),
            "_pivotPoint": Vector(0.5, 0.5),
            "_rotation": Vector(0, 0),
            "_scale": Typed("SimpleVector3", {"x": 1, "y": 1, "z": 1}),
            "_text": row.text,
            "_color": "#23305C",
            "_highlightColor": "#FF6F61",
            "_alignment": CENTRE,
            "_fontStyles": "b",
            "_fontSize": 54,
        }
        return Typed(
            f"{TOOLS}.IEbookLineData",
            {
                "_lineAttributes": Typed(f"{TOOLS}.LineAttributes", look),
                "_audioFile": Key(row.text),
                "_timeLine": ListOf(f"{TOOLS}.IEbookTimeLine", Marks(row.text) if byWord else []),
            },
        )

    def Page(name, n, row, byWord):
        icon = {
            "_position": 4 if n == 2 else 0,
            "_text": Line("lets_go") if n == 2 else "",
            "_contentID": "MCQ_1" if n == 2 else "",
        }
        return Typed(
            f"{TOOLS}.IEbookPaper",
            {
                "_image": f"Books/{name}/{n + 1}.png",
                "_lineData": ListOf(f"{TOOLS}.IEbookLineData", [Narrated(row, byWord)]),
                "_contentDetails": Typed(f"{TOOLS}.ContentDetails", icon),
            },
        )

    def Book(number):
        name, key = NAMES[number], f"BOOK{number + 1}"
        pages = [Page(name, n, row, number == 2) for n, row in enumerate(Story(number))]
        toolPages[key] = Typed(
            f"{TOOLS}.InteractiveEbooksEditorData",
            {
                "id": key,
                "toolType": 1,
                "_screenWidth": 1024,
                "_screenHeight": 1024,
                "_ebookPages": ListOf(f"{TOOLS}.IEbookPaper", pages),
            },
        )
        return {
            "_ebookPages": key,
            "_ebookMinimumTime": 20,
            "_coverPageImage": f"Books/{name}/cover.png",
            "_endPageImage": f"Books/{name}/cover.png",
            "_viewType": 0,
            "_listeningModeEnabled": 1,
            "_IsOCRTemplate": False,
        }

    return [Book(number) for number in (2, 3, 7)]


Inputs("InteractiveEbooks", InteractiveEbooks())
