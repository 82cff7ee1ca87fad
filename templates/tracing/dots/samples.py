"""Letters to trace along dots. Points count from the middle of the letter's picture."""
import drawing
from catalogue import ACTIVITIES, Inputs, Shelve
from lists import SOUNDS, Line, TheLetter
from strokes import STROKES, Dotted, Fitted, Thick
from word_bank import Key

ROWS = [
    "alif ba ta",
    "dal ra lam",
    "mim nun waw",
    "tha jim hah kha",
    "dhal zay sin shin",
    "sad dad tah zah",
    "ayn ghayn fa qaf",
    "kaf ha ya",
]
WATCHED = 1  # the learning type in which lifting the finger far from the line is a miss


def Page(letter):
    strokes = Fitted(STROKES[letter.letter], 940, 900, 12)
    picture = f"letters/{letter.letter}"
    drawing.Draw(f"ImagesLibrary/{picture}.png", 1100, 1100, Thick(strokes, "#6CC3F5", 124), Thick(strokes, "#A6E1FF", 108))
    paths = [[{"x": round(x, 1), "y": round(y, 1), "z": 0} for x, y in Dotted(stroke, 62)] for stroke in strokes]
    # The name of ayn is also the word for an eye, whose picture it has.
    drawn = Key(f"{Line('year_letter')} {TheLetter(letter.letter)}", picture)
    return {"_backgroundImageKey": drawn, "_wordKey": Key(letter.arabic_name), "_groupOfPaths": paths}


PAGES = {letter.letter: Page(letter) for letter in SOUNDS}


def Letters(names, **more):
    return {"_tracingPages": [PAGES[name] for name in names.split()]} | more


Inputs("TracingTemplate", list(map(Letters, ROWS)))
Shelve(ACTIVITIES, Inputs("TracingTemplate", [Letters("lam ba nun", _learningType=WATCHED)]))
Inputs("TracingTemplate", [Letters(name, _id=f"TracingTemplate_{name}") for name in PAGES])
