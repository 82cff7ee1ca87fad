"""What the activities rely on. Everything that is wrong is told at once, with its place."""
import json
import re

import contents
import spelling
import themes
from lists import ALEF, ALEF_HAMZA, ALEF_HAMZA_BELOW, ALEF_MADDA, ASSETS, LAM, MARKS, PROJECT, WORDS, Bare, Read
from word_bank import LONG_WORDS, records, spoken

faults = []


def Expect(holds, where, what):
    if not holds:
        faults.append(f"{where}: {what}")


def All(files):
    Spelling()
    Pictures()
    Keys(files)
    LongWords()
    Contents(files)
    Themes(files)
    FirstVisit(files)
    for kind, one in ONE_OF.items():
        for name, record in files[kind].items():
            one(name, record)
    if faults:
        raise SystemExit("\n".join(faults))


def Spelling():
    """Pieces of words are free; whatever is said in full follows the rules."""
    for row in Read("dictionary"):
        if not row.where.startswith("grown-ups"):
            spoken.setdefault(row.key, row.arabic)
        else:
            Expect(spelling.IsForGrownUps(row.arabic), row.key, "grown-ups read without marks")
    pieces = {
        record["_audioUrl"] for key, record in records.items() if int(key[4:]) < 400 or 2000 < int(key[4:]) < 5000
    }
    for where, text in spoken.items():
        for mistake in spelling.Mistakes(text) if where not in pieces else ():
            Expect(False, where, mistake)
    for word in WORDS:
        Expect(word.plain == Bare(word.word), word.key, "plain form")
        Expect(spelling.SyllablesFit(word.word, word.syllables.split("|")), word.key, f"syllables {word.syllables}")


def Pictures():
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
    for activity in contents.Activities():
        Expect((ASSETS / f"{activity['plays']}.json").exists(), activity["id"], f"there is no {activity['plays']}")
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
    kinds = {content["_id"]: contents.TYPES[content["_contentType"] - 1] for content in files["ContentMetadata"]}
    bundles = [name.rsplit("/", 1)[1] for name in contents.Bundles()]
    for name in [name for section in child["_lessons"] for name in section["_contents"]]:
        lesson = json.loads((school / f"lessons/{name}.json").read_text())
        for one in lesson["_contents"]:
            template = ASSETS / f"Prefabs/Templates/{kinds.get(one)}.json"
            Expect(kinds.get(one) == "Video" or template.exists(), name, f"nothing plays {one} yet")
        for game in lesson.get("_games", []):
            Expect(game in bundles, name, f"there is no game {game} yet")


def Letters(key):
    return len(re.findall(f"[^{MARKS}]", records[key]["_letters"]))


def NoLigature(where, key):
    """Lam and alef are drawn as one sign, so letters can't be counted there."""
    Expect(
        not re.search(f"{LAM}[{ALEF}{ALEF_HAMZA}{ALEF_HAMZA_BELOW}{ALEF_MADDA}]", Bare(records[key]["_letters"])),
        where,
        f"{records[key]['_letters']} holds a lam-alef",
    )


def Range(where, key, pair):
    NoLigature(where, key)
    Expect(0 <= pair["_val0"] <= pair["_val1"] < Letters(key), where, "the missing letters are outside the word")


def Dash(name, record):
    for page in record["_inputs"]:
        Range(name, page["_questionText"], page["_index"])
        Expect(len(set(page["_wrong"])) >= 3, name, "three wrong parts are needed")


def ShapeEndLetter(name, record):
    for page in record["_inputs"]:
        Range(name, page["_questionText"], page["_index"])
        Expect(page["_correctOptionKey"] not in page["_wrongOptionsKeys"], name, "the right shape is also wrong")


def LetterSelection(name, record):
    for page in record["_inputs"]:
        NoLigature(name, page["_word"])
        Expect(page["_correctIndexes"], name, "the letter is not in the word")


def Dabit(name, record):
    Expect(len(record["_correct"]) + len(record["_incorrect"]) <= 10, name, "more than ten words")
    Expect(not set(record["_correct"]) & set(record["_incorrect"]), name, "a word is right and wrong")


def Taskheel(name, record):
    for page in record["_taskheelPages"]:
        NoLigature(name, page["_questionStatement"])
        count = Letters(page["_questionStatement"])
        Expect(
            len(page["_placeHolderForTaskheel"]) == len(page["_positionForTaskheel"]) == count,
            name,
            "one mark for each letter",
        )
        Expect(
            set(page["_placeHolderForTaskheel"]) - {"0"} <= set(page["_options"]),
            name,
            "a mark that is asked is not offered",
        )


def WritingSentence(name, record):
    for page in record["_inputItems"]:
        for word in page["_wordsData"]:
            Expect(len(word["_lettersKey"]) == Letters(word["_wordKey"]), name, "one key for each letter")


def Matching(name, record):
    for pair in record["_matchingInputs"]:
        Expect(len(pair) == 2, name, "a pair has two different members")


def WordBankPictures(name, record):
    for key in re.findall(r"LTRS\d{4,}", str(record)):
        Expect(records[key]["_imageUrl"], name, f"{records[key]['_letters']} has no picture")


ONE_OF = {
    "Dash": Dash,
    "DashShortSound": Dash,
    "ShapeEndLetter": ShapeEndLetter,
    "LetterSelection": LetterSelection,
    "DabIt": Dabit,
    "DabitStartWith": Dabit,
    "TaskheelTemplate": Taskheel,
    "WritingSentence": WritingSentence,
    "MatchingOptions": Matching,
    "PictureOrdering": WordBankPictures,
    "MasFem": WordBankPictures,
}
