"""The land through which the games path leads: a term of meadows, one of islands, and one up through the clouds to the
stars. Heights count from the bottom of the way, as in Scenes/GamesPathScene.json; the land is as wide as the screen."""
import media
from drawing import Box, Cloud, Draw, Group, Oval, Path, Scattered, Star, Stroke

MADE = "home/games_path/made"
WIDTH, HEIGHT, COLUMNS = 2600, 7436, (0.14, 0.38, 0.62, 0.86)
ISLAND_ROWS, CLOUD_ROWS = (2650, 3250, 3850, 4450), (5300, 5830)
SIGHTS = {  # height: what stands between the columns there
    180: "house-with-garden - sunflower",
    680: "deciduous-tree cow tulip",
    1150: "ewe mosque deciduous-tree",
    1620: "evergreen-tree tent horse",
    2110: "umbrella-on-ground - palm-tree",
    2950: "dolphin sailboat tropical-fish",
    3550: "turtle spouting-whale ship",
    4150: "sailboat octopus blowfish",
    4760: "passenger-ship - sun",
    5570: "kite airplane rainbow",
    6100: "parachute rocket crescent-moon",
    6630: "satellite ringed-planet comet",
    7230: "flying-saucer glowing-star full-moon-face",
}


def Layer(top, bottom, fill):
    return Box(0, (top + bottom) / 2, WIDTH, top - bottom + 4, fill)


def Below(y, swing, fill):
    return Path(f"M-1300 0V{y}q325 {swing} 650 0t650 0t650 0t650 0V0Z", fill)


def Places(rows):
    return [((part - 0.5) * WIDTH, y) for y in rows for part in COLUMNS]


def Sight(name, part, y):
    place = {"anchors": [part, 0, part, 0], "at": [0, y], "size": [200, 200]}
    return {"name": f"{name}{y}", "rect": place, "Image": {"picture": f"pictures/{name}", "keepAspect": True, "takesTouches": False}}


sky = Layer(HEIGHT, 6300, ("#1E1B57", "#4B3BA6")), Layer(6300, 5500, ("#4B3BA6", "#5FB4F0")), Layer(5500, 4700, ("#5FB4F0", "#D5F1FF"))
stars = [Star(x, y, 22 + x % 20, "#FFF3B0") for x, y in Scattered(70, HEIGHT, 6000, 1, -1300, 1300)]
clouds = [Cloud(x, y - 120, 1.25) for x, y in Places(CLOUD_ROWS)]
waves = [Stroke(f"M{x} {y}q25 22 50 0t50 0", "#FFFFFF60", 9) for x, y in Scattered(90, 4640, 2400, 2, -1300, 1300)]
islands = [(Oval(x, y - 100, 530, 270, "#FFFFFF40"), Oval(x, y - 90, 460, 220, "#F8E2A8")) for x, y in Places(ISLAND_ROWS)]
shore = Below(2340, 70, "#FFFFFF80"), Below(2300, 70, "#F8E2A8")
greens = "#A5DE8B", "#8AD27A", "#A0DB86", "#7FCB72", "#95D67E"
meadows = [Below(2040 - 460 * n, 130 * (-1) ** n, green) for n, green in enumerate(greens)]
land = Group(sky, stars, clouds, Layer(4700, 2200, ("#2F9BE0", "#52CBE6")), waves, islands, shore, meadows, y=-HEIGHT / 2)
Draw(media.Packed(f"{MADE}/land.png"), WIDTH, HEIGHT, land, pixels=0.4)

sights = [Sight(name, part, y) for y, names in SIGHTS.items() for name, part in zip(names.split(), (0.26, 0.5, 0.74)) if name != "-"]
media.Json(media.Packed(f"{MADE}/Land.json"), {"rect": {}, "Image": {"picture": f"{MADE}/land", "takesTouches": False}, "children": sights})
