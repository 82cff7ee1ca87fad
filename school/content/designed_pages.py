"""Books and pages as their editors write them."""
import re
from itertools import accumulate

from word_bank import Key

RIGHT, CENTRE, LEFT = 0, 1, 2
TOOLS = "ProductionTools.MetaData"
RANGE = f"{TOOLS}.TextElementData+TextRange"

toolPages = {}  # id -> record


def Typed(kind, members):
    """A record that names its kind, as the records of the editors do."""
    return {"$type": f"{kind}, App", **members}


def ListOf(kind, values):
    return {"$type": f"List`1[[{kind}, App]], App", "$values": values}


def Vector(x, y):
    return Typed("SimpleVector3", {"x": x, "y": y, "z": 0})


def OnPage(kind, number, left, bottom, right, top, look):
    """One element of a page. Its corners are parts of the page, from the lower left."""
    corners = {
        name: Typed("SerializableVector2", {"x": x, "y": y})
        for name, x, y in (("position", 0, 0), ("minAncors", left, bottom), ("maxAnchors", right, top))
    }
    element = {"TextElementData": 0, "ImageElementData": 1, "TableElementData": 2, "PopupElementData": 3}[kind]
    return Typed(f"{TOOLS}.{kind}", {"elementType": element, "siblingIndex": number} | corners | look)


def Units(word):
    """How many signs the app draws: a letter with its marks is one, and so is lam with alef."""
    return len(re.sub("\u0644[\u0622\u0623\u0625\u0627]", "_", re.sub("[\u064B-\u0652\u0670]", "", word)))


def Run(text, word=None, letter=None, **look):
    """The look of a whole text, one of its words or one letter of that. Within a word the app counts from the left."""
    spaces = [end - 1 for end in accumulate(Units(each) + 1 for each in text.split(" "))]
    start = spaces[word or 0] - 1
    end = spaces[-1] if word is None else start + 1 - Units(text.split(" ")[word])
    if letter is not None:
        start = end = start - letter
    unset = {"hexColor": None, "fontSize": -1, "fontStyle": -1, "underline": -1, "strickthrough": -1}
    return Typed(RANGE, {"startIndex": start, "endIndex": end} | unset | look)


def TextOnPage(number, text, *corners, size=92, runs=()):
    look = {
        "text": text,
        "audioName": f"{Key(text)}.mp3",
        "horizontalTextAlignment": CENTRE,
        "verticalTextAlignment": CENTRE,
        "txtRanges": ListOf(RANGE, [Run(text, hexColor="#23305CFF", fontSize=size), *runs]),
    }
    return OnPage("TextElementData", number, *corners, look)


def PictureOnPage(number, picture, text, *corners):
    """A picture that says the text when it is tapped."""
    look = {
        "hexColor": "#FFFFFF",
        "imageName": f"{picture}.png",
        "audioName": f"{Key(text)}.mp3",
        "playAnimation": True,
        "preserveAspect": True,
    }
    return OnPage("ImageElementData", number, *corners, look)


def TableOnPage(number, rows, columns, *corners):
    look = {"hexColor": "#C98F5CFF", "rows": rows, "columns": columns, "bordersThickness": 0.5}
    return OnPage("TableElementData", number, *corners, look)


def IconOnPage(number, text, content, *corners):
    look = {"text": text, "contentId": content, "preserveAspect": True, "horizontalAlignment": LEFT}
    return OnPage("PopupElementData", number, *corners, look)


def AddPage(key, elements, toolType=0, inches=3):
    """Adds a designed page. Three inches of its length fill one screen."""
    toolPages[key] = Typed(
        f"{TOOLS}.StaticPageData",
        {
            "id": key,
            "toolType": toolType,
            "pageLengthInInches": inches,
            "pageElements": ListOf(f"{TOOLS}.BaseElementData", elements),
        },
    )
    return key
