"""What the app reads about its contents: metadata, instructions, feedback, versions; and the library."""
import json
import re

import catalogue
import designed_pages
import media
import readings
import themes
from catalogue import NUMBER, TEMPLATES, Voice
from lists import ASSETS, PROJECT, QUESTION, Line, Read
from word_bank import Picture, records

STANDALONE = [
    "Audibles",
    "PBAudibles",
    "Instructions",
    "AssessmentQuestion",
    "Feedbacks",
    "TemplatesThemes",
    "ProductionToolsData",
]

LANGUAGE = 3
LESSONS = [
    (Line("lesson_1"), "duck"),
    (Line("lesson_2"), "red-apple"),
    (Line("lesson_3"), "pencil"),
    (Line("lesson_4"), "girl-and-boy"),
    (Line("lesson_5"), "puzzle-piece"),
    (Line("lesson_6"), "rainbow"),
    (Line("lesson_7"), "elephant"),
    (Line("lesson_8"), "writing-hand"),
    (Line("on_the_farm"), "cow"),
    (Line("what_we_eat"), "cheese-wedge"),
    (Line("at_home"), "house"),
    (Line("in_the_sky"), "sun"),
    (Line("lesson_5"), "puzzle-piece"),
    (Line("marks_of_letters"), "pencil"),
    (Line("in_its_place"), "package"),
]
GUIDED_READING = [(Line("book_1"), "billed-cap"), (Line("book_2"), "duck"), (Line("book_3"), "socks")]
WORKSHEETS = [
    (Line("worksheet_ba"), "ba", "duck"),
    (Line("worksheet_mim"), "mim", "banana"),
    (Line("worksheet_sin"), "sin", "fish"),
]

# Games with other levels for each difficulty, and the component that has this setting.
HARDER = {
    "PipesFloodPuzzle": "UIController",
    "WaveShooter": "UIController",
    "SpeederRun": "UIController",
    "BoxStacker": "UIController",
    "TreasureMiner": "treasure_miner.HandleTreasureMinerBehavior",
}

dictionary = {row.key: row.arabic for row in Read("dictionary")}


def EnterOwn():
    """Enters the contents that belong to no single activity."""
    for name, lesson in zip(catalogue.Inputs("Lesson", [{} for _ in LESSONS]), LESSONS):
        catalogue.Cover(name, *lesson)
    for i, book in enumerate(GUIDED_READING):
        catalogue.Content(f"GRBook_{i + 1}", "GRBook", *book)
    for i, (title, _, _) in enumerate(WORKSHEETS):
        catalogue.Content(f"Worksheet_{i + 1}", "Worksheet", title, "memo", url=f"worksheets/{i + 1:02}.pdf")
    for game in Read("games"):
        EnterGame(game)


def EnterGame(game):
    """Enters a game. The bundle of HappyStack plays HappyStack.json in its folder of assets/Games/, once there is
    one."""
    bundle = f"bundles/Android/{game.id}"
    for file in ASSETS.glob(f"Games/*/{game.game}.json"):
        catalogue.bundles[bundle] = str(file.relative_to(ASSETS).with_suffix(""))
        if game.game in HARDER:
            EnterHarder(game, catalogue.bundles[bundle])
    catalogue.Content(game.id, "MiniGames", game.name, game.picture, url=bundle)


def EnterHarder(game, packed):
    """Enters the game again with harder levels, as contents of their own, so that a child's progress is kept apart."""
    for difficulty in ("Medium", "Hard"):
        harder = f"{packed.rpartition('/')[0]}/made/{difficulty}"
        change = {HARDER[game.game]: {"difficultyLevel": difficulty}}
        media.Json(media.Packed(f"{harder}.json"), {"use": packed} | change)
        catalogue.Activity(f"{game.id}_{difficulty}", "MiniGames", game.name, game.picture, harder)


def Metadata(inputs):
    versions = {bundle: media.Bundle(bundle, packed) for bundle, packed in catalogue.bundles.items()}
    contents = [
        Content(name, kind, *CoverOf(name, kind, record)) for kind in TEMPLATES for name, record in inputs[kind].items()
    ]
    contents += [Content(name, **content) for name, content in catalogue.contents.items()]
    for content in contents:
        content["_androidHash"] = versions.get(content["_url"].removeprefix("{bucket}"), "")
    return contents


def CoverOf(name, kind, record):
    if name in catalogue.covers:
        return catalogue.covers[name]
    title, word, number = dictionary[f"KEY_TYPE_{kind.upper()}"], FirstWithPicture(record), name.rpartition("_")[2]
    picture = word["_imageUrl"].removeprefix("ImagesLibrary/").removesuffix(".png") if word else WITHOUT_A_WORD.get(kind, "pencil")
    if number == "1":
        return title, picture
    if word and " " not in word["_letters"] and kind != "MCQ":  # the first word of an MCQ may be the answer
        return f"{title}{'' if title.endswith(QUESTION) else ':'} {word['_letters']}", picture
    return title + f" {number}" * number.isdigit(), picture


def Content(name, kind, title, picture, url="", stream="", adaptive=""):
    media.Copy(picture, f"thumbs/{name}.png")
    return {
        "_id": name,
        "_contentType": NUMBER[kind],
        "_contentCategory": LANGUAGE,
        "_educationalConcept": "",
        "_contentName": title,
        "_url": url and "{bucket}" + url,
        "_thumbUrl": "{bucket}" + f"thumbs/{name}.png",
        "_streamUrl": stream if "://" in stream else stream and "{bucket}" + stream,
        "_createdAt": None,
        "_androidHash": "",
        "_iosHash": "",
        "_adaptiveVideoUrl": adaptive,
    }


WITHOUT_A_WORD = {  # what shows on the card of an exercise that has no word with a picture
    "Assessment": "trophy",
    "CWDRAG": "puzzle-piece",
    "ComposeWords": "puzzle-piece",
    "Interactive3DBooksOCRData": "open-book",
    "MCQ": "thinking-face",
    "PronounSelection": "busts-in-silhouette",
    "ScanPhoto": "camera",
    "SpeakingTemplate": "studio-microphone",
    "StaticTemplate": "open-book",
    "StaticToolTemplate": "framed-picture",
}


def FirstWithPicture(record):
    """The first word in the record that has a picture."""
    words = (records.get(key, {}) for key in re.findall(r"(?:LTRS|PB)\d+", str(record)))
    return next((word for word in words if word.get("_imageUrl") and "/letters/" not in word["_imageUrl"]), None)


def ShelfOf(name, kind):
    """Of several shelves of one kind: the one that takes such contents, else the first."""
    family = name.rsplit("_", 1)[0]
    return next((shelf for shelf in kind if family in shelf.get("_takes", [])), kind[0])


def Library():
    """The shelves of school/free_play.json with all that has been put on them."""
    shelves = json.loads((PROJECT / "school/free_play.json").read_text())
    for number, title, name in catalogue.shelved:
        sections = ShelfOf(name, [shelf for shelf in shelves if shelf["_id"] == number])["_sections"]
        if not any(section["_title"] == title for section in sections):
            sections.append({"_title": title, "_subTitle": "", "_contents": []})
        names = next(section["_contents"] for section in sections if section["_title"] == title)
        if name not in names:
            names.append(name)
    return shelves


# ---- what is said ----


def PageCount(record):
    """How many pages an exercise has. The only list of records in its input is that of its pages; boxes and memory
    cards are all on one page."""
    if "_triggerTime" in record:
        return 2  # a film, and what is said when it waits
    if "_droptemplateOptions" in record or "_pairs" in record:
        return 1
    lists = [value for value in record.values() if isinstance(value, list) and value and isinstance(value[0], dict)]
    return len(lists[0]) if len(lists) == 1 else 1


def Instructions(inputs):
    """An activity's text is under its id, that of a further page under "id_i_page", the question under "id_page"."""
    made = {}
    for kind, ofType in inputs.items():
        for name, record in ofType.items():
            for page in range(max(PageCount(record), 1)):
                text, voice = catalogue.Usual(kind, page)
                file = Voice("Instructions", voice, text)
                made[f"{name}_i_{page}" if page else name] = {"en_text": "", "ar_text": text, "fileName": file, "readingId": ""}
    for name, lines in catalogue.pageTexts.items():
        text = " ".join(map(Line, lines.split()))
        made[name] |= {"ar_text": text, "fileName": Voice("Instructions", lines.replace(" ", "_"), text)}
    for name, (text, said) in catalogue.instructions.items():
        made[name] |= {"ar_text": text, "fileName": Voice("Instructions", name, said)}
    for name, (text, said) in catalogue.questionTexts.items():
        made[name] = {"en_text": "", "ar_text": text, "fileName": Voice("Questions", name, said), "readingId": ""}
    for name, reading in readings.OF_ACTIVITY.items():
        for page in (name, *(f"{name}_i_{page}" for page in range(1, PageCount(inputs[name.rsplit("_", 1)[0]][name])))):
            made[page]["readingId"] = reading
    return made | readings.readings


def Feedbacks(inputs):
    """Praise after the last page, for what was done or in general. Some kinds count pages from 0, others from 1."""
    praise = [row.arabic for row in Read("feedback")]
    own = {row.template: row.arabic for row in Read("instructions") if row.use == "praise"}
    made = {}
    for kind, ofType in inputs.items():
        for number, (name, record) in enumerate(ofType.items()):
            n = len(made) % len(praise)
            isOwn = kind in own and number % 2 == 0
            feedback = Feedback(f"{kind}_praise", own[kind]) if isOwn else Feedback(f"praise{n + 1:02}", praise[n])
            last = PageCount(record) - 1
            made |= {f"{name}_{page}": feedback for page in (last, last + 1)}
    return made | {page: Feedback(page, text) for page, text in catalogue.feedbackTexts.items()}


def Feedback(voice, text):
    return {
        "_text": text,
        "_audioName": Voice("Feedbacks", voice, text),
        "_imageName": Picture("owl"),
        "feedbackObjType": 0,
        "IsFormatted": False,
    }


def Versions():
    return {
        "_standaloneJsonVersionMap": {name: 1 for name in STANDALONE},
        "_templatesJsonVersionMap": {name: 1 for name in TEMPLATES},
        "_bundlesVersion": {"default": "1"},
    }


def Files():
    """Everything below templates/JSONs/ of the school's storage; the app brings the same files along."""
    inputs = catalogue.inputs
    files = inputs | catalogue.files
    files |= {
        "Instructions": Instructions(inputs),
        "Feedbacks": Feedbacks(inputs),
        "TemplatesThemes": themes.THEMES,
        "ContentMetadata": Metadata(inputs),
        "TemplatesConfigV2": Versions(),
        "PinCollection": {},
        "Avatar": [f"{{bucket}}avatars/{i + 1}.png" for i in range(6)],
        "ProductionToolsData": designed_pages.Typed(
            "Dictionary`2[[String],[ToolsBaseData, App]]", designed_pages.toolPages
        ),
        "Audibles": records,
        "PBAudibles": catalogue.phonicTexts,
    }
    return files
