"""A first school year: the plan of the sample child LAYLA0000001, and the lessons in it."""
import itertools
import json

import catalogue
import media
from catalogue import Content, Cover, Inputs
from course import LAM_ALEF, LONG_A, LONG_I, LONG_U, ORDER, Signs, Starting, steps
from lists import ALEF, ALEF_MADDA, ALEF_MAQSURA, DAMMATAN, FATHA, FATHATAN, HAMZA, KASRATAN, LAM, SHADDA, SUKUN, TEH_MARBUTA, WAW_HAMZA, YEH_HAMZA
from lists import PROJECT, Line, Read, TheLetter
from word_bank import BY_NAME

FIRST_STEPS = "hear trace find vowels shapes word".split()  # of a letter's lesson; from the third week on these take turns
STEPS = [
    "hear trace vowels find play shapes word".split(),
    "hear find trace shapes vowels play syllables".split(),
    "trace hear vowels shapes play question word".split(),
    "find hear trace vowels word shapes question".split(),
    "hear trace shapes play vowels find syllables".split(),
]
PLAYS = iter("""Matching_1 BigSmall_1 Colours_1 PictureOrdering_1 Shapes_1 MemoryPun_1 Homes_1 MatchingOptions_3 FILM_ELEPHANT_HAT Families_1
Video_4 MatchingOptions_1 MemoryPun_2 MatchingOptions_2 Grid_1 FILM_SLEEPY_ROOSTER MemoryPun_3 HeavyLight_1 Video_2 PictureOrdering_3""".split())
BESIDE_A_LETTER = {  # a lesson right after the letter's own
    "mim": ("year_long_a", "door", "MCQ_longA ComposeWords_longA"),
    "lam": ("year_lam_alef", "crescent-moon", "LetterSelection_lamAlef Dash_lamAlef"),
    "sin": ("year_syllables", "clapping-hands", "ComposeWords_syllables MCQ_syllables"),
    "ta": ("year_marbuta", "deciduous-tree", "LetterSelection_marbuta Dash_marbuta"),
    "waw": ("year_long_u", "owl", "MCQ_longU ComposeWords_longU"),
    "ya": ("year_long_i", "elephant", "MCQ_longI ComposeWords_longI"),
}
LETTERS_A_WEEK, WEEKS_A_BOOK = 2, 3
AFTER_THE_LETTERS = [  # a week each: title, picture, contents
    [("year_sukun", "school", "Emphasis_4 Practise_Word_2 DashShortSound_sukun Emphasis_5"), ("year_hamza", "droplet", "LetterSelection_hamza Dash_hamza LetterSelection_hamzaSeats")],
    [("year_shadda", "cat", "Emphasis_1 DashShortSound_shadda Emphasis_2 TaskheelTemplate_3"), ("year_maqsura", "candy", "LetterSelection_maqsura Dash_maqsura")],
    [("lesson_5", "puzzle-piece", "CWG_12 ComposeWords_1 CWDRAG_1 CWG_13 CWDRAG_2"), ("year_tanwin", "pencil", "MCQ_tanwin TaskheelTemplate_tanwin MCQ_tanwinWords Sorting_1")],
    [("on_the_farm", "cow", "Video_1 CWG_4 CWG_5 Dash_farm"), ("what_we_eat", "cheese-wedge", "Video_3 CWG_6 CWG_7 DropInBox_1")],
    [("lesson_7", "snowflake", "AdjectiveDab_1 MemoryOpposite_1 MatchingOptions_4 AdjectiveDab_2 MemoryOpposite_2"), ("lesson_4", "girl-and-boy", "MasFem_1 PronounSelection_1 MasFem_2 PronounSelection_2 MasFem_3")],
    [("year_article", "full-moon", "MCQ_articleWords MCQ_article TaskheelTemplate_article"), ("year_sentences", "speech-balloon", "MCQ_2 ComposeWords_2 MCQ_3 Sorting_2"), ("lesson_8", "writing-hand", "WritingSentence_1 ComposeWords_5 Reading_2 WritingSentence_2")],
]
PLAN = PROJECT / "school/made"  # not in the storage, which everybody reads
TEACHES = {
    "year_long_a": [LONG_A],
    "year_lam_alef": [LAM_ALEF],
    "year_marbuta": [TEH_MARBUTA],
    "year_long_u": [LONG_U],
    "year_long_i": [LONG_I],
    "year_sukun": [SUKUN],
    "year_hamza": [HAMZA, YEH_HAMZA, WAW_HAMZA, ALEF_MADDA],
    "year_shadda": [SHADDA],
    "year_maqsura": [ALEF_MAQSURA],
    "year_tanwin": [FATHATAN, DAMMATAN, KASRATAN],
    "year_article": [ALEF + LAM],
}
taught = []  # in the order of the year: a lesson, the signs that it teaches, its contents
ACCOUNT = {"_id": 506, "_mobile": "0500000006", "_type": "PARENT", "_authToken": "sample-token-6", "_email": "family@school.test"}
CHILD = {"_id": "p1061", "_studentId": 1061, "_gender": "Female", "_dob": "03/14/2019", "_classId": 11, "_gradeId": 1, "_schoolId": 77}


def Games():
    """Yields a game for each lesson, without end. After the letters, some games come again with harder levels."""
    games = [game.id for game in Read("games") if f"bundles/Android/{game.id}" in catalogue.bundles]
    first, rest = games[: len(ORDER)], games[len(ORDER) :]
    again = [game for game in games if f"{game}_Hard" in catalogue.contents]
    harder = [f"{game}_{difficulty}" for difficulty in ("Medium", "Hard") for game in again]
    return itertools.cycle(first + [game for game in rest if game in again] + harder + rest)


def Lesson(name, title, picture, contents, game, teaches=()):
    known = set(catalogue.contents).union(*catalogue.inputs.values())
    assert known >= set(contents), f"Lesson_{name} has unknown contents: {set(contents) - known}"
    [name] = Inputs("Lesson", [{"_id": f"Lesson_{name}"}])
    Cover(name, title, picture)
    media.Json(PLAN / f"lessons/{name}.json", {"_contents": contents, "_games": [game]})
    taught.append((name, set(teaches), contents))
    return name


def PictureOf(letter):
    return BY_NAME[Starting(letter)[0]].picture


def LetterLesson(letter, game):
    number = ORDER.index(letter)
    order = FIRST_STEPS if number < 4 else STEPS[number % len(STEPS)]
    own = steps[letter] | {"hear": f"LetterBook_{letter}", "trace": f"TracingTemplate_{letter}"}
    own.setdefault("word", own["question"])  # too few letters for words
    own.setdefault("syllables", own["word"])
    if "play" in order:
        own["play"] = next(PLAYS)
    title = f"{Line('year_letter')} {TheLetter(letter)}"
    teaches = Signs(letter) - {TEH_MARBUTA}  # it has a lesson of its own
    return Lesson(letter, title, PictureOf(letter), [own[step] for step in order], game, teaches)


def TitledLesson(title, picture, contents, game):
    name = "year" + title.title().replace("_", "").removeprefix("Year")
    return Lesson(name, Line(title), picture, contents.split(), game, TEACHES.get(title, ()))


def Test(assessment):
    taught.append((assessment, set(), [assessment]))
    return assessment


def Book(name):
    taught.append((name, set(), json.loads((PROJECT / f"school/lessons/{name}.json").read_text())["_contents"]))
    return name


def Worksheet(letter):
    title = f"{Line('year_we_write')} {TheLetter(letter, FATHA)}"
    return Content(f"Worksheet_{letter}", "Worksheet", title, "memo", url=f"worksheets/tracing_{letter}.pdf")


def Weeks():
    """Yields each week's lessons and worksheets."""
    games = Games()
    for first in range(0, len(ORDER), LETTERS_A_WEEK):
        letters = ORDER[first : first + LETTERS_A_WEEK]
        lessons = []
        for letter in letters:
            lessons.append(LetterLesson(letter, next(games)))
            if letter in BESIDE_A_LETTER:
                lessons.append(TitledLesson(*BESIDE_A_LETTER[letter], next(games)))
        tests = [Test(steps[letter]["test"]) for letter in letters if "test" in steps[letter]]
        yield lessons + tests, list(map(Worksheet, letters))
    for week in AFTER_THE_LETTERS:
        lessons = [TitledLesson(*lesson, next(games)) for lesson in week]
        if week is AFTER_THE_LETTERS[-1]:
            lessons.append(Test("Assessment_4"))
        yield lessons, []


def Enter():
    """Enters the year. A school's own children learn it, too, unless their files say otherwise."""
    weeks, books = [], (Book(name) for name in list(catalogue.contents) if name.startswith("GRBook_"))
    last = (len(ORDER) - 1) // LETTERS_A_WEEK + len(AFTER_THE_LETTERS)
    for week, (lessons, sheets) in enumerate(Weeks()):  # a book comes after the lessons of its week
        read = itertools.islice(books, int(week % WEEKS_A_BOOK == 0 or week == last))
        weeks.append({"_title": f"{Line('year_week')} {week + 1}", "_contents": [*lessons, *read, *sheets]})
    lines = ",\n  ".join(json.dumps(week, ensure_ascii=False) for week in weeks)  # teachers copy it and change a few
    plan = f'{{\n"_baseline": "Assessment_1",\n"_gameMinutesADay": 20,\n"_weeks": [\n  {lines}\n]\n}}\n'
    media.Bytes(PLAN / "plans/year.json", plan.encode())
    child = CHILD | {"_name": Line("year_child"), "_className": Line("year_class"), "_gradeName": Line("year_grade")}
    child |= {"_earlier": Line("year_earlier"), "_avatar": "{bucket}avatars/1.png", "_learns": "year"}
    account = {"_sample": "LAYLA0000001", "_user": ACCOUNT, "_students": [child]}
    media.Json(PLAN / "accounts/LAYLA0000001.json", account)
