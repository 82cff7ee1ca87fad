"""Mountains by morning, evening and night, and a course through each."""
import math

import media
from drawing import Box, Clipped, Cloud, Disc, Draw, Figure, Group, Oval, Path, Polygon, Scattered, Skyline, Star, Stroke
from sounds import Hum, Save

HOME = "Games/airplane_side_scroller"
STRIP = 2000  # 100 points are one unit
GROUND = -4


def Picture(name, width, height, *shapes, pixels=1.3):
    Draw(media.Packed(f"{HOME}/made/{name}.png"), width, height, *shapes, pixels=pixels)
    return f"{HOME}/made/{name}"


PLANE = [Polygon([(-56, 4), (-84, 48), (-64, 48), (-30, 12)], "#E0453A", stroke="#E0453A", stroke_width=10), Figure("owl", 10, 32, 64),
         Path("M-86 8Q-30 22 46 22Q84 18 84 -4T46 -32Q-20 -34 -86 -2Z", ("#FF8577", "#E0453A"), stroke="White", stroke_width=4),
         Path("M42 -6L4 -52H-20L-4 -6Z", "White", stroke="White", stroke_width=8), Star(-44, 1, 24, "Sun"), Oval(92, -4, 10, 80, "#FFFFFFC0"), Disc(86, -4, 17, "Sun")]
Picture("plane", 200, 140, PLANE, pixels=2.2)
POLE = [Box(0, 0, 12, 300, "Cream", 6), Disc(0, 150, 28, "Sun")]
for name, colour in (("flag", "White"), ("flag_reached", "Leaf")):
    Picture(name, 260, 340, POLE, Path("M6 130L118 84L6 38Z", colour, stroke="Ink", stroke_width=5))
CHECKS = [Box(x * 36 - 18, y * 36, 36, 36, "White" if (x + y) % 2 else "Ink") for x in (0, 1) for y in range(-17, 18)]
Picture("goal", 300, 1240, CHECKS)
Picture("goal_reached", 300, 1240, CHECKS, [Figure("balloon", (-95, 95)[n % 2], y, 150) for n, y in enumerate(range(-400, 500, 160))])
Picture("boost", 150, 150, Disc(0, 0, 136, "Leaf", stroke="White", stroke_width=10), Stroke("M-32 30L-4 0L-32 -30M6 30L34 0L6 -30", "White", 15))
Picture("star", 130, 130, Disc(0, 0, 128, "#FFFFFF40"), Star(0, -3, 104, ("#FFE070", "#F5A91F"), stroke="#C9820E", stroke_width=5))
Picture("gust", 160, 160, Stroke("M0 -70V70M-24 44L0 70L24 44", "White", 10))
for name, tip in (("bird_up", 52), ("bird_down", -40)):
    Picture(name, 120, 120, Polygon([(-20, 0), (-54, 14), (-50, -12)], "SkyDeep"), Oval(0, -4, 70, 52, "White"), Disc(26, 14, 38, "White"), Disc(32, 18, 8, "Ink"),
            Polygon([(42, 18), (58, 11), (42, 6)], "Sun"), Polygon([(12, 0), (-22, tip), (-22, 0)], "Sky", stroke="Sky", stroke_width=8))
Save(f"{HOME}/made/engine", lambda: Hum(45, 6))

# ---- three lands ----

HILL = [(x, round(250 * math.cos(x / 400 * math.pi / 2) ** 2)) for x in range(-400, 401, 10)]
ISLAND = [(-210, 50), (-110, -50), (0, -110), (120, -45), (210, 50)]


def Peak(x, top, fill, snow):
    outline = Polygon([(x - top - 600, -600), (x, top), (x + top + 600, -600)], fill)
    return [outline, Clipped(outline, Polygon([(x - 200, top), *((x + 60 * n, top - 110 - 40 * (n % 2)) for n in range(-3, 4)), (x + 200, top)], snow))]


def Land(number, sky, light, peaks, snow, woods, grass, earth):
    """Draws the pictures of a land, and returns its backdrop and ground."""
    heaven = [Box(0, 0, 2800, 1240, sky), light]
    far = [Group([Peak(x, top, peaks, snow) for x, top in ((-700, 90), (-150, -60), (450, 160))], x=x) for x in (-STRIP, 0, STRIP)]
    near = [Skyline(STRIP, -390, woods, (2, 40), (3, 20)), [Polygon([(x - 45, -450), (x, y), (x + 45, -450)], woods) for x, y in Scattered(22, -230, -320, number, -950, 950)]]
    clouds = [Cloud(x, y, size, "#FFFFFF") for x, y, size in ((-600, 380, 0.8), (100, 260, 0.5), (650, 450, 0.65))]
    Picture(f"land{number}", 2800, 1200, heaven, far, [Group(near, x=x) for x in (-1000, 1000)], pixels=0.8)
    Picture(f"hill{number}", 820, 600, Polygon([(-400, -20), *HILL, (400, -20)], grass), Figure("blossom", -90, 120, 44), Figure("tulip", 110, 70, 50))
    Picture(f"island{number}", 460, 260, Polygon(ISLAND, earth, stroke=earth, stroke_width=24), Box(0, 62, 450, 52, grass, 26), Figure("blossom", -120, 100, 44),
            [Oval(x, y, 44, 22, "#00000020") for x, y in ((-80, -10), (10, -60), (90, 0))])
    layers = [("Sky", 1, Picture(f"sky{number}", 2800, 1240, heaven, pixels=0.6)), ("Clouds", 0.9, Picture("clouds", STRIP, 1240, Group(clouds, opacity=0.3), pixels=0.5)),
              ("Peaks", 0.8, Picture(f"peaks{number}", STRIP, 1240, far, pixels=0.6)), ("Woods", 0.5, Picture(f"woods{number}", STRIP, 1240, near, pixels=0.6))]
    turf = Picture(f"ground{number}", 1000, 200, Box(0, 0, 1010, 210, earth), Group(Skyline(1000, -50, grass, (10, 8)), turn=180), pixels=1)
    return [{"name": name, "place": [0, 1], "order": n - 20, "SideFlightBackground": {"cameraPosMultiplier": part},
             "Sprite": {"picture": picture, "size": [200, 12.4], "repeat": [10, 1], "pivot": [0.2, 0.5]} if n else {"picture": picture, "size": [28, 12.4]}}
            for n, (name, part, picture) in enumerate(layers)] + [
        {"name": "Ground", "place": [90, GROUND - 1], "order": 2, "Sprite": {"picture": turf, "size": [280, 2], "repeat": [28, 1]},
         "BoxCollider": [{"size": [280, 2], "friction": 1}, {"at": [-115, 20], "size": [2, 40]}]}]


SUN = [Disc(420, 330, 300, "#FFFFFF40"), Disc(420, 330, 200, "#FFF6C9")]
NIGHT = [Figure("crescent-moon", 450, 330, 170), [Disc(x, y, 8, "#FFFFFFA0") for x, y in Scattered(50, 600, 0, 2, -1400, 1400)]]
LANDS = [Land(1, ("#3FA9F0", "#D8F3FF"), SUN, "#9CC4EE", "#F2FAFF", "#86CDB4", "#4FBF6B", "#9A6238"),
         Land(2, ("#8A6FE0", "#FFC2A8"), Group(SUN, y=-150), "#B58FD6", "#FFE6EE", "#9673C0", "#58B078", "#7C4B3C"),
         Land(3, ("#16205A", "#5468C4"), NIGHT, "#4353A8", "#A9B8F0", "#2F3E8C", "#49B3A0", "#8A6A78")]

# ---- courses: stars lie on a wave; hills stand below its crests, islands float above its troughs ----


def Part(kind, x, y, **more):
    return {"use": f"{HOME}/parts/{kind}", "place": [round(x, 2), round(y, 2)], **more}


def Course(number, swing, wave, room, winds, boosts, crashes):
    """The way swings up and down once in `wave` units, and has `room` above and below."""
    Way = lambda x: 0.5 + swing * math.sin(math.tau * x / wave)
    Outline = lambda points: {"points": [[x / 100, y / 100] for x, y in points], "friction": 1}
    crests, troughs = (range(round(wave * part), 145, wave) for part in (0.25, 0.75))
    top = 0.5 + swing - room
    parts = [{"name": "Ground", "place": [x, GROUND], "scale": [1.3, (top - GROUND) / 2.5, 1], "order": 1, "PolygonCollider": Outline(HILL[::8]),
              "Sprite": {"picture": f"{HOME}/made/hill{number}", "size": [8.2, 6]}} for x in crests]
    parts += [{"name": "Ground", "place": [x, Way(x) + room + 1.1], "order": 1, "PolygonCollider": Outline([*ISLAND, (210, 85), (-210, 85)]),
               "Sprite": {"picture": f"{HOME}/made/island{number}", "size": [4.6, 2.6]}} for x in troughs]
    parts += [Part("Wind", x, 1) for x in winds]
    flags = [*range(0, 130, wave), 150]
    for start, end in zip(flags, flags[1:]):
        things = [Part("SpeedPickup" if x in boosts else "StarPickup", x - start, Way(x) - GROUND) for x in range(start + 8, end - 2, 5)]
        things += [Part("Bird", x - start, top - GROUND + 0.25) for x in crests if start <= x < end]
        parts.append(Part("CheckPoint", start, GROUND, children=things))
    parts.append(Part("Goal", 150, 1))
    return {"name": f"Stage{number}", "hidden": True, "SideFlightLevel": {"timeGoal": 25, "crashMax": crashes}, "children": LANDS[number - 1] + parts}


media.Json(media.Packed(f"{HOME}/made/Stages.json"), {"children": [
    Course(1, 0.9, 50, 3.6, [], [133], 3), Course(2, 1.4, 50, 2.8, [72], [83], 2), Course(3, 1.7, 40, 2.4, [58, 98], [73, 143], 1)]})
