"""What the activities rely on. Everything that is wrong is told at once, with its place."""
import json
import re
from collections import Counter

import catalogue
import media
import spelling
import themes
import year
from course import ORDER, Signs
from lists import ALEF, ALEF_HAMZA, ALEF_HAMZA_BELOW, ALEF_MADDA, ASSETS, LAM, LETTERS, MARKS, PROJECT, SOUNDS, WORDS
from lists import DAMMA, FATHA, KASRA, QUESTION, TATWEEL, Bare, Read, Text
from word_bank import LONG_WORDS, records, spoken

faults = []


def Expect(holds, where, what):
    if not holds:
        faults.append(f"{where}: {what}")


def All(files):
    Dictionary()
    Spelling()
    Beginnings()
    Pictures()
    Keys(files)
    LongWords()
    Contents(files)
    Themes(files)
    FirstVisit(files)
    Year(files)
    for kind, one in catalogue.checks.items():
        for name, record in files[kind].items():
            one(name, record)
    if faults:
        raise SystemExit("\n".join(faults))


def Dictionary():
    for key, count in Counter(row.key for row in Read("dictionary")).items():
        Expect(count == 1, key, "is in the dictionary twice")


def IsSample(account):
    """A copy under another name is some school's own child, and its texts are that school's business."""
    return f'"_sample": "{account.stem}"'.encode() in account.read_bytes()


def Written():
    """What is only read, and what the school sends, by its place."""
    texts = {row.line: row.arabic for row in Read("lines")}
    texts |= {game.game: f"{game.name} {game.goal}" for game in Read("games")}
    school = PROJECT / "school"
    samples = [file for file in school.glob("accounts/*.json") if IsSample(file)]
    for file in [*school.glob("*.json"), *samples, *school.glob("lessons/*.json")]:
        found = re.findall(r'"_(?:title|text|subTitle|gradeName|term)": "(.+)"', Text(file))
        texts |= {f"{file.name}, {text}": text for text in found}
    for file in ASSETS.glob("Games/*/arabic.txt"):
        found = re.findall(rf'(?:text="|= )([^"\n]*[{LETTERS}][^"\n]*)', file.read_text())
        texts |= {f"{file.parent.name}, {text}": text for text in found}
    return texts


def Spelling():
    """Pieces of words are free; whatever is said in full follows the rules."""
    said = spoken | media.saidInApp | Written()
    for row in Read("dictionary"):
        if not row.where.startswith("grown-ups"):
            said[row.key] = row.arabic
        else:
            Expect(spelling.IsForGrownUps(row.arabic), row.key, "grown-ups read without marks")
    pieces = {
        record["_audioUrl"] for key, record in records.items() if int(key[4:]) < 400 or 2000 < int(key[4:]) < 5000
    }
    for where, text in said.items():
        for mistake in spelling.Mistakes(text) if where not in pieces else ():
            Expect(False, where, mistake)
    for word in WORDS:
        Expect(word.plain == Bare(word.word), word.key, "plain form")
        Expect(spelling.SyllablesFit(word.word, word.syllables.split("|")), word.key, f"syllables {word.syllables}")


def Beginnings():
    first = {word.key: word.first for word in WORDS}
    for word in WORDS:
        Expect(word.plain[0] in Signs(word.first), word.key, f"doesn't begin with {word.first}")
    for sound in SOUNDS:
        for key in sound.start.split():
            Expect(first[key] == sound.letter, sound.letter, f"{key} doesn't begin with it")


def Pictures():
    """A child must know which word a picture means."""
    for picture, count in Counter(word.picture for word in WORDS if word.picture).items():
        Expect(count == 1, picture, "shows more than one word")
    for record in records.values():
        name = record["_imageUrl"].removeprefix("ImagesLibrary/")
        Expect(
            not name or name.startswith("letters/") or (ASSETS / "pictures" / name).exists(),
            record["_letters"],
            f"no picture {name}",
        )


def Keys(files):
    """Every key that is used anywhere is in the word bank."""
    for file, value in files.items():
        for key in set(re.findall(r"LTRS\d{4,}", str(value))):
            Expect(key in records, file, f"there is no {key}")


def LongWords():
    for number in LONG_WORDS:
        word = records[f"LTRS{number:04}"]["_letters"]
        Expect(len(Bare(word)) >= 4, f"LTRS{number:04}", f"{word} is no long word")


def Contents(files):
    ids = [content["_id"] for content in files["ContentMetadata"]]
    Expect(len(ids) == len(set(ids)), "ContentMetadata", "an id is given twice")
    for name, content in catalogue.contents.items():
        packed = catalogue.bundles.get(content["url"])
        Expect(not packed or (ASSETS / f"{packed}.json").exists(), name, f"there is no {packed}")
    for _, _, name in catalogue.shelved:
        Expect(name in ids, "library", f"there is no {name}")
    for kind, inputs in files.items():
        for name, record in inputs.items() if isinstance(inputs, dict) and "_1" in " ".join(inputs) else ():
            if isinstance(record, dict) and "_learningType" in record:
                Expect(name in ids and record["_id"] == name, kind, f"{name} is not among the contents")


def Themes(files):
    for name, theme in files["TemplatesThemes"].items():
        Expect(name in files[name.rsplit("_", 1)[0]], "TemplatesThemes", f"there is no {name}")
        for picture in theme["_imagesMapping"].values():
            Expect(picture in themes.PICTURES, name, f"there is no {picture}")
        for colour in theme["_colorsMapping"].values():
            Expect(re.fullmatch("#[0-9A-F]{6}([0-9A-F]{2})?", colour), name, f"{colour} is no colour")


def FirstVisit(files):
    """Whoever tries the app begins with this child: all its lessons can be played to the end."""
    school = PROJECT / "school"
    child = json.loads((school / "accounts/MARYAM000001.json").read_text())["_students"][0]
    names = {number: name for name, number in catalogue.NUMBER.items()}
    kinds = {content["_id"]: names[content["_contentType"]] for content in files["ContentMetadata"]}
    bundles = [name.rsplit("/", 1)[1] for name in catalogue.bundles]
    for name in [name for section in child["_lessons"] for name in section["_contents"]]:
        lesson = json.loads((school / f"lessons/{name}.json").read_text())
        for one in lesson["_contents"]:
            template = ASSETS / f"Prefabs/Templates/{kinds.get(one)}.json"
            Expect(kinds.get(one) == "Video" or template.exists(), name, f"nothing plays {one} yet")
        for game in lesson.get("_games", []):
            Expect(game in bundles, name, f"there is no game {game} yet")


ASKED = {  # what a child must choose, drag or write in a page of each kind
    "AnalyzeWords": lambda page: [*sum((part["_charactersKeys"] for part in page["_syllables"]), []), *page["_extraOptionKeys"]],
    "CWDRAG": lambda page: [page["_firstSyllable"], *page["_otherSyllable"]],
    "CWG": lambda page: [cell["_gridValue"] for cell in page["_gridCells"] if cell["_gridValueType"] == catalogue.TEXT],
    "ComposeWords": lambda page: page["_composeOptions"],
    "Dash": lambda page: page["_wrong"],
    "DashShortSound": lambda page: page["_wrong"],
    "Emphasis": lambda page: page["_options"],
    "LetterSelection": lambda page: [page["_letter"]],
    "MCQ": lambda page: [page["_correctOption"], *page["_wrongOptions"]] if page["_mcqType"] in WRITTEN else [],
    "ShapeEndLetter": lambda page: [page["_correctOptionKey"], *page["_wrongOptionsKeys"]],
    "Sorting": lambda page: page["_sortingOptions"],
    "TaskheelTemplate": lambda page: page["_options"],
    "WritingSentence": lambda page: sum((word["_lettersKey"] for word in page["_wordsData"]), []),
}
WRITTEN = (0, 5)  # questions whose answers are words alone


def Played(files, content):
    """An assessment asks with other contents."""
    if not content.startswith("Assessment_"):
        return [content]
    questions = [question["_questionStatmentId"] for question in files["Assessment"][content]["_assesmentQuestions"]]
    return [files["AssessmentQuestion"][question]["_contentMetadataId"] for question in questions]


def AskedIn(files, content):
    kind = content.rsplit("_", 1)[0]
    if kind not in ASKED:
        return []
    [pages] = [value for value in files[kind][content].values() if isinstance(value, list)]
    keys = [key for page in pages for key in ASKED[kind](page)]
    return [records[key]["_letters"] if key in records else key for key in keys]


def Year(files):
    """No lesson of the year asks for a letter or mark that wasn't taught before it, or in it."""
    known = {TATWEEL, FATHA, DAMMA, KASRA}
    nothingBefore = f"Dash_{ORDER[0]}"  # the first letter can only stand among others
    for lesson, teaches, contents in year.taught:
        known |= teaches
        asked = [(content, text) for one in contents for content in Played(files, one) for text in AskedIn(files, content)]
        for content, text in asked:
            unknown = " ".join(sorted(set(text) - known - set(" .!" + QUESTION)))
            Expect(not unknown or content == nothingBefore, lesson, f"{content} asks for {text}, and {unknown} wasn't taught")
        unused = " ".join(sorted(teaches - set("".join(text for _, text in asked))))
        Expect(not unused, lesson, f"teaches {unused}, and never asks for it")


def LetterCount(key):
    return len(re.findall(f"[^{MARKS}]", records[key]["_letters"]))


def NoLigature(where, key):
    """Lam and alef are drawn as one sign, so letters can't be counted there."""
    Expect(
        not re.search(f"{LAM}[{ALEF}{ALEF_HAMZA}{ALEF_HAMZA_BELOW}{ALEF_MADDA}]", Bare(records[key]["_letters"])),
        where,
        f"{records[key]['_letters']} holds a lam-alef",
    )


def Range(where, key, pair):
    Expect(0 <= pair["_val0"] <= pair["_val1"] < LetterCount(key), where, "the missing letters are outside the word")


def Different(where, answers):
    Expect(len(set(answers)) == len(answers), where, "an answer is there twice")


def HasPictures(name, record):
    for key in re.findall(r"LTRS\d{4,}", str(record)):
        Expect(records[key]["_imageUrl"], name, f"{records[key]['_letters']} has no picture")
