"""How letters, numerals and shapes are written, as a copybook has them: letters from right to left, the body first, dots
last. Each is a list of strokes in the order of the hand, in a field of 100 by 100, y up. A stroke is a list of points for
`Curve`; a point that is there twice is a corner, and a stroke of one point is a dot.

`python3 school/content/strokes.py > sheet.svg` shows them all, numbered and with arrows.
"""
import math


def Written(*strokes):
    """From texts like "10,20 30,40! 50,20", where ! marks a corner."""

    def Points(word):
        return [tuple(map(float, word.rstrip("!").split(",")))] * (2 if word.endswith("!") else 1)

    return [[point for word in stroke.split() for point in Points(word)] for stroke in strokes]


def Ring(width, height, x=50, y=50):
    """From the top, counter-clockwise."""
    angles = [math.pi * n / 8 for n in range(17)]
    return " ".join(f"{x - width / 2 * math.sin(a):.1f},{y + height / 2 * math.cos(a):.1f}" for a in angles)


DISH = "87,62 89,48 81,38 64,34 46,33 26,35 14,44 13,60"
HOOK = "20,68 32,76 54,73 78,70! 52,61 33,47 27,29 37,13 57,8 78,13"
BEND = "48,74 61,60 68,44 66,33 50,29 28,31"
SLIDE = "61,62 67,46 63,29 49,15 28,10"
TEETH = "93,64 94,50 85,43 76,48 73,62! 72,49 64,43 55,47 50,62! 52,42 49,25 36,14 19,14 8,26 9,46"
LOOP_AND_BOWL = "52,44 64,58 79,66 92,60 92,48 78,42 62,42 52,44 45,60! 47,40 44,24 32,14 16,14 6,26 7,46"
LYING_LOOP = "34,28 49,44 67,54 83,49 85,37 70,29 48,27 14,28"
EYE = "65,77 52,82 39,75 39,62 51,55 70,58! 47,50 32,37 30,20 42,8 60,6 77,11"

STROKES = {
    "alif": Written("50,90 50,14"),
    "ba": Written(DISH, "50,14"),
    "ta": Written(DISH, "60,66", "41,66"),
    "tha": Written(DISH, "60,62", "41,62", "50.5,78"),
    "jim": Written(HOOK, "56,35"),
    "hah": Written(HOOK),
    "kha": Written(HOOK, "48,93"),
    "dal": Written(BEND),
    "dhal": Written(BEND, "43,93"),
    "ra": Written(SLIDE),
    "zay": Written(SLIDE, "57,82"),
    "sin": Written(TEETH),
    "shin": Written(TEETH, "81,80", "64,80", "72.5,94"),
    "sad": Written(LOOP_AND_BOWL),
    "dad": Written(LOOP_AND_BOWL, "75,84"),
    "tah": Written(LYING_LOOP, "34,90 34,28"),
    "zah": Written(LYING_LOOP, "34,90 34,28", "65,73"),
    "ayn": Written(EYE),
    "ghayn": Written(EYE, "51,98"),
    "fa": Written("88,50 76,46 64,50 63,63 74,72 85,65 89,50 84,32 66,25 42,24 20,27 9,37 9,52", "74,90"),
    "qaf": Written("80,49 68,45 56,49 55,62 66,71 77,64 81,49 78,27 63,12 42,8 24,15 18,30 22,46", "75,89", "57,89"),
    "kaf": Written("81,92 82,64 82,38 76,25 56,21 32,22 18,28 16,42", "58,74 45,72 43,63 54,57 53,47 39,44"),
    "lam": Written("69,93 70,64 71,38 65,19 48,10 31,14 24,27 27,43"),
    "mim": Written("42,64 48,78 62,82 73,72 70,60 56,58 42,64 31,56 30,38 33,8"),
    "nun": Written("77,60 81,42 74,24 54,15 32,18 20,33 23,56", "51,66"),
    "ha": Written("48,78 63,66 73,48 68,31 51,25 33,31 29,47 37,64 48,78"),
    "waw": Written("72,52 58,47 45,52 44,66 56,76 68,68 73,52 68,32 51,17 26,12"),
    "ya": Written("88,80 76,86 62,78 57,65 67,58 80,52 77,38 58,29 34,28 17,36 13,50 17,64", "57,10", "38,10"),
}

# 0 to 9, as the app writes numbers
NUMERALS = [
    Written(Ring(50, 80)),
    Written("34,72 54,90! 54,10"),
    Written("28,72 37,86 52,90 68,83 71,67 59,48 27,10! 75,10"),
    Written("29,80 42,89 58,89 69,78 65,61 46,52! 66,46 73,30 64,14 46,10 27,18"),
    Written("44,90 22,36! 80,36", "63,72 63,10"),
    Written("35,90 31,54! 50,59 68,51 73,33 63,15 45,10 27,17", "35,90 72,90"),
    Written("66,88 48,86 33,68 27,42 32,20 49,10 67,17 73,35 64,52 47,55 29,42"),
    Written("26,90 75,90! 42,10"),
    Written("50,90 33,83 32,66 50,53 70,39 69,18 50,10 31,18 30,39 50,53 68,66 67,83 50,90"),
    Written("72,74 62,88 45,90 30,79 29,60 43,49 60,52 72,74! 72,46 65,21 50,10 32,14"),
]

SHAPES = {
    "circle": Written(Ring(80, 80)),
    "square": Written("14,86 14,14! 86,14! 86,86! 14,86"),
    "triangle": Written("50,88 8,14! 92,14! 50,88"),
    "rectangle": Written("4,76 4,24! 96,24! 96,76! 4,76"),
    "oval": Written(Ring(92, 60)),
    "diamond": Written("50,94 18,50! 50,6! 82,50! 50,94"),
    "heart": Written("50,68 40,83 23,86 10,73 13,52 30,30 50,10", "50,68 60,83 77,86 90,73 87,52 70,30 50,10"),
    "star": Written("50,95 38,63! 4,62! 31,41! 21,8! 50,27! 79,8! 69,41! 96,62! 62,63! 50,95"),
}


def Pieces(points):
    """The parts of a stroke, from corner to corner."""
    pieces = [[points[0]]]
    for before, point in zip(points, points[1:]):
        if point == before:
            pieces.append([])
        pieces[-1].append(point)
    return pieces


def Curve(points, steps=16):
    """A line through the points that is smooth but for its corners."""
    line = []
    for piece in Pieces(points):
        for i in range(len(piece) - 1):
            a, b, c, d = (piece[max(0, min(len(piece) - 1, i + n))] for n in (-1, 0, 1, 2))
            line += [tuple(Between(*values, step / steps) for values in zip(a, b, c, d)) for step in range(steps)]
    return line + [points[-1]]


def Between(p, q, r, s, t):
    return 0.5 * (2 * q + (r - p) * t + (2 * p - 5 * q + 4 * r - s) * t * t + (3 * q - p - 3 * r + s) * t**3)


def Length(line):
    return sum(map(math.dist, line, line[1:]))


def Spaced(line, distance):
    """Points along a line, equally far apart, with both ends."""
    if len(line) == 1:
        return line
    lengths = [0]
    for a, b in zip(line, line[1:]):
        lengths.append(lengths[-1] + math.dist(a, b))
    count = max(1, round(lengths[-1] / distance))
    points, i = [], 0
    for n in range(count + 1):
        while i + 1 < len(lengths) - 1 and lengths[i + 1] < lengths[-1] * n / count:
            i += 1
        part = (lengths[-1] * n / count - lengths[i]) / (lengths[i + 1] - lengths[i])
        points.append(tuple(p + (q - p) * part for p, q in zip(line[i], line[i + 1])))
    return points


def Dotted(stroke, distance):
    """Points along a stroke, about equally far apart, with one on every corner."""
    return stroke[:1] + [point for piece in Pieces(stroke) for point in Spaced(Curve(piece), distance)[1:]]


def Fitted(strokes, width, height, largest=math.inf):
    """The strokes around (0, 0), as large as that room allows, but enlarged no more than `largest` times."""
    xs, ys = zip(*(point for stroke in strokes for point in Curve(stroke)))
    scale = min(width / max(max(xs) - min(xs), 1), height / max(max(ys) - min(ys), 1), largest)
    x0, y0 = (max(xs) + min(xs)) / 2, (max(ys) + min(ys)) / 2
    return [[(round(scale * (x - x0), 2), round(scale * (y - y0), 2)) for x, y in stroke] for stroke in strokes]


# ---- as pieces of SVG, y up as in drawing.py; colours are SVG's ----


def Thick(strokes, colour, width, more=""):
    lines = (Curve(stroke) if len(stroke) > 1 else stroke * 2 for stroke in strokes)
    steps = " ".join("M" + " L".join(f"{x:.1f} {y:.1f}" for x, y in line) for line in lines)
    ends = 'stroke-linecap="round" stroke-linejoin="round"'
    return f'<path d="{steps}" fill="none" stroke="{colour}" stroke-width="{width}" {ends} {more}/>'


def Arrows(strokes, colour, size, distance):
    """Arrow heads along the strokes."""
    heads = []
    for piece in (piece for stroke in strokes if len(stroke) > 1 for piece in Pieces(stroke)):
        line = Curve(piece)
        points = Spaced(line, Length(line) / (8 * max(1, round(Length(line) / distance))))
        for (x, y), (toX, toY) in zip(points[4::8], points[5::8]):
            place = f"translate({x:.1f} {y:.1f}) rotate({math.degrees(math.atan2(toY - y, toX - x)):.0f}) scale({size})"
            heads.append(f'<path d="M.55 0L-.45 .5L-.2 0L-.45 -.5Z" fill="{colour}" transform="{place}"/>')
    return "".join(heads)


def Numbers(strokes, colour, size):
    """A numbered disc where each stroke begins. One that begins where another did has its number a little further on."""
    discs, taken = [], []
    for number, stroke in enumerate(strokes, 1):
        free = (point for point in Curve(stroke) if all(math.dist(point, other) >= size for other in taken))
        taken.append(next(free, stroke[0]))
        x, y = taken[-1]
        place = f'transform="translate({x:.1f} {y:.1f}) scale({size / 150:.4f}) translate(-50 -50)"'
        discs.append(f'<circle cx="{x:.1f}" cy="{y:.1f}" r="{size / 2}" fill="{colour}"/>')
        discs.append(Thick(NUMERALS[number], "white", 17, place))
    return "".join(discs)


def AsSvg(letter, colour, width):
    """The letter as thick lines, for pictures of 100 by 100, y down."""
    return Thick(STROKES[letter], colour, width, 'transform="translate(0 100) scale(1 -1)"')


def Sheet(columns=8):
    written = [*STROKES.values(), *NUMERALS, *SHAPES.values()]
    cells = (
        f'<g transform="translate({20 + 240 * (columns - 1 - n % columns)} {230 + 240 * (n // columns)}) scale(2 -2)">'
        f'{Thick(strokes, "#A6E1FF", 9)}{Arrows(strokes, "#23305C", 5, 24)}{Numbers(strokes, "#41C98A", 9)}</g>'
        for n, strokes in enumerate(written)
    )
    size = f'width="{240 * columns}" height="{240 * math.ceil(len(written) / columns)}"'
    return f'<svg xmlns="http://www.w3.org/2000/svg" {size}><rect {size} fill="white"/>{"".join(cells)}</svg>'


if __name__ == "__main__":
    print(Sheet())
