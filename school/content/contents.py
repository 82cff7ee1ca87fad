"""What the app reads about its contents: metadata, instructions, feedback, assessments, versions."""
import re

import books
import letters_words
import questions
import readings
import themes
from lists import ASSETS, Line, Read
from word_bank import Picture, records, spoken

TYPES = """Qirelora Video Ebook Common_Game_Template Practise_Letter Practise_Word Daily Common_Practise Qirelora_Practise
Worksheet Ebook_Video Ebook_Interactive Video_Interactive DabIt MasFem Dash - PronounSelection LetterSelection DabitStartWith
DashShortSound PhonicBook MemoryPun MemoryOpposite ShapeEndLetter AdjectiveDab ComposeWords AnalyzeWords PBookWords
PBookQuestions Emphasis DropInBox Assessment Lesson MCQ CWG Sorting CWDRAG MatchingOptions Reading TaskheelTemplate ScanPhoto
WritingSentence ListeningTemplate TracingTemplate WordsGames PictureOrdering InteractiveVideoTemplate StaticTemplate
SpeakingTemplate EnE InteractiveEbooks StaticToolTemplate GRBook MiniGames - Interactive3DBooksOCRData""".split()
NUMBER = {name: i + 1 for i, name in enumerate(TYPES)}
TEMPLATES = [name for name in TYPES[13:] if name not in ("-", "EnE", "GRBook", "MiniGames")]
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
BASELINE, FORMATIVE, STANDALONE_ASSESSMENT = 0, 1, 3
ASSESSMENTS = {  # what is asked, in order
    "Assessment_1": (BASELINE, ["MCQ_1", "MatchingOptions_1", "Sorting_1"]),
    "Assessment_2": (FORMATIVE, ["MCQ_2", "PictureOrdering_1", "MCQ_3"]),
    "Assessment_3": (STANDALONE_ASSESSMENT, ["MCQ_3", "Sorting_2", "MatchingOptions_3"]),
}
LESSONS = [
    (Line("lesson_1"), "duck"),
    (Line("lesson_2"), "red-apple"),
    (Line("lesson_3"), "pencil"),
    (Line("lesson_4"), "people-hugging"),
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
FILMS = {
    "Video_1": (Line("film_farm"), "cow horse duck hen sheep"),
    "Video_2": (Line("in_the_sky"), "sun moon star cloud plane"),
    "Video_3": (Line("what_we_eat"), "bread cheese egg carrot apple"),
    "Video_4": (Line("at_home"), "house door chair bed lamp"),
}
FILMS |= {"FILM_1": FILMS["Video_1"], "FILM_2": FILMS["Video_2"]}

dictionary = {row.key: row.arabic for row in Read("dictionary")}
thumbs = {}  # content id -> picture
bundleVersions = {}  # bundle -> its hash; known before the metadata is written


def Inputs():
    """All template inputs: type -> content id -> record."""
    made = letters_words.All() | questions.All() | books.All()
    made["Lesson"] = [{} for _ in LESSONS]
    inputs = {
        name: {
            f"{name}_{i + 1}": {"_id": f"{name}_{i + 1}", "_learningType": 0, **record}
            for i, record in enumerate(made.get(name, []))
        }
        for name in TEMPLATES
    }
    inputs["Assessment"] = {name: Assessment(name, kind, asked) for name, (kind, asked) in ASSESSMENTS.items()}
    return inputs


def Assessment(name, kind, asked):
    ask = [
        {
            "_questionStatmentId": f"{name}_{n}",
            "_questionId": f"{name[-1]}{n + 1:03}",
            "_status": 0,
            "_assessmentQuestionType": NUMBER[content.rsplit("_", 1)[0]],
        }
        for n, content in enumerate(asked)
    ]
    return {
        "_id": name,
        "_learningType": 0,
        "_grade": "1",
        "_difficultyLevel": 1,
        "_assessmentType": kind,
        "_assesmentQuestions": ask,
    }


def Metadata(inputs):
    contents = [
        Content(name, kind, dictionary[f"KEY_TYPE_{kind.upper()}"] + Numbered(name), FirstPicture(record))
        for kind in TEMPLATES
        if kind not in ("Lesson",)
        for name, record in inputs[kind].items()
    ]
    contents += [Content(f"Lesson_{i + 1}", "Lesson", *lesson) for i, lesson in enumerate(LESSONS)]
    contents += [Content(f"GRBook_{i + 1}", "GRBook", *book) for i, book in enumerate(GUIDED_READING)]
    contents += [
        Content(f"Worksheet_{i + 1}", "Worksheet", name, picture, url=f"worksheets/{i + 1:02}.pdf")
        for i, (name, _, picture) in enumerate(WORKSHEETS)
    ]
    contents += [
        Content(name, "Video", title, PictureOf(words.split()[0]), stream=f"videos/{words.split()[0]}.mp4")
        for name, (title, words) in FILMS.items()
    ]
    contents += [Content(game.id, "MiniGames", game.name, game.picture, url=GameBundle(game)) for game in Read("games")]
    contents += [
        Content(one["id"], one["type"], one["name"], one["picture"], url=f"bundles/Android/{one['id']}")
        for one in Activities()
    ]
    for content in contents:
        content["_androidHash"] = bundleVersions.get(content["_url"].removeprefix("{bucket}"), "")
    return contents


def GameBundle(game):
    return f"bundles/Android/{game.id}"


def Bundles():
    """Bundle -> the packed object that it plays: that of HappyStack is HappyStack.json in its folder of assets/Games/."""
    bundles = {}
    for game in Read("games"):
        for file in ASSETS.glob(f"Games/*/{game.game}.json"):
            bundles[GameBundle(game)] = str(file.relative_to(ASSETS).with_suffix(""))
    bundles |= {f"bundles/Android/{one['id']}": one["plays"] for one in Activities()}
    return bundles | {"templates/bundles/1/Android/wordsgamesbundle": "Prefabs/Templates/WordsGames/Worlds"}


def Activities():
    """Activities that come in bundles say so in a Content.txt beside their packed objects, a paragraph for each:

    id       Practise_Letter_1
    type     Practise_Letter
    name     (in Arabic)
    picture  duck
    plays    ./LetterBa
    """
    found = []
    for file in sorted(ASSETS.glob("**/Content.txt")):
        for paragraph in file.read_text().strip().split("\n\n"):
            one = dict(line.split(maxsplit=1) for line in paragraph.splitlines())
            one["plays"] = one["plays"].replace("./", f"{file.parent.relative_to(ASSETS)}/")
            found.append(one)
    return found


def Numbered(name):
    number = name.rsplit("_", 1)[1]
    return "" if number == "1" else f" {number}"


def PictureOf(word):
    return letters_words.BY_NAME[word].picture


def Content(name, kind, title, picture, url="", stream=""):
    thumbs[name] = picture
    return {
        "_id": name,
        "_contentType": NUMBER[kind],
        "_contentCategory": LANGUAGE,
        "_educationalConcept": "",
        "_contentName": title,
        "_url": url and "{bucket}" + url,
        "_thumbUrl": "{bucket}" + f"thumbs/{name}.png",
        "_streamUrl": stream and "{bucket}" + stream,
        "_createdAt": None,
        "_androidHash": "",
        "_iosHash": "",
        "_adaptiveVideoUrl": "",
    }


def FirstPicture(record):
    """Of the first word in it that has one."""
    for key in re.findall(r"(?:LTRS|PB)\d+", str(record)):
        image = records.get(key, {}).get("_imageUrl", "")
        if image and "/letters/" not in image:
            return image.removeprefix("ImagesLibrary/").removesuffix(".png")
    return "pencil"


# ---- what is said ----


def Voice(folder, name, text):
    file = f"Qirelora-VO/{folder}/{name}.mp3"
    spoken[file] = " ".join(text.replace("{0}", "").replace(" .", ".").split())
    return file


def PageCount(record):
    """Pages are the one list of records that an input has."""
    lists = [value for value in record.values() if isinstance(value, list) and value and isinstance(value[0], dict)]
    return len(lists[0]) if len(lists) == 1 else 1


def Instructions(inputs):
    """Of an activity under its id, of a further page under "id_i_page", the question itself under "id_page"."""
    said = {(row.template, row.use): [] for row in Read("instructions")}
    for row in Read("instructions"):
        said[row.template, row.use].append(row.arabic)

    def Instruction(kind, use, n, text):
        return {
            "en_text": "",
            "ar_text": text,
            "fileName": Voice("Instructions", f"{kind}_{use}{n}", text),
            "readingId": "",
        }

    made = {}
    for kind, ofType in inputs.items():
        for name, record in ofType.items():
            made[name] = Instruction(kind, "start", "", said[kind, "start"][0])
            for page in range(1, PageCount(record)):
                n = (page - 1) % len(said[kind, "next"])
                made[f"{name}_i_{page}"] = Instruction(kind, "next", n + 1, said[kind, "next"][n])
    for name, lines in letters_words.pageTexts.items():
        text = " ".join(map(Line, lines.split()))
        made[name] |= {"ar_text": text, "fileName": Voice("Instructions", lines.replace(" ", "_"), text)}
    for name, text in questions.questionTexts.items():
        made[name] = {"en_text": "", "ar_text": text, "fileName": Voice("Questions", name, text), "readingId": ""}
    for name, reading in readings.OF_ACTIVITY.items():
        for page in (name, *(f"{name}_i_{page}" for page in range(1, PageCount(inputs[name.rsplit("_", 1)[0]][name])))):
            made[page]["readingId"] = reading
    return made | readings.readings


def Feedbacks(inputs):
    """Praise after the last page. Some activities count their pages from 0, others from 1."""
    praise = [row.arabic for row in Read("feedback") if row.use == "praise"]
    made = {}
    for ofType in inputs.values():
        for name, record in ofType.items():
            n = len(made) % len(praise)
            last = PageCount(record) - 1
            for page in (last, last + 1):
                made[f"{name}_{page}"] = {
                    "_text": praise[n],
                    "_audioName": Voice("Feedbacks", f"praise{n + 1:02}", praise[n]),
                    "_imageName": Picture("owl"),
                    "feedbackObjType": 0,
                    "IsFormatted": False,
                }
    return made


def AssessmentQuestions(inputs):
    made = {}
    for name, (_, asked) in ASSESSMENTS.items():
        for n, content in enumerate(asked):
            kind = content.rsplit("_", 1)[0]
            text = next(row.arabic for row in Read("instructions") if (row.template, row.use) == (kind, "start"))
            made[f"{name}_{n}"] = {
                "_statement": text,
                "_audioUrl": Voice("Instructions", f"{kind}_start", text),
                "_contentMetadataId": content,
                "_paragraphId": "",
                "_listeningAudio": "",
            }
    return made


def Versions():
    return {
        "_standaloneJsonVersionMap": {name: 1 for name in STANDALONE},
        "_templatesJsonVersionMap": {name: 1 for name in TEMPLATES},
        "_bundlesVersion": {"default": "1"},
    }


def Files():
    """Everything below templates/JSONs/ of the school's storage; the app brings the same files along."""
    inputs = Inputs()
    files = dict(inputs)
    files |= {
        "Instructions": Instructions(inputs),
        "Feedbacks": Feedbacks(inputs),
        "AssessmentQuestion": AssessmentQuestions(inputs),
        "TemplatesThemes": themes.THEMES,
        "ContentMetadata": Metadata(inputs),
        "TemplatesConfigV2": Versions(),
        "PinCollection": {},
        "Avatar": [f"{{bucket}}avatars/{i + 1}.png" for i in range(6)],
        "ProductionToolsData": books.Typed("Dictionary`2[[String],[ToolsBaseData, App]]", books.toolPages),
        "Audibles": records,
        "PBAudibles": books.phonicTexts,
    }
    return files
