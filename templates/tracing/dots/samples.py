"""Letters to trace along dots."""
import media
from catalogue import Inputs
from lists import SOUNDS
from strokes import STROKES, AsSvg, Curve, Spaced
from word_bank import Key


def TracingTemplate():
    """Points count from the middle of the letter's picture, which is 900 by 900."""

    def Page(name):
        paths = [
            [{"x": round(9 * (x - 50), 1), "y": round(9 * (y - 50), 1), "z": 0} for x, y in Spaced(Curve(stroke), 8)]
            for stroke in STROKES[name]
        ]
        key = Key(next(sound.arabic_name for sound in SOUNDS if sound.letter == name), f"letters/{name}")
        return {"_backgroundImageKey": key, "_wordKey": key, "_groupOfPaths": paths}

    rows = [
        "alif ba ta",
        "dal ra lam",
        "mim nun waw",
        "tha jim hah kha",
        "dhal zay sin shin",
        "sad dad tah zah",
        "ayn ghayn fa qaf",
        "kaf ha ya",
    ]
    return [{"_tracingPages": [Page(name) for name in row.split()]} for row in rows]


Inputs("TracingTemplate", TracingTemplate())
for letter in SOUNDS:
    drawing = f'<g transform="scale(9)">{AsSvg(letter.letter, "#D5EEFC", 12)}</g>'
    media.Svg(f"ImagesLibrary/letters/{letter.letter}.png", 900, 900, drawing)
