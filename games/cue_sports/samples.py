"""The five matches: each is its game's table with a rack of balls."""
import media
from drawing import Box, Disc, Draw, Group, Oval, Star, Stroke

HERE = "Games/cue_sports"
APART = 0.0725  # a little more than a ball is wide
SPOTS = {2: (0.56, 0.24), 3: (0.56, -0.24), 4: (0.56, 0), 5: (0, 0), 6: (-0.45, 0), 7: (-0.93, 0)}


def Rack(rows, tip, way):
    """The balls' numbers and places, row behind row."""
    return [(number, (tip + way * i * APART * 0.866, (j - (len(row) - 1) / 2) * APART))
            for i, row in enumerate(rows) for j, number in enumerate(row)]


def Ball(name, number, place, look, **more):
    return {"use": f"{HERE}/Ball", "name": f"Ball {name}", "place": (place[0], 0, place[1]), "rotation": (90, 0, 0),
            "CueSports.GenericBallBehaviour": {"ballId": number, **more}, "Solid": look}


def Pool(name, rows):
    balls = [Ball(number, number, place, {"picture": f"{HERE}/ball{number}"}) for number, place in Rack(rows, 0.555, 1)]
    media.Json(media.Packed(f"{HERE}/made/{name}.json"), {"use": f"{HERE}/{name}", "change": {"Balls": {"children": balls}}})


def Spot(number, place):
    return {"name": f"Spot {number}", "place": (place[0], 0, place[1]),
            "CueSports.RespotPoint": {"ballID": number, "placementPriority": 7 - number},
            "children": [{"use": f"{HERE}/Spot"}]}


def Snooker(rows):
    rack = Rack([[1] * length for length in range(1, rows + 1)], -0.53, -1)
    reds = [Ball(f"red {i + 1}", 1, place, {"colour": "#F0403C"}) for i, (_, place) in enumerate(rack)]
    colours = [Ball(number, number, place, {"picture": f"{HERE}/snooker{number}"}, dontDestroyOnPot=True) for number, place in SPOTS.items()]
    spots = [Spot(number, place) for number, place in SPOTS.items()]
    match = {"use": f"{HERE}/Snooker", "CueSports.RespotController": {"respotPoints": "Spots/*"},
             "change": {"Balls": {"children": reds + colours}, "Spots": {"children": spots}}}
    media.Json(media.Packed(f"{HERE}/made/Snooker{len(reds)}.json"), match)
    discs = "".join(f'<circle cx="{160 + z * 820:.0f}" cy="{160 + (-0.53 - x - (rows - 1) * APART * 0.433) * 820:.0f}" r="28" fill="#F0403C"/>' for _, (x, z) in rack)
    media.Svg(media.Packed(f"{HERE}/made/reds{len(reds)}.png"), 320, 320, discs)


SAID = ("فَشِلَ فِي لَمْسِ الْكُرَةِ", "سَجَّلَ الْكُرَةَ الْخَطَأَ", "لَمَسَ كُرَةً خَطَأً أَوَّلًا", "سَجَّلَ كُرَةَ الطَّابَةِ",
        "فَشِلَ فِي لَمْسِ أَرْبَعِ كُرَاتٍ عَلَى الْحَوَافِّ", "فَشِلَ فِي لَمْسِ الْحَوَافِّ")
for number, foul in enumerate(SAID, 1):  # the texts of Words.json
    media.PackedVoice(f"{HERE}/made/foul{number}", foul)

# What is woven into the cloth, and what is set into the wood around it. 1000 points are one unit of the table.
shine = [Oval(0, 0, width, height, "#FFFFFF0D") for width, height in ((2000, 960), (1500, 720), (960, 460))]
emblem = Disc(0, 0, 300, "none", stroke="#FFFFFF26", stroke_width=14), Star(0, 6, 210, "#FFFFFF26", inner=0.55, stroke="#FFFFFF26", stroke_width=10)
Draw(media.Packed(f"{HERE}/made/woven.png"), 2220, 1160, shine, emblem, Stroke("M-555 -580V580", "#FFFFFF40", 7), Disc(555, 0, 24, "#FFFFFF66"), pixels=0.6)
marks = [(x, side * 687) for x in (-840, -560, -280, 280, 560, 840) for side in (-1, 1)] + [(side * 1217, y) for y in (-290, 0, 290) for side in (-1, 1)]
holes = [(x, side * y, radius) for x, y, radius in ((-1125, 595, 70), (0, 630, 65), (1125, 595, 70)) for side in (-1, 1)]
Draw(media.Packed(f"{HERE}/made/inlay.png"), 2520, 1460, [Group(Box(0, 0, 26, 26, "Cream", 4), x=x, y=y, turn=45) for x, y in marks],
     [Disc(x, y, 2 * radius + 14, "none", stroke="#F2C14E", stroke_width=16) for x, y, radius in holes], pixels=0.6)

Pool("EightBall", [[1], [9, 2], [10, 8, 3], [11, 4, 12, 5], [13, 6, 14, 7, 15]])
Pool("NineBall", [[1], [2, 3], [4, 9, 5], [6, 7], [8]])
for rows in (3, 4, 5):
    Snooker(rows)
