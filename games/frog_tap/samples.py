"""Four worlds, each a clearing between two trunks, with its frog, its platforms, its fly and what drifts by."""
import media
from drawing import BOTTOM, HIGH, TOP, Band, Box, Disc, Draw, Figure, Group, Hills, Oval, Path, Polygon, Scattered, Stroke
from page_scenes import Room
from sounds import Glide, Knock, Mix, Notes, Save

MADE = "Games/frog_tap/made"
WALL = 432  # from the middle to a trunk

# skin, sky, far and near land, trunk, platform, what grows there, what drifts, the fly
WORLDS = {
    "pond": ("#5FCB4E", ("#8FDDF0", "#E6FAD8"), "#A5DDA0", "#4DB7C9", "#9A6B45", "#2FA866", ("deciduous-tree", "lotus", "herb"), ("cloud", "leaf-fluttering-in-wind"), "fly"),
    "desert": ("#FF9D3C", ("#FFC98A", "#FFF3D0"), "#F5CF8A", "#E8B060", "#B9703F", "#D0653C", ("palm-tree", "cactus", "rock"), ("cloud", "feather"), "honeybee"),
    "snow": ("#4C9DF5", ("#A9C8F7", "#EFF7FF"), "#D3E4FA", "#FFFFFF", "#7C88B0", "#52B5E0", ("evergreen-tree", "snowman", "penguin"), ("cloud", "snowflake"), "lady-beetle"),
    "night": ("#F078C8", ("#2B2F78", "#7C62C4"), "#54489E", "#373478", "#4A3568", "#FFC93C", ("evergreen-tree", "mushroom", "hedgehog"), ("star", "sparkles"), "butterfly"),
}


def Picture(name, width, height, *shapes, **more):
    Draw(media.Packed(f"{MADE}/{name}.png"), width, height, *shapes, **more)


def Trunk(trunk, crown):
    knots = [Stroke(f"M{x} {y}v{90 + x % 70}", "#00000022", 10) for x, y in Scattered(12, 600, -760, 3, WALL + 25, WALL + 125)]
    leaves = [Disc(x, y, 250, crown) for x, y in ((560, 760), (720, 800), (900, 850))]
    return Box(WALL + 75, 0, 150, HIGH, trunk), Box(WALL + 14, 0, 28, HIGH, "#FFFFFF28"), knots, leaves


def Head(skin):
    eyes = [(Disc(x, 62, 68, skin), Disc(x, 64, 50, "White"), Disc(x, 70, 26, "Ink"), Disc(x + 5, 76, 9, "White")) for x in (-42, 42)]
    return Path("M-88 0Q-88 62 0 62T88 0Q0 -22 -88 0Z", skin), eyes, [Oval(x, 14, 26, 15, "#FF8FA0") for x in (-62, 62)], Stroke("M-46 8Q0 -18 46 8", "Ink", 6)


def Belly(skin):
    legs = [(Oval(x, -52, 64, 70, skin), Oval(x, -52, 64, 70, "#00000020"), Oval(x * 1.15, -84, 70, 22, skin)) for x in (-68, 68)]
    return legs, Oval(0, -28, 160, 116, skin), Oval(0, -50, 92, 62, "#FFF8D8"), Oval(0, -2, 110, 26, "#B0304A")


for name, (skin, sky, far, near, trunk, pad, plants, drifting, fly) in WORLDS.items():
    land = Hills([-60, -220, -40, -260, -330, -240, -60, -200, -80], far), Hills([-400, -440, -390, -450, -400], near)
    places = (0, 862, -260, 300), (0, 1450, -180, 480), (1, 850, -590, 230), (2, 1260, -570, 240)
    growing = [Figure(plants[n], side * x, y, size, mirrored=side < 0) for side in (-1, 1) for n, x, y, size in places]
    trunks = [Group(Trunk(trunk, pad), mirrored=mirrored) for mirrored in (False, True)]
    Room(f"{MADE}/{name}", Band(TOP, BOTTOM, sky), land, growing, trunks, pixels=0.5, free=975)
    Picture(f"{name}_platform", 400, 80, Box(0, -8, 384, 60, trunk, 30), Box(0, 14, 400, 46, pad, 23), Box(0, 24, 330, 10, "#FFFFFF55", 5))
    Picture(f"{name}_head", 240, 220, Head(skin))
    Picture(f"{name}_belly", 240, 220, Belly(skin))
    Picture(f"{name}_frog", 240, 220, Belly(skin), Head(skin), pixels=1.5)
    parts = {f"Figure/{part.title()}": {"Sprite": {"picture": f"{MADE}/{name}_{part}"}} for part in ("head", "belly")}
    media.Json(media.Packed(f"{MADE}/Frog_{name}.json"), {"use": "Games/frog_tap/Frog", "name": f"Frog_{name}", "change": parts})
    looks = {"Fly/Body": {"Sprite": {"picture": f"pictures/{fly}"}}}
    media.Json(media.Packed(f"{MADE}/Fly_{name}.json"), {"use": "Games/frog_tap/FlyHolder", "name": f"Fly_{name}", "change": looks})
    for kind, picture, size in zip(("Large", "Small"), drifting, (0.8 if name == "night" else 2, 0.5)):
        sprite = {"picture": f"pictures/{picture}", "size": [size, size], "tint": "#FFFFFF90"}
        media.Json(media.Packed(f"{MADE}/{kind}_{name}.json"), {"order": 1, "Sprite": sprite, "frog_tap.BackgroundElement": {"minY": 0.5}})

thorns = [Polygon([(x - 36, -30), (x, 56), (x + 36, -30)], ("#F58AA0", "#8E3A70")) for x in range(-396, 397, 72)]
Picture("thorns", 864, 120, thorns, Box(0, -42, 864, 36, "#6B2D5C"))

Save(f"{MADE}/tongue", lambda: Glide(300, 900, 0.16))
Save(f"{MADE}/land", lambda: Mix(Knock(260), Notes(72, 79)))
