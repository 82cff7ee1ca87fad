"""Books and pages as their editors write them."""
from word_bank import Key

RIGHT, CENTRE = 0, 1
TOOLS = "ProductionTools.MetaData"

toolPages = {}  # id -> record


def Typed(kind, members):
    """Records of the editors name their kind."""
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
    element = {"TextElementData": 0, "ImageElementData": 1, "PopupElementData": 3}[kind]
    return Typed(f"{TOOLS}.{kind}", {"elementType": element, "siblingIndex": number} | corners | look)


def TextOnPage(number, text, *corners):
    letters = {"startIndex": 0, "endIndex": 1000, "hexColor": "#23305CFF"}
    letters |= {"fontSize": 64, "fontStyle": 1, "underline": 0, "strickthrough": 0}
    kind = f"{TOOLS}.TextElementData+TextRange"
    look = {
        "text": text,
        "audioName": f"{Key(text)}.mp3",
        "horizontalTextAlignment": CENTRE,
        "verticalTextAlignment": CENTRE,
        "txtRanges": ListOf(kind, [Typed(kind, letters)]),
    }
    return OnPage("TextElementData", number, *corners, look)


def PictureOnPage(number, row, *corners):
    look = {
        "hexColor": "#FFFFFF",
        "imageName": f"{row.pictures.split()[0]}.png",
        "audioName": f"{Key(row.text)}.mp3",
        "playAnimation": True,
        "preserveAspect": True,
    }
    return OnPage("ImageElementData", number, *corners, look)


def AddPage(key, elements, toolType=0, inches=3):
    """Three inches are one screen."""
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
