"""A first school year: the plan of the sample child LAYLA0000001, and the lessons in it."""
import itertools
import json

import catalogue
import media
from catalogue import Content, Cover, Inputs
from course import ORDER, Signs, Starting, steps
from lists import ALEF_MAQSURA, DAMMATAN, FATHA, FATHATAN, HAMZA, KASRATAN, SHADDA, SUKUN, TEH_MARBUTA
from lists import PROJECT, Line, Read, TheLetter
from word_bank import BY_NAME

STEPS = [  # of a letter's lesson; the orders take turns
    "hear trace find vowels word question".split(),
    "hear find trace play word shapes".split(),
    "trace hear vowels find play syllables".split(),
    "find hear trace word play question".split(),
    "hear trace play shapes vowels syllables".split(),
]
PLAYS = iter("""Matching_1 BigSmall_1 Colours_1 PictureOrdering_1 Shapes_1 MemoryPun_1 Homes_1 MatchingOptions_3 FILM_ELEPHANT_HAT Families_1
Video_4 HeavyLight_1 MemoryPun_2 MatchingOptions_2 Grid_1 FILM_SLEEPY_ROOSTER MemoryPun_3 MatchingOptions_1 Video_2 PictureOrdering_3""".split())
BESIDE_A_LETTER = {"ta": ("year_marbuta", "deciduous-tree", "LetterSelection_marbuta Dash_marbuta")}
LETTERS_A_WEEK, WEEKS_A_BOOK = 2, 3
AFTER_THE_LETTERS = [  # a week each: title, picture, contents
    [("year_long_a", "door", "MCQ_longA ComposeWords_longA CWG_12 CWG_2"), ("year_long_u_i", "elephant", "MCQ_longU MCQ_longI ComposeWords_longUI CWG_13 DabIt_1")],
    [("year_sukun", "rabbit", "Emphasis_4 Practise_Word_2 DashShortSound_1 Emphasis_5 DashShortSound_2"), ("year_hamza_maqsura", "droplet", "LetterSelection_hamza Dash_hamza LetterSelection_maqsura Dash_maqsura"), ("year_syllables", "banana", "AnalyzeWords_1 ComposeWords_1 CWDRAG_1 AnalyzeWords_2 CWDRAG_2")],
    [("year_shadda", "cat", "Emphasis_1 Emphasis_2 TaskheelTemplate_3 Emphasis_3 DropInBox_2"), ("year_tanwin", "crescent-moon", "MCQ_tanwin TaskheelTemplate_tanwin TaskheelTemplate_2 Sorting_1")],
    [("on_the_farm", "cow", "Video_1 CWG_4 CWG_5 Dash_1"), ("what_we_eat", "cheese-wedge", "Video_3 CWG_6 CWG_7 DropInBox_1")],
    [("lesson_7", "snowflake", "AdjectiveDab_1 MemoryOpposite_1 MatchingOptions_4 AdjectiveDab_2 MemoryOpposite_2"), ("lesson_4", "people-hugging", "MasFem_1 PronounSelection_1 MasFem_2 PronounSelection_2 DabIt_2")],
    [("year_article", "full-moon", "MCQ_article CWG_8 DashShortSound_3 TaskheelTemplate_4"), ("year_sentences", "speech-balloon", "MCQ_2 ComposeWords_2 PictureOrdering_2 Sorting_2 MCQ_3"), ("lesson_8", "writing-hand", "WritingSentence_1 ComposeWords_5 Reading_2 WritingSentence_2")],
]
PLAN = PROJECT / "school/made"  # not in the storage, which everybody reads
TEACHES = {
    "year_marbuta": TEH_MARBUTA,
    "year_sukun": SUKUN,
    "year_shadda": SHADDA,
    "year_tanwin": FATHATAN + DAMMATAN + KASRATAN,
    "year_hamza_maqsura": HAMZA + ALEF_MAQSURA,
}
taught = []  # in the order of the year: a lesson, the signs that it teaches, its contents
ACCOUNT = {"_id": 506, "_mobile": "0500000006", "_type": "PARENT", "_authToken": "sample-token-6", "_email": "family@school.test"}
CHILD = {"_id": "p1061", "_studentId": 1061, "_gender": "Female", "_dob": "03/14/2019", "_classId": 11, "_gradeId": 1, "_schoolId": 77}


def Games():
    """One for each lesson. After the letters, some come again with harder levels."""
    games = [game.id for game in Read("games") if f"bundles/Android/{game.id}" in catalogue.bundles]
    first, rest = games[: len(ORDER)], games[len(ORDER) :]
    again = [game for game in games if f"{game}_Hard" in catalogue.contents]
    harder = [f"{game}_{difficulty}" for difficulty in ("Medium", "Hard") for game in again]
    return itertools.cycle(first + [game for game in rest if game in again] + harder + rest)


def Lesson(name, title, picture, contents, game, teaches=""):
    known = set(catalogue.contents).union(*catalogue.inputs.values())
    assert known >= set(contents), f"{name}: there is no {set(contents) - known}"
    [name] = Inputs("Lesson", [{"_id": f"Lesson_{name}"}])
    Cover(name, title, picture)
    media.Json(PLAN / f"lessons/{name}.json", {"_contents": contents, "_games": [game]})
    taught.append((name, set(teaches), contents))
    return name


def PictureOf(letter):
    return BY_NAME[Starting(letter)[0]].picture


def LetterLesson(letter, game):
    number = ORDER.index(letter)
    order = STEPS[0] if number < 4 else STEPS[number % len(STEPS)]
    own = steps[letter] | {"hear": f"LetterBook_{letter}", "trace": f"TracingTemplate_{letter}"}
    own.setdefault("syllables", own["word"])
    if "play" in order:
        own["play"] = next(PLAYS)
    title = f"{Line('year_letter')} {TheLetter(letter)}"
    teaches = Signs(letter) - {TEH_MARBUTA}  # it has a lesson of its own
    return Lesson(letter, title, PictureOf(letter), [own[step] for step in order], game, teaches)


def TitledLesson(title, picture, contents, game):
    name = "year" + title.title().replace("_", "").removeprefix("Year")
    return Lesson(name, Line(title), picture, contents.split(), game, TEACHES.get(title, ""))


def Test(assessment):
    taught.append((assessment, set(), [assessment]))
    return assessment


def Worksheet(letter):
    title = f"{Line('year_we_write')} {TheLetter(letter, FATHA)}"
    return Content(f"Worksheet_{letter}", "Worksheet", title, "memo", url=f"worksheets/tracing_{letter}.pdf")


def Weeks():
    """Each as its lessons and its worksheets."""
    games = Games()
    for first in range(0, len(ORDER), LETTERS_A_WEEK):
        letters = ORDER[first : first + LETTERS_A_WEEK]
        lessons = [LetterLesson(letter, next(games)) for letter in letters]
        lessons += [TitledLesson(*BESIDE_A_LETTER[letter], next(games)) for letter in letters if letter in BESIDE_A_LETTER]
        tests = [Test(steps[letter]["test"]) for letter in letters if "test" in steps[letter]]
        yield lessons + tests, list(map(Worksheet, letters))
    for week in AFTER_THE_LETTERS:
        lessons = [TitledLesson(*lesson, next(games)) for lesson in week]
        if week is AFTER_THE_LETTERS[-1]:
            lessons.append(Test("Assessment_4"))
        yield lessons, []


def Enter():
    """What a school's own children learn, too, unless their files say otherwise."""
    weeks = list(Weeks())
    books = iter(name for name in catalogue.contents if name.startswith("GRBook_"))
    contents = [
        [*lessons, *itertools.islice(books, int(week % WEEKS_A_BOOK == 0 or week == len(weeks) - 1)), *sheets]
        for week, (lessons, sheets) in enumerate(weeks)
    ]
    titled = [{"_title": f"{Line('year_week')} {n + 1}", "_contents": names} for n, names in enumerate(contents)]
    lines = ",\n  ".join(json.dumps(week, ensure_ascii=False) for week in titled)  # teachers copy it and change a few
    plan = f'{{\n"_baseline": "Assessment_1",\n"_gameMinutesADay": 20,\n"_weeks": [\n  {lines}\n]\n}}\n'
    media.Bytes(PLAN / "plans/year.json", plan.encode())
    child = CHILD | {"_name": Line("year_child"), "_className": Line("year_class"), "_gradeName": Line("year_grade")}
    child |= {"_earlier": Line("year_earlier"), "_avatar": "{bucket}avatars/1.png", "_learns": "year"}
    account = {"_sample": "LAYLA0000001", "_user": ACCOUNT, "_students": [child]}
    media.Json(PLAN / "accounts/LAYLA0000001.json", account)
