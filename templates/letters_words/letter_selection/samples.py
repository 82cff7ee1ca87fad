"""Words in which a letter is looked for: at the start, in the middle, at the end."""
from catalogue import ACTIVITIES, Cover, Inputs, Instruct, Shelve, ShelveLetter
from course import ReviewedBy, steps
from lists import ALEF, ALEF_MADDA, ALEF_MAQSURA, FATHA, HAMZA, LAM, QUESTION, SOUNDS, TEH_MARBUTA, WAW_HAMZA, YEH_HAMZA
from lists import WORDS, Bare, Line, Sign, Signs, TheLetter
from word_bank import BY_NAME, HARD_WORDS, Examples, Glyphs, Key, Word

FIRST = {"ba": "duck bread door dog", "mim": "key tiger camel pencil", "sin": "fish mosque sun bed"}


def Page(name, letter):
    tiles = Glyphs(name)[::-1]  # they are counted from the left
    return {"_word": Word(name), "_letter": Key(letter), "_correctIndexes": [i for i, tile in enumerate(tiles) if Bare(letter) in tile]}


def Enter(pages, name=None):
    """Where the letter occurs twice, the owl says so."""
    [content] = Inputs("LetterSelection", [{"_inputs": pages} | ({"_id": f"LetterSelection_{name}"} if name else {})])
    for n, page in enumerate(pages):
        if n and len(page["_correctIndexes"]) > 1:
            Instruct(content, n, Line("letter_more_than_once"))
    return content


def Unseen(letter, seen):
    """The easiest word outside `seen` that has this letter once, and enough other letters."""
    words = [word for word in WORDS if word.picture and word.kind == "noun" and word.key[2:] not in seen and len(word.plain) > 3]
    words = [word for word in words if Glyphs(word.key[2:]).count(Sign(letter)) == 1]
    return min(words, key=lambda word: (word.level, len(word.plain))).key[2:]


words = {letter: names.split() for letter, names in FIRST.items()}
words |= {sound.letter: Examples(sound.letter) for sound in SOUNDS if sound.letter not in FIRST}
for letter, names in words.items():
    content = Enter([Page(name, Sign(letter)) for name in names])
    tests = [Enter([Page(Unseen(letter, names), Sign(letter))], f"{letter}Test")] if ReviewedBy(letter) == "LetterSelection" else []
    for one in (content, *tests):
        Instruct(one, 0, f"{Line('find_this_letter')} {TheLetter(letter)}.")
    Cover(content, f"{Line('where_is_letter')} {TheLetter(letter)}{QUESTION}", BY_NAME[names[0]].picture)
    ShelveLetter(letter, [content])
    steps[letter]["find"] = content

Shelve(ACTIVITIES, [Enter(list(map(Page, HARD_WORDS, Signs("lam waw fa ba mim nun"))))])

# A lesson for each sign that isn't one of the letters.
for name, sign, names in (
    ("marbuta", TEH_MARBUTA, "duck fish tree"),
    ("hamza", HAMZA, "water shoe medicine"),
    ("maqsura", ALEF_MAQSURA, "candy goal music"),
    ("lamAlef", LAM + FATHA + ALEF, "crescent three falafel"),
):
    Instruct(Enter([Page(word, sign) for word in names.split()], name), 0, Line(f"find_{name}"))
question = Line("question")
onWaw = {"_word": Key(question, "red-question-mark"), "_letter": Key(WAW_HAMZA), "_correctIndexes": [Bare(question)[::-1].index(WAW_HAMZA)]}
seats = Enter([Page("afraid", YEH_HAMZA), onWaw, Page("asleep", YEH_HAMZA), Page("mirror", ALEF_MADDA)], "hamzaSeats")
Instruct(seats, 0, Line("find_hamzaSeats"))
Instruct(seats, 3, Line("find_madda"))
