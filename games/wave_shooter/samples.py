"""The wave shooter's sky, saucer, creatures, shots and sounds. 100 pixels are about half a unit of its world."""
import media
import sounds
from drawing import Box, Clipped, Disc, Draw, Figure, Group, Oval, Path, Polygon, Star, Stroke
from sounds import Glide, Knock, Mix, Notes, Rush


def Picture(name, width, height, *shapes, **more):
    Draw(media.Packed(f"Games/wave_shooter/made/{name}.png"), width, height, *shapes, **more)


def Haze(x, y, width, height, colour):
    stops = f'<stop stop-color="{colour}50"/><stop offset="1" stop-color="{colour}00"/>'
    return [f'<radialGradient id="h{colour[1:]}">{stops}</radialGradient>', Oval(x, y, width, height, f"url(#h{colour[1:]})")]


def Planet(x, y, size, fill, *marks):
    ball = Disc(0, 0, 200, fill)
    return Group(ball, Clipped(Disc(0, 0, 200, "White"), marks, Path("M-120 -20Q20 -90 70 110H140V-140H-120Z", "#14204A30")), x=x, y=y, scale=size / 200)


def Asleep(y, size):
    """The sleeping face of a planet."""
    lids = [Stroke(f"M{x - 15} 0q15 -16 30 0", "#14204AA0", 7) for x in (-34, 34)]
    return Group(lids, Stroke("M-12 -26q12 -12 24 0", "#14204AA0", 7), [Disc(x, -20, 24, "#FF9AD260") for x in (-56, 56)], y=y, scale=size / 200)


Picture("sky", 2600, 1500, Box(0, 0, 2600, 1500, ("#1B1F6E", "#5A35A8")), Haze(-700, 300, 1900, 1100, "#4CB8F5"), Haze(750, -350, 2000, 1100, "#FF7FC4"),
        Haze(900, 600, 1100, 600, "#7FE3C8"), pixels=0.5)
Picture("striped_planet", 440, 440, Planet(0, 0, 420, ("#9A7FF0", "#6450C4"), [Box(0, y, 220, 18, "#FFFFFF28", 9) for y in (-64, 62)]), Asleep(30, 420))
Picture("moon", 300, 300, Planet(0, 0, 280, ("#5FA8EA", "#3F6FC4"), [Disc(x, y, s, "#14204A24") for x, y, s in ((-50, 55, 40), (62, 34, 30), (-40, -64, 26))]), Asleep(6, 280))
rings = [Oval(0, 0, wide, wide * 0.26, "none", stroke=colour, stroke_width=22) for wide, colour in ((380, "#FFE3A0"), (310, "#FFB98A"))]
before = Clipped(Box(0, -60, 440, 120, "White"), rings)
Picture("ringed", 440, 300, Group(rings, Planet(0, 0, 200, ("#FFC27A", "#F08A5D"), [Box(0, 60, 220, 16, "#FFFFFF30", 8)]), before, turn=-14))
Picture("shooting_star", 420, 60, Path("M150 10L-200 0L150 -10Z", "#FFFFFF70"), Star(160, 0, 54, "#FFF3C4", tips=4, inner=0.4))
Picture("twinkle", 48, 48, Star(0, 0, 46, "White", tips=4, inner=0.35))

Picture("ship", 380, 300,
        Oval(0, -78, 170, 70, "#7FE3FF"),
        Disc(0, 30, 210, "#CFF1FFD0", stroke="White", stroke_width=8), Figure("owl", 0, 32, 170),
        Stroke("M-72 70Q-60 105 -25 114", "#FFFFFFC0", 10),
        Oval(0, -45, 360, 104, ("Coral", "CoralDeep"), stroke="White", stroke_width=6), Oval(0, -16, 220, 34, "Cream"),
        [Disc(x, -66 + abs(x) / 7, 28, "Sun") for x in (-125, -65, 0, 65, 125)])
Picture("turret", 120, 120, Polygon([(-30, 38), (42, 0), (-30, -38), (-14, 0)], "Sun", stroke="White", stroke_width=9))
Picture("shield", 320, 320, Disc(0, 0, 300, "#7FE3FF30", stroke="#A6E1FFA0", stroke_width=6), Stroke("M96 115A150 150 0 0 0 96 -115", "White", 14))
Picture("bar", 120, 20, Box(0, 0, 120, 20, "White", 10))


def Eye(x, y, size):
    return [Disc(x, y, size, "White"), Disc(x, y - size / 10, size / 2, "Ink"), Disc(x + size / 10, y, size / 6, "White")]


def Grin(y, width=60):
    return Path(f"M{-width / 2} {y}Q0 {y - width * 0.8} {width / 2} {y}Z", "Ink")


def Feelers(colour, *tips):
    return [[Stroke(f"M{x / 2} 40L{x} {y}", colour, 12), Disc(x, y, 30, "Sun")] for x, y in tips]


def Feet(colour, y, *places):
    return [Oval(x, y, 44, 70, colour) for x in places]


CREATURES = {
    "blob": [Feelers("LeafDeep", (-55, 115), (55, 115)), Feet("LeafDeep", -80, -60, 0, 60), Oval(0, 0, 210, 180, ("#7BEA9F", "Leaf")), Eye(0, 20, 88), Grin(-38)],
    "mite": [Star(0, 0, 260, "#F06BB5", tips=11, inner=0.72, stroke="#F06BB5", stroke_width=10), Disc(0, 0, 180, "#FF9AD2"), Eye(-38, 18, 68), Eye(38, 18, 68), Grin(-34, 50)],
    "dart": [Path("M40 72Q-60 80 -135 50L-85 25L-140 0L-85 -25L-135 -50Q-60 -80 40 -72Z", "#FF9F43"), Disc(50, 0, 160, ("#FFD76A", "#FF9F43")), Eye(70, 30, 54), Eye(70, -30, 54)],
    "squid": [[Stroke(f"M{x} -20q-22 -35 0 -55t0 -45", "SkyDeep", 26) for x in (-66, -22, 22, 66)],
              Path("M-110 -35Q-115 120 0 120T110 -35Q0 -60 -110 -35Z", ("SkyLight", "Sky")), Eye(-42, 42, 62), Eye(42, 42, 62), Disc(0, -12, 32, "Ink")],
    "robot": [Feelers("MistDeep", (0, 120)), Box(0, -5, 250, 56, "Coral", 28), Feet("MistDeep", -90, -45, 45), Box(0, 0, 200, 170, ("White", "MistDeep"), 48),
              Box(0, 18, 156, 80, "Ink", 36), Disc(-36, 18, 40, "#7FE3FF"), Disc(36, 18, 40, "#7FE3FF"), Box(0, -50, 80, 16, "InkSoft", 8)],
    "king": [Feet("#B25BE0", -92, -88, -44, 0, 44, 88), Oval(0, -12, 250, 190, ("#E9A5FF", "#C56FF0")),
             Polygon([(-55, 70), (-68, 128), (-30, 102), (0, 134), (30, 102), (68, 128), (55, 70)], "Sun", stroke="SunDeep", stroke_width=5),
             Eye(-66, 8, 54), Eye(0, 24, 66), Eye(66, 8, 54), Grin(-40, 84), Box(-14, -47, 16, 14, "White", 3), Box(14, -47, 16, 14, "White", 3)],
}
for name, shapes in CREATURES.items():
    Picture(name, 290, 290, shapes, pixels=1.6 if name == "king" else 1)

Picture("bolt", 120, 60, Oval(0, 0, 118, 56, "#FFC93C60"), Box(8, 0, 86, 28, "Sun", 14), Box(18, 0, 50, 12, "White", 6))
Picture("ripple", 100, 100, Disc(0, 0, 96, "#7FE3FF50"), Disc(0, 0, 62, "none", stroke="#7FE3FF", stroke_width=16))
Picture("comet", 130, 90, Path("M30 30L-62 0L30 -30Z", "#7BEA9F90"), Star(22, 0, 80, "White", stroke="#7BEA9F", stroke_width=6))
Picture("goo", 100, 100, Disc(0, 0, 98, "#FF4F8B50"), Disc(0, 0, 68, "#FF4F8B", stroke="White", stroke_width=5), Disc(-11, 11, 18, "#FFFFFFB0"))

for name, figure, rim in (("speed", "high-voltage", "Sun"), ("guard", "shield", "Sky"), ("health", "red-heart", "Coral"), ("weapon", "rocket", "Leaf"),
                          ("double", "gem-stone", "Grape"), ("magnet", "magnet", "Coral"), ("ghost", "ghost", "Grape")):
    Picture(f"item_{name}", 220, 220, Disc(0, 0, 216, "#FFFFFF40"), Disc(0, 0, 180, "Ink" if name == "ghost" else "White", stroke=rim, stroke_width=14), Figure(figure, 0, 0, 124))

for name, sound in {
    "pew": lambda: [0.25 * value for value in Glide(900, 500, 0.08)],
    "blub": lambda: [0.5 * value for value in Glide(220, 380, 0.14)],
    "puff": lambda: Mix(Knock(420, 0.12), Rush(0.2, 0.15, 0)),
    "wave": lambda: Notes(67, 72, 76),
}.items():
    sounds.Save(f"Games/wave_shooter/made/{name}", sound)
