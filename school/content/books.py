"""Inputs of reading, listening and books, most of them from the little stories."""
import json
from itertools import groupby

from letters_words import Words
from lists import PROJECT, STORIES, Line
from voices import WordTimes
from word_bank import Key, Picture, spoken

BOTTOM_CENTRE, TOP_CENTRE = 8, 7
RIGHT, CENTRE = 0, 1
TOOLS = "ProductionTools.MetaData"

SCANNED = PROJECT / "school/content/scanned"
BOOK, BOOK_PAGES, BOOK_VOICES = "Interactive3DBooksOCRData_1", "OCRToolData/books_pages", "OCRToolData/books_audios"

phonicTexts = {}  # the word bank of the books that are sung along
toolPages = {}  # books and pages as their editors write them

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


# ---- reading, listening, speaking ----


def Reading():
    return [{"_readingInputs": [{"_sentences": [Key(row.text) for row in Story(number)[:4]]}]} for number in (0, 1, 4)]


def ListeningTemplate():
    """A story, then the question about it: MCQ_4 asks about the first story."""
    return [
        {"_audioFileName": StoryVoice(number), "_activityIds": [f"MCQ_{number + 4}", f"MCQ_{number + 1}"]}
        for number in range(3)
    ]


def SpeakingTemplate():
    texts = [Line("talk_about_play"), Line("talk_about_home"), Line("talk_about_food")]
    return [{"_paragraph": Key(text), "_audio": Key(text)} for text in texts]


def ScanPhoto():
    texts = [Line("draw_home"), Line("write_ba"), Line("colour_sky")]
    return [{"_paragraph": Key(text)} for text in texts]


def StaticTemplate():
    return [
        {"_audio": StoryVoice(number), "_paragraphs": [Key(row.text) for row in Story(number)]} for number in (2, 3, 5)
    ]


def InteractiveVideoTemplate():
    """Ids of these lists are looked up in capital letters."""
    return [
        {
            "_videoId": video,
            "_iconText": [Line("lets_go"), "0"],
            "_contentIds": ["MCQ_1", "CWG_1"],
            "_positions": [3, 0],
            "_triggerTime": [4.0, 10.0],
        }
        for video in ("FILM_1", "FILM_2", "FILM_1")
    ]


# ---- books that are sung along ----


def PhonicBook():
    def Page(number, n, row):
        key = f"PB{number + 1:02}{n + 1:02}"
        voice = f"Qirelora-VO/WORDS-MP3/{Key(row.text)}.mp3"
        phonicTexts[key] = {
            "_lettersCode": key,
            "_letters": row.text,
            "_imageUrl": Picture(row.pictures.split()[0]),
            "_audioUrl": voice,
            "_phonicsUrl": "",
        }
        return {
            "_imageFileName": f"ImagesLibrary/Books/{NAMES[number]}/{n + 1}.png",
            "_phonicBookTexts": [
                {
                    "_richTextKey": key,
                    "_customKeyFrames": [],
                    "_textPosition": {"_anchorType": BOTTOM_CENTRE, "_xPosition": 0, "_yPosition": 90},
                }
            ],
        }

    return [{"_phonicBookPages": [Page(number, n, row) for n, row in enumerate(Story(number))]} for number in (0, 1, 4)]


def PBookWords():
    items = [
        ("camel lion moon", "elephant door owl", "rabbit apple house"),
        ("rain mountain honey", "rooster crown whale", "school book pencil"),
        ("tree boy pencil", "fire berries door", "sun star cloud"),
    ]
    return [
        {"_shortSoundKeys": Words(short), "_longSoundKeys": Words(long), "_wordsKeys": Words(words)}
        for short, long, words in items
    ]


def PBookQuestions():
    questions = [row.text for row in STORIES if row.page == "question"]
    return [{"_questionsKeys": [Key(text) for text in questions[i::3]]} for i in range(3)]


# ---- books and pages of the editors ----


def Typed(kind, members):
    """Records of the editors name their kind."""
    return {"$type": f"{kind}, App", **members}


def ListOf(kind, values):
    return {"$type": f"List`1[[{kind}, App]], App", "$values": values}


def Vector(x, y):
    return Typed("SimpleVector3", {"x": x, "y": y, "z": 0})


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


def StaticToolTemplate():
    def Page(key, row, icon):
        elements = [
            TextOnPage(0, row.text, 0.08, 0.08, 0.92, 0.4),
            PictureOnPage(1, row, 0.3, 0.45, 0.7, 0.95),
        ]
        if icon:
            look = {"text": Line("lets_go"), "contentId": icon, "preserveAspect": True, "horizontalAlignment": 2}
            elements.append(OnPage("PopupElementData", 3, 0.04, 0.6, 0.2, 0.85, look))
        return AddPage(key, elements)

    return [
        {
            "_staticPages": [
                Page(f"PAGE{number}{n}", row, "MCQ_1" if n == 1 else "") for n, row in enumerate(Story(number)[:4])
            ]
        }
        for number in (4, 5, 6)
    ]


def All():
    makers = [
        Reading,
        ListeningTemplate,
        SpeakingTemplate,
        ScanPhoto,
        StaticTemplate,
        InteractiveVideoTemplate,
        PhonicBook,
        PBookWords,
        PBookQuestions,
        InteractiveEbooks,
        Interactive3DBooksOCRData,
        StaticToolTemplate,
    ]
    return {maker.__name__: maker() for maker in makers}
