"""What the school offers. Every activity and game enters itself here, from a samples.py beside its code."""
import json
import runpy

from lists import ALEF, ALEF_HAMZA, PROJECT, Counted, Line, Read, Sign
from word_bank import spoken

TYPES = """Qirelora Video Ebook Common_Game_Template Practise_Letter Practise_Word Daily Common_Practise Qirelora_Practise
Worksheet Ebook_Video Ebook_Interactive Video_Interactive DabIt MasFem Dash - PronounSelection LetterSelection DabitStartWith
DashShortSound PhonicBook MemoryPun MemoryOpposite ShapeEndLetter AdjectiveDab ComposeWords AnalyzeWords PBookWords
PBookQuestions Emphasis DropInBox Assessment Lesson MCQ CWG Sorting CWDRAG MatchingOptions Reading TaskheelTemplate ScanPhoto
WritingSentence ListeningTemplate TracingTemplate WordsGames PictureOrdering InteractiveVideoTemplate StaticTemplate
SpeakingTemplate EnE InteractiveEbooks StaticToolTemplate GRBook MiniGames - Interactive3DBooksOCRData""".split()
NUMBER = {name: i + 1 for i, name in enumerate(TYPES)}
TEMPLATES = [name for name in TYPES[13:] if name not in ("-", "EnE", "GRBook", "MiniGames")]

TEXT, PICTURE = 0, 1  # what a card shows
ACTIVITIES, BOOKS, LETTERS, FILMS, GAMES = "6", "7", "8", "9", "11"  # shelves of the library

inputs = {kind: {} for kind in TEMPLATES}  # type -> content id -> record
checks = {}  # type -> the function that checks each of its records
contents = {}  # id -> what has no input: films, worksheets, games, activities in bundles
covers = {}  # id -> title and picture, where they are not those of its type and its first word
bundles = {}  # file in the storage -> the packed object that it plays
shelved = []  # shelf, section, content id
last = []  # functions that need what all the others have entered
files = {}  # further files that the app reads: name -> records
pageTexts = {}  # "CWG_1_i_2" -> the lines that its header says in place of the usual text
instructions = {}  # like pageTexts, but with whole texts: the written one and the spoken one
questionTexts = {}  # "MCQ_1_0" -> what is asked on that page, in writing and aloud
feedbackTexts = {}  # "MCQ_1_0" -> what the owl says after that page, in place of praise
phonicTexts = {}  # the word bank of the books that are sung along


def Collect():
    areas = ("content", "home", "templates", "activities", "games", "tools")
    files = [file for area in areas for file in sorted((PROJECT / area).glob("**/samples.py"))]
    for file in Counted(files, len(files), "Reading the contents of activities and games"):
        runpy.run_path(file)
    for Enter in last:
        Enter()


def Kind(name, number):
    """Enters a new template's type, with the same number as in its code."""
    assert name not in NUMBER and number not in NUMBER.values(), f"another type already has the name {name} or the number {number}"
    NUMBER[name] = number
    TEMPLATES.append(name)
    inputs[name] = {}


def Inputs(kind, records, check=None):
    """Enters sample contents of a template. Returns their ids: "<kind>_1" and so on, unless a record has its own."""
    names = []
    for record in records:
        name = record.get("_id", f"{kind}_{len(inputs[kind]) + 1}")
        inputs[kind][name] = {"_id": name, "_learningType": 0, **record}
        names.append(name)
    if check:
        checks[kind] = check
    return names


def Cover(name, title, picture):
    """What the card of a template's content shows."""
    covers[name] = title, picture


def Instruct(name, page, text, said=""):
    """What the header of a content shows and says on a page, counted from 0, in place of the usual text."""
    instructions[f"{name}_i_{page}" if page else name] = text, said or text


def Usual(kind, page):
    """What a template's header says if a content has nothing of its own, and the name of that voice."""
    use = "next" if page else "start"
    texts = [row.arabic for row in Read("instructions") if (row.template, row.use) == (kind, use)]
    n = (page - 1) % len(texts)
    return texts[n], f"{kind}_{use}{n + 1 if page else ''}"


def SayWord(name, page, word):
    """Says the word after the usual text, as its vowels can only be heard."""
    text, _ = Usual(name.rsplit("_", 1)[0], page)
    Instruct(name, page, text, f"{text} {Line('the_word_is')} {word}")


def Content(name, kind, title, picture, url="", stream="", adaptive=""):
    """Enters a content that has no input, such as a film. `picture` is one of assets/pictures/; `url` and `stream` are
    files of the storage, or links of a film service."""
    assert name not in contents, f"two contents are called {name}"
    contents[name] = {"kind": kind, "title": title, "picture": picture, "url": url, "stream": stream}
    contents[name]["adaptive"] = adaptive
    return name


def Activity(name, kind, title, picture, plays):
    """A content that comes in a bundle and plays a packed object."""
    bundle = f"bundles/Android/{name}"
    bundles[bundle] = plays
    return Content(name, kind, title, picture, url=bundle)


def Shelve(shelf, names, section=""):
    """Puts contents into the library, after what school/free_play.json has there. A section is found by its title;
    the shelf of activities shows only its first one."""
    shelved.extend((shelf, section, name) for name in names)


def ShelveLetter(letter, names):
    """Puts contents onto the shelf of letters, into this letter's section: ShelveLetter("ba", [...])."""
    shelves = json.loads((PROJECT / "school/free_play.json").read_text())
    titles = [section["_title"] for shelf in shelves if shelf["_id"] == LETTERS for section in shelf["_sections"]]
    Shelve(LETTERS, names, next(title for title in titles if Sign(letter) in title.replace(ALEF_HAMZA, ALEF)))


def Voice(folder, name, text):
    file = f"Qirelora-VO/{folder}/{name}.mp3"
    spoken[file] = " ".join(text.replace("{0}", "").replace(" .", ".").split())
    return file
