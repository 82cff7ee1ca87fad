"""Checks what the activities rely on. Everything that is wrong is told at once, with its place."""
import json
import re
from collections import Counter
from itertools import permutations

import catalogue
import designed_pages
import media
import spelling
import themes
import year
from course import ORDER, Joined, Signs, SoundAlike, steps
from lists import ALEF, ALEF_HAMZA, ALEF_HAMZA_BELOW, ALEF_MADDA, ASSETS, LAM, LETTERS, MARKS, PROJECT, SOUNDS, SUKUN, WORDS, YEH
from lists import DAMMA, DAMMATAN, FATHA, KASRA, QUESTION, TATWEEL, Bare, Line, Read, Sign, Split, Text
from word_bank import LONG_WORDS, records, spoken
from word_bank import Text as Spelled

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
    OneAnswer(files)
    Told(files)
    Year(files)
    Answers(files)
    for kind, one in catalogue.checks.items():
        for name, record in files[kind].items():
            one(name, record)
    if faults:
        raise SystemExit("\n".join(["The contents have mistakes:", *faults]))


def Dictionary():
    for key, count in Counter(row.key for row in Read("dictionary")).items():
        Expect(count == 1, key, "the dictionary.tsv files have this key twice")


def IsSample(account):
    """Whether this account is a sample. A copy of one under another name is some school's own child, and its texts are
    that school's business."""
    return f'"_sample": "{account.stem}"'.encode() in account.read_bytes()


def Written():
    """The texts that are only read, and those that the school sends, by their places."""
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
    """Checks that everything that is said in full follows the rules. Pieces of words may be spelt in any way."""
    said = spoken | media.saidInApp | Written()
    for row in Read("dictionary"):
        if not row.where.startswith("grown-ups"):
            said[row.key] = row.arabic
        else:
            Expect(spelling.IsForGrownUps(row.arabic), row.key, "this text is for grown-ups, so it must have no marks")
    pieces = {
        record["_audioUrl"] for key, record in records.items() if int(key[4:]) < 400 or 2000 < int(key[4:]) < 5000
    }
    for where, text in said.items():
        for mistake in spelling.Mistakes(text) if where not in pieces else ():
            Expect(False, where, mistake)
    for word in WORDS:
        Expect(word.plain == Bare(word.word), word.key, f"the column \"plain\" must be {Bare(word.word)}, the word without marks")
        rule = f"the syllables {word.syllables} must add up to {word.word}, and each must have one vowel"
        Expect(spelling.SyllablesFit(word.word, word.syllables.split("|")), word.key, rule)


def Beginnings():
    first = {word.key: word.first for word in WORDS}
    for word in WORDS:
        Expect(word.plain[0] in Signs(word.first), word.key, f"doesn't begin with {word.first}")
    for sound in SOUNDS:
        for key in sound.start.split():
            Expect(first[key] == sound.letter, sound.letter, f"{key} doesn't begin with this letter")


def Pictures():
    """Checks that each picture exists, and shows only one word, so that children know which."""
    for picture, count in Counter(word.picture for word in WORDS if word.picture).items():
        Expect(count == 1, picture, "two words have this picture, so children can't know which one it means")
    for record in records.values():
        name = record["_imageUrl"].removeprefix("ImagesLibrary/")
        Expect(
            not name or name.startswith("letters/") or (ASSETS / "pictures" / name).exists(),
            record["_letters"],
            f"there is no picture assets/pictures/{name}",
        )


def Keys(files):
    """Checks that every key that is used anywhere is in the word bank."""
    for file, value in files.items():
        for key in set(re.findall(r"LTRS\d{4,}", str(value))):
            Expect(key in records, file, f"the word bank has no {key}")


def LongWords():
    for number in LONG_WORDS:
        word = records[f"LTRS{number:04}"]["_letters"]
        Expect(len(Bare(word)) >= 4, f"LTRS{number:04}", f"{word} must have at least four letters, because LONG_WORDS has its number")


def Contents(files):
    ids = [content["_id"] for content in files["ContentMetadata"]]
    Expect(len(ids) == len(set(ids)), "ContentMetadata", "two contents have the same id")
    for lesson in (PROJECT / "school/lessons").glob("*.json"):
        Expect(json.loads(lesson.read_text())["_contents"], lesson.name, "a lesson without contents can never be finished")
    for name, content in catalogue.contents.items():
        packed = catalogue.bundles.get(content["url"])
        Expect(not packed or (ASSETS / f"{packed}.json").exists(), name, f"there is no file assets/{packed}.json")
    for _, _, name in catalogue.shelved:
        Expect(name in ids, "library", f"there is no content {name}")
    for name in re.findall(r"\b(?:Lesson|Worksheet|GRBook|Assessment)_\w+", (PROJECT / "school/README.md").read_text()):
        Expect(name in ids, "school/README.md", f"there is no content {name}")
    for kind, inputs in files.items():
        for name, record in inputs.items() if isinstance(inputs, dict) and "_1" in " ".join(inputs) else ():
            if isinstance(record, dict) and "_learningType" in record:
                Expect(name in ids and record["_id"] == name, kind, f"{name} isn't in ContentMetadata, or its \"_id\" differs")


def Themes(files):
    for name, theme in files["TemplatesThemes"].items():
        Expect(name in files[name.rsplit("_", 1)[0]], "TemplatesThemes", f"there is no content {name}")
        for picture in theme["_imagesMapping"].values():
            Expect(picture in themes.PICTURES, name, f"themes.py has no picture {picture}")
        for colour in theme["_colorsMapping"].values():
            Expect(re.fullmatch("#[0-9A-F]{6}([0-9A-F]{2})?", colour), name, f"{colour} isn't a colour such as #4CB8F5")


def FirstVisit(files):
    """Checks that all lessons of the first sample child can be played to the end: whoever tries the app begins with
    this child."""
    school = PROJECT / "school"
    child = json.loads((school / "accounts/MARYAM000001.json").read_text())["_students"][0]
    names = {number: name for name, number in catalogue.NUMBER.items()}
    kinds = {content["_id"]: names[content["_contentType"]] for content in files["ContentMetadata"]}
    bundles = [name.rsplit("/", 1)[1] for name in catalogue.bundles]
    for name in [name for section in child["_lessons"] for name in section["_contents"]]:
        lesson = json.loads((school / f"lessons/{name}.json").read_text())
        for one in lesson["_contents"]:
            template = ASSETS / f"Prefabs/Templates/{kinds.get(one)}.json"
            Expect(kinds.get(one) == "Video" or template.exists(), name, f"there is no template that plays {one}")
        for game in lesson.get("_games", []):
            Expect(game in bundles, name, f"there is no game {game}")


# ---- no question has two right answers ----


def Circled(letters, at):
    """The letters that have a circle in Emphasis besides the right one. In long words every second letter has one."""
    first = at % 2
    shown = range(len(letters)) if len(letters) < 3 else range(first, len(letters), 1 if len(letters) == 3 else 2)
    return [letters[i] for i in shown if i != at]


def OneAnswer(files):
    rules = {"Emphasis": OneLetter, "Dash": OneGap, "DashShortSound": OneGap, "ComposeWords": OneWord, "Sorting": OneOrder}
    for kind, Rule in rules.items():
        for name in files[kind]:
            for page in PagesOf(files, name):
                Rule(name, page)
    for name, exercise in files["MCQ"].items():
        for n, page in enumerate(exercise["_inputs"]):
            question, _ = catalogue.questionTexts[f"{name}_{n}"]
            if question.startswith((Line("which_begins_with"), Line("which_begins_with_syllable"))):
                OneBegins(name, page)
            for answer in [page["_correctOption"], *page["_wrongOptions"]] if "{0}" in question else ():
                for mistake in spelling.Mistakes(question.replace("{0}", Spelled(answer))):
                    Expect(False, name, mistake)


def OneLetter(name, page):
    """Checks that no other letter with a circle has the mark that the page asks for. A letter without a mark counts
    like one with sukun."""
    letters, at, mark = Split(Spelled(page["_word"])), int(page["_index"]), Spelled(page["_options"][0])
    alike = [letter for letter in Circled(letters, at) if letter[1:] in (mark, "" if mark == SUKUN else mark)]
    Expect(not alike, name, f"{Spelled(page['_word'])}: {' '.join(alike)} would also be right")


def OneGap(name, page):
    """Checks that no wrong card makes a word, nor a form in which another country says or writes one."""
    elsewhere = {row.written for row in Read("elsewhere")}
    written = (lambda text: text) if name.startswith("DashShortSound_") else Bare
    letters, gap = Split(Spelled(page["_questionText"])), page["_index"]
    for wrong in page["_wrong"]:
        other = written("".join([*letters[: gap["_val0"]], wrong, *letters[gap["_val1"] + 1 :]]))
        Expect(other not in {written(word.word) for word in WORDS} | elsewhere, name, f"the wrong card {wrong} also makes a word: {other}")


def OneWord(name, page):
    pieces, whole = list(map(Spelled, page["_composeOptions"])), Spelled(page["_composeString"])
    others = {"".join(order) for order in permutations(pieces)} & {word.word for word in WORDS} if len(pieces) < 7 else {whole}
    Expect(others <= {whole}, name, f"the pieces can also make {' '.join(others - {whole})}")


def HasOtherOrder(words):
    """Whether the words make a right sentence in another order, too. "In the basket are apples" can also be "apples
    are in the basket". In Arabic, a verb may come before or after its subject, "this" before or after its noun, and
    "how many" apart from it."""
    this, howMany = Sign("ha-a") + Sign("dhal"), Sign("kaf-a") + Sign("mim") + SUKUN
    if words[0] == howMany or any(word.startswith(this) and noun.startswith(ALEF + LAM) for word, noun in zip(words, words[1:])):
        return True
    if len(words) < 3 or not words[1].startswith(ALEF + LAM):
        return False
    beginsWithVerb = words[0].startswith(YEH) and words[0].endswith(DAMMA) and words[1].endswith(DAMMA)
    return beginsWithVerb or words[1].endswith(KASRA) and words[2].endswith(DAMMATAN)


def OneOrder(name, page):
    words = list(map(Spelled, page["_sortingOptions"]))
    Expect(not HasOtherOrder(words), name, f"these words can be put in another right order: {' '.join(words)}")


def OneBegins(name, page):
    words = {word.word: word for word in WORDS}
    right, *wrong = [words[Spelled(key)] for key in (page["_correctOption"], *page["_wrongOptions"])]
    for word in wrong:
        Expect(not SoundAlike(word.first, right.first), name, f"the wrong answer {word.word} begins like the right one, {right.word}")
        Expect(word.theme not in ("people", "body"), name, f"{word.word} can't be a wrong answer: children may call what they see by another name")


ONLY_HEARD = {  # the word to build or to mark. The owl must say it, because a picture doesn't tell its exact vowels
    "ComposeWords": "_composeString",
    "DashShortSound": "_questionText",
    "Emphasis": "_word",
    "TaskheelTemplate": "_questionStatement",
}


def Told(files):
    """Checks that what the owl says helps, and is true."""
    for kind, asked in ONLY_HEARD.items():
        for name in files[kind]:
            for n, page in enumerate(PagesOf(files, name)):
                _, said = catalogue.instructions.get(f"{name}_i_{n}" if n else name, ("", ""))
                Expect(said.endswith(Spelled(page[asked])), name, f"the spoken instruction must end with {Spelled(page[asked])}, because its picture doesn't tell its vowels")
    for name, exercise in files["LetterSelection"].items():
        for n, page in enumerate(exercise["_inputs"]):
            Expect(page["_correctIndexes"], name, f"the letter is not in {Spelled(page['_word'])}")
            saysMore = n and Line("letter_more_than_once") in files["Instructions"][f"{name}_i_{n}"]["ar_text"]
            Expect(not n or saysMore == (len(page["_correctIndexes"]) > 1), name, f"the instruction is wrong about how often the letter is in {Spelled(page['_word'])}")


# ---- the year ----

HEARD = range(5, 10)  # kinds of questions whose answers are said when they are tapped
OF_PICTURES = (1, 7)
ASKED = {  # what a child must read to answer a page, unless it is the whole text
    "CWDRAG": lambda page: [page["_firstSyllable"], *page["_otherSyllable"]],
    "CWG": lambda page: [cell["_gridValue"] for cell in page["_gridCells"] if cell["_gridValueType"] == catalogue.TEXT],
    "MatchingOptions": lambda pair: [key for key, kind in pair.items() if kind == catalogue.TEXT],
    "MCQ": lambda page: [page["_correctOption"], *page["_wrongOptions"]] if page["_mcqType"] not in OF_PICTURES else [],
    "ShapeEndLetter": lambda page: [page["_correctOptionKey"], *page["_wrongOptionsKeys"]],
    # In these the word itself is heard and seen as a picture; only a part of it is looked for.
    "Dash": lambda page: page["_wrong"],
    "DashShortSound": lambda page: page["_wrong"],
    "LetterSelection": lambda page: [page["_letter"]],
    # Pictures alone.
    "MasFem": lambda page: [],
    "MemoryPun": lambda page: [],
    "PictureOrdering": lambda page: [],
    # The letter's own lines, and stories that are read aloud; Played() has what those ask.
    "TracingTemplate": lambda page: [],
    "InteractiveEbooks": lambda page: [],
    "Interactive3DBooksOCRData": lambda page: [],
    "PhonicBook": lambda page: [],
}


def Played(files, content):
    """The contents that are really played: an assessment asks with other contents, and so does a book's last page."""
    if content.startswith("Assessment_"):
        questions = [question["_questionStatmentId"] for question in files["Assessment"][content]["_assesmentQuestions"]]
        return [files["AssessmentQuestion"][question]["_contentMetadataId"] for question in questions]
    if content.startswith("InteractiveEbooks_"):
        pages = str(designed_pages.toolPages[files["InteractiveEbooks"][content]["_ebookPages"]])
        return [content, *re.findall(r"'_contentID': '(\w+)'", pages)]
    return [content]


def PagesOf(files, content):
    """The pages of a content's input. Empty if the content comes in a bundle or is a film: then it asks for nothing
    that is written."""
    record = files.get(content.rsplit("_", 1)[0], {}).get(content, {})
    lists = [value for value in record.values() if isinstance(value, list) and value and isinstance(value[0], dict)]
    return lists[0] if len(lists) == 1 else [record] if record else []


def AskedIn(files, content, isBook=False):
    kind = content.rsplit("_", 1)[0]
    pages = PagesOf(files, content)
    if isBook and kind == "MCQ":  # a child who can't read yet is asked about a story too, and hears the answers
        pages = [page for page in pages if page["_mcqType"] not in HEARD]
    Keys = ASKED.get(kind, lambda page: re.findall(r"LTRS\d{4,}", str(page)))
    return [records[key]["_letters"] if key in records else key for page in pages for key in Keys(page)]


def RightIn(files, content):
    """The signs of all but the wrong answers."""
    pages = [{name: value for name, value in page.items() if "rong" not in name and name != "_options"} for page in PagesOf(files, content)]
    text = " ".join(map(Spelled, re.findall(r"LTRS\d{4,}", str(pages))))
    return set(text) | Joined(text) | {ALEF + LAM} & set(re.findall(rf"\b..", text))


def Year(files):
    """No lesson or book of the year asks for a letter, mark or long vowel that wasn't taught before it, or in it. Only the
    baseline does, which comes before all: it finds out what a child knows already."""
    known = {TATWEEL, FATHA, DAMMA, KASRA}  # the vowels are in the lesson of the first letter
    areExplained = False
    for lesson, teaches, contents in year.taught:
        known |= set(teaches)
        played = [content for one in contents for content in Played(files, one)]
        asked = {content: AskedIn(files, content, lesson.startswith("GRBook_")) for content in played}
        right = {content: RightIn(files, content) for content in played}
        for content, text in [(content, text) for content, texts in asked.items() for text in texts]:
            unknown = " ".join(sorted((set(text) | Joined(text)) - known - set(spelling.PUNCTUATION + " ")))
            Expect(not unknown, lesson, f"{content} asks for {text}, but {unknown} hasn't been taught yet")
        for content in played:
            Expect(not content.startswith("AnalyzeWords_"), lesson, f"{content} shows its cards in the right order from the start")
            mayPlay = lesson.removeprefix("Lesson_") in ORDER or content.startswith("Practise_")  # where nothing is read
            isAbout = set(teaches) & right[content] if asked[content] else mayPlay
            Expect(not teaches or isAbout, lesson, f"{content} asks for nothing that this lesson teaches: {' '.join(teaches)}")
        unused = " ".join(sorted(set(teaches).difference(*right.values())))
        Expect(not unused, lesson, f"teaches {unused}, but never asks for it")
        areExplained = areExplained or lesson == "Lesson_yearSyllables"
        for one in contents:
            Expect(areExplained or not HasSyllables(files, one), lesson, f"{one} has syllables, which only Lesson_yearSyllables explains")
        Expect(len(set(played)) == len(played), lesson, f"plays a content twice: {' '.join(sorted(played))}")
        NothingTwice(files, lesson, contents)
    LettersLessons(files)


def HasSyllables(files, content):
    """Whether it has words in pieces of several letters."""
    words = [page for page in PagesOf(files, content) if page.get("_composeType") == 0]
    return content.startswith("CWDRAG_") or any(LetterCount(key) > 1 for page in words for key in page["_composeOptions"])


def NothingTwice(files, lesson, contents):
    built = [str(sorted(keys)) for one in contents for page in PagesOf(files, one) for keys in [page.get("_composeOptions", page.get("_sortingOptions"))] if keys]
    Expect(len(set(built)) == len(built), lesson, "asks twice to put the same cards in order")
    told = [catalogue.covers[one][0] for one in contents if one.startswith(("InteractiveEbooks_", "Interactive3D", "PhonicBook_"))]
    Expect(len(set(told)) == len(told), lesson, f"tells a story twice: {' '.join(told)}")


def LettersLessons(files):
    """Each letter's lesson has its sound, line, vowels and shapes. The words to build get longer during the year."""
    contents = {lesson: contents for lesson, _, contents in year.taught}
    sizes = [[], [], [], []]
    for n, letter in enumerate(ORDER):
        lesson = contents[f"Lesson_{letter}"]
        needed = {f"LetterBook_{letter}", f"TracingTemplate_{letter}", steps[letter]["vowels"], steps[letter]["shapes"]}
        Expect(needed <= set(lesson), f"Lesson_{letter}", f"must also have {' '.join(needed - set(lesson))}")
        built = [page["_composeString"] for one in lesson if one.startswith("ComposeWords_") for page in PagesOf(files, one)]
        sizes[n * len(sizes) // len(ORDER)] += map(LetterCount, built)
        syllables = [page["_composeOptions"] for one in lesson if HasSyllables(files, one) for page in PagesOf(files, one)]
        Expect(all(len(pieces) == 2 for pieces in syllables), f"Lesson_{letter}", "a word to build from syllables must have two of them")
    means = [sum(quarter) / len(quarter) for quarter in sizes]
    Expect(means == sorted(means), "year", f"the words to build must get longer, but in the quarters of the year they have {means} letters")


def LetterCount(key):
    return len(re.findall(f"[^{MARKS}]", records[key]["_letters"]))


def NoLigature(where, key):
    """Checks that this text has no lam with alef: they are drawn as one sign, so letters can't be counted there."""
    Expect(
        not re.search(f"{LAM}[{ALEF}{ALEF_HAMZA}{ALEF_HAMZA_BELOW}{ALEF_MADDA}]", Bare(records[key]["_letters"])),
        where,
        f"{records[key]['_letters']} contains lam-alef, which is drawn as one sign, so its letters can't be counted",
    )


def Range(where, key, pair):
    Expect(0 <= pair["_val0"] <= pair["_val1"] < LetterCount(key), where, "the missing letters are outside the word")


def Answers(files):
    """Checks that no answer is both right and wrong: of two equal cards one would count as wrong."""
    for inputs in files.values():
        for name, record in inputs.items() if isinstance(inputs, dict) else ():
            for page in Pages(record):
                right, wrong = (
                    {records.get(key, {}).get("_letters", key) for member in members for key in Several(page.get(member))}
                    for members in (
                        ("_correctOption", "_correctOptions", "_correctOptionKey", "_correct"),
                        ("_wrongOptions", "_wrongOptionsKeys", "_incorrect"),
                    )
                )
                Expect(not right & wrong, name, f"{' '.join(right & wrong)} is both a right and a wrong answer")


def Pages(record):
    """Yields the record, and all records inside it."""
    if isinstance(record, dict):
        yield record
    for part in record.values() if isinstance(record, dict) else record if isinstance(record, list) else ():
        yield from Pages(part)


def Several(answers):
    return [answers] if isinstance(answers, str) else answers or []


def Different(where, answers):
    Expect(len(set(answers)) == len(answers), where, "has the same answer twice")


def HasPictures(name, record):
    for key in re.findall(r"LTRS\d{4,}", str(record)):
        Expect(records[key]["_imageUrl"], name, f"{records[key]['_letters']} has no picture")
