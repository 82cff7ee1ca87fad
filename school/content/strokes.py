"""How the letters are written: strokes in the order of the hand, in a field of 100 by 100, y up."""

DISH = [(86, 60), (83, 43), (66, 34), (47, 32), (27, 36), (16, 47), (14, 60)]
HOOK = [(24, 68), (42, 74), (70, 70), (48, 60), (32, 42), (34, 20), (54, 9), (78, 15)]
TEETH = [
    (90, 58),
    (87, 42),
    (79, 40),
    (75, 56),
    (72, 42),
    (64, 40),
    (59, 57),
    (56, 38),
    (50, 20),
    (34, 11),
    (18, 18),
    (11, 36),
    (13, 48),
]
LOOP_AND_BOWL = [
    (56, 42),
    (66, 57),
    (81, 60),
    (90, 49),
    (80, 39),
    (58, 38),
    (53, 46),
    (51, 28),
    (38, 12),
    (20, 15),
    (11, 33),
    (13, 46),
]
LYING_LOOP = [(36, 39), (52, 57), (73, 60), (84, 49), (72, 39), (45, 38), (18, 38)]
EYE = [(64, 74), (50, 78), (40, 68), (46, 57), (64, 56), (44, 48), (30, 32), (36, 14), (56, 7), (76, 14)]
CHAIR = [(74, 72), (62, 78), (50, 68), (56, 57), (71, 51), (70, 34), (54, 21), (34, 21), (20, 34), (18, 50)]

STROKES = {
    "alif": [[(50, 90), (50, 14)]],
    "ba": [DISH, [(49, 13)]],
    "ta": [DISH, [(57, 66)], [(41, 66)]],
    "tha": [DISH, [(57, 62)], [(41, 62)], [(49, 76)]],
    "jim": [HOOK, [(56, 34)]],
    "hah": [HOOK],
    "kha": [HOOK, [(46, 92)]],
    "dal": [[(46, 74), (60, 57), (65, 40), (55, 31), (32, 31)]],
    "dhal": [[(46, 74), (60, 57), (65, 40), (55, 31), (32, 31)], [(50, 92)]],
    "ra": [[(62, 58), (63, 40), (53, 22), (34, 11)]],
    "zay": [[(62, 58), (63, 40), (53, 22), (34, 11)], [(61, 76)]],
    "sin": [TEETH],
    "shin": [TEETH, [(82, 74)], [(66, 74)], [(74, 88)]],
    "sad": [LOOP_AND_BOWL],
    "dad": [LOOP_AND_BOWL, [(73, 78)]],
    "tah": [LYING_LOOP, [(40, 92), (40, 40)]],
    "zah": [LYING_LOOP, [(40, 92), (40, 40)], [(64, 78)]],
    "ayn": [EYE],
    "ghayn": [EYE, [(52, 95)]],
    "fa": [
        [(74, 56), (66, 68), (57, 60), (64, 49), (75, 54), (72, 40), (52, 33), (28, 35), (15, 46), (14, 58)],
        [(65, 88)],
    ],
    "qaf": [
        [(72, 56), (63, 66), (54, 57), (62, 47), (73, 53), (70, 30), (52, 14), (32, 15), (20, 30), (20, 46)],
        [(71, 84)],
        [(55, 84)],
    ],
    "kaf": [
        [(78, 90), (77, 60), (73, 39), (52, 33), (28, 35), (18, 45), (17, 56)],
        [(56, 72), (44, 66), (55, 59), (43, 51)],
    ],
    "lam": [[(68, 92), (68, 50), (62, 26), (44, 13), (26, 21), (22, 42)]],
    "mim": [[(52, 58), (64, 60), (67, 48), (56, 42), (46, 50), (40, 40), (37, 24), (37, 6)]],
    "nun": [[(78, 58), (75, 36), (58, 19), (38, 18), (24, 34), (23, 56)], [(50, 60)]],
    "ha": [[(48, 74), (64, 60), (66, 42), (50, 34), (35, 43), (38, 60), (48, 74)]],
    "waw": [[(66, 54), (57, 66), (47, 57), (54, 46), (66, 52), (62, 32), (46, 18), (27, 13)]],
    "ya": [CHAIR, [(53, 6)], [(37, 6)]],
}


def Curve(points, steps=16):
    """A smooth line through the points."""
    if len(points) < 2:
        return points
    line = []
    for i in range(len(points) - 1):
        a, b, c, d = (points[max(0, min(len(points) - 1, i + n))] for n in (-1, 0, 1, 2))
        for step in range(steps):
            t = step / steps
            line.append(
                tuple(
                    0.5 * (2 * q + (r - p) * t + (2 * p - 5 * q + 4 * r - s) * t * t + (3 * q - p - 3 * r + s) * t**3)
                    for p, q, r, s in zip(a, b, c, d)
                )
            )
    return line + [points[-1]]


def Spaced(line, distance):
    """Points along a line, equally far apart, with both ends."""
    lengths = [0]
    for (x0, y0), (x1, y1) in zip(line, line[1:]):
        lengths.append(lengths[-1] + ((x1 - x0) ** 2 + (y1 - y0) ** 2) ** 0.5)
    count = max(1, round(lengths[-1] / distance))
    points, i = [], 0
    for n in range(count + 1 if len(line) > 1 else 1):
        while i + 1 < len(lengths) - 1 and lengths[i + 1] < lengths[-1] * n / count:
            i += 1
        if len(line) == 1:
            return line
        part = (lengths[-1] * n / count - lengths[i]) / (lengths[i + 1] - lengths[i])
        points.append(tuple(p + (q - p) * part for p, q in zip(line[i], line[i + 1])))
    return points


def AsSvg(letter, colour, width):
    """The letter as thick lines, for pictures of 100 by 100."""
    paths = []
    for stroke in STROKES[letter]:
        line = Curve(stroke) if len(stroke) > 1 else stroke * 2
        paths.append("M" + " L".join(f"{x:.1f} {100 - y:.1f}" for x, y in line))
    return (
        f'<path d="{" ".join(paths)}" fill="none" stroke="{colour}" stroke-width="{width}" '
        'stroke-linecap="round" stroke-linejoin="round"/>'
    )
