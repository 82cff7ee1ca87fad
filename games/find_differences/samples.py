"""Eleven pairs of pictures, and the gallery in which they hang.

A picture has four rows of things, from the sky to the front. In the second picture `cow>horse` is another thing,
`cow-` is gone, `cow*` has other colours and `cow<` is half as large.
"""
import random
import re

import media
import page_scenes
from drawing import BOTTOM, TOP, Across, Band, Box, Cloud, Disc, Draw, Figure, Group, Oval, Path, Polygon, Scattered, Standing, Star, Stroke
from sounds import Glide, Mix, Notes, Save

MADE = "Games/find_differences/made"
WIDTH, HEIGHT, FINGERTIP = 940, 1020, 190
ROWS = [(360, 160), (105, 250), (-160, 200), (-390, 170)]  # height and size
SPARE = 40  # a spot is larger than its thing by this much


def Land(y, fill, swing=40):
    return Path(f"M-480 -520V{y}C-250 {y + 2 * swing} -100 {y + swing} 0 {y}S300 {y - swing} 480 {y + swing}V-520Z", fill)


def Strewn(count, top, bottom, one):
    return [one(x, y) for x, y in Scattered(count, top, bottom, count, -460, 460)]


def Open(sky, far, middle, near, *more):
    return Box(0, 255, WIDTH, 510, sky), Box(0, -255, WIDTH, 510, sky[1]), Land(70, far), Land(-90, middle, -30), Land(-330, near, 20), more


def Room(wall, floor, *more):
    stripes = [Box(x, 250, 50, 540, "#FFFFFF30") for x in range(-450, 470, 100)]
    boards = [Stroke(f"M{x} -20L{x * 1.7} -520", "#14204A18", 4) for x in range(-440, 470, 110)]
    shelf = Box(0, 280, 900, 22, "#B9793F", 10)
    return Box(0, 0, WIDTH, HEIGHT, wall), stripes, Box(0, -255, WIDTH, 510, floor), boards, Box(0, 5, WIDTH, 26, "Cream"), shelf, more


DAY, NIGHT = ("#6CC3F5", "#DDF4FF"), ("#1B2460", "#4A4C9E")
CLOUDS = Cloud(-230, 230, 0.6, "#FFFFFF90"), Cloud(250, 450, 0.5, "#FFFFFF90")
TUFTS = Strewn(22, -40, -490, lambda x, y: Stroke(f"M{x - 10} {y + 16}l10 -16l2 22m-2 -22l13 15", "#2F8F4E60", 5))
STARS = Strewn(30, 490, 130, lambda x, y: Star(x, y, 12 + x % 12, "#FFF3B0"))
GREENS = "#A5DE8B", "#86CF76", "#6CBF66"
WAVES = Strewn(10, 40, -60, lambda x, y: Stroke(f"M{x} {y}q15 14 30 0t30 0", "#FFFFFF90", 5))
ROAD = Box(0, -200, WIDTH, 190, "#6B7288"), [Box(x, -200, 70, 10, "White", 5) for x in range(-420, 470, 140)]

SCENES = [
    (Open(DAY, *GREENS, CLOUDS, TUFTS), "sun dove- kite* balloon-", "house-with-garden deciduous-tree>evergreen-tree tractor*", "cow>horse ewe- goat donkey", "rooster>duck sunflower- baby-chick rabbit>cat"),
    (Open(("#8FDDF5", "#D2F4FC"), "#B5E8F5", "#F3DFA6", "#EBCF86", Strewn(20, 490, 100, lambda x, y: Disc(x, y, 14 + x % 16, "#FFFFFF60"))), "tropical-fish* jellyfish- fish blowfish>squid", "dolphin whale>shark turtle<", "coral* octopus anchor- seal", "crab- spiral-shell lobster>shrimp gem-stone-"),
    (Room("#BFDDF7", "#F7E2BE"), "teddy-bear- books* alarm-clock>trophy artist-palette", "couch-and-lamp* potted-plant- chair", "locomotive>fire-engine drum< wrapped-gift* robot", "soccer-ball>basketball yo-yo- puzzle-piece cat"),
    (Open(DAY, "#4CB8F5", "#FBE7B0", "#F5D98E", CLOUDS, WAVES), "sun dove- parachute* small-airplane>helicopter", "sailboat- desert-island spouting-whale<", "umbrella-on-ground* castle palm-tree- tent", "bucket* crab>turtle watermelon volleyball-"),
    (Open(("#FFB36B", "#FFE9B8"), "#F3C983", "#FBE3B0", "#F7D696", Strewn(16, -40, -490, lambda x, y: Stroke(f"M{x} {y}q25 12 50 0", "#B8742C60", 5))), "dove- sun cloud- airplane<", "palm-tree mosque cactus-", "camel>two-hump-camel tent* sport-utility-vehicle* goat", "lizard>snake amphora- teapot scorpion>hedgehog"),
    (Open(DAY, "#B9D8A8", "#D9DEE8", "#9AD485", CLOUDS, ROAD), "helicopter* cloud balloon- dove<", "school hospital>office-building house-", "automobile* bus fire-engine>ambulance taxi", "bicycle- dog>cat tulip* kick-scooter"),
    (Room("#BFE8DC", "#F6E3C0", Oval(0, -260, 920, 460, "#FF9C8C"), Oval(0, -260, 860, 410, "#FFF3E8")), "honey-pot- teapot* glass-of-milk jar>canned-food", "basket birthday-cake>pot-of-food pineapple-", "bread cheese-wedge< hot-beverage>cup-with-straw pizza", "red-apple>pear carrot- cookie banana>lemon"),
    (Open(("#9CCBF2", "#EAF5FF"), "#DCEBFA", "#EEF6FF", "#FFFFFF", Strewn(40, 490, 100, lambda x, y: Disc(x, y, 10 + x % 9, "White"))), "cloud-with-snow snowflake- owl>dove aerial-tramway*", "snow-capped-mountain evergreen-tree< hut-", "snowman-without-snow deer>llama sled* penguin", "gloves* seal- scarf chipmunk>rabbit"),
    (Open(("#4FBF9A", "#CFF2C4"), "#7CC97A", "#A9DB8C", "#C9E79E", TUFTS, [Stroke(f"M{x} 520q30 -90 0 -{150 + x % 90}", "#2F7F45", 12) for x in (-440, -230, 10, 240, 450)]), "parrot* butterfly- sloth lady-beetle<", "palm-tree giraffe- elephant>rhinoceros", "tiger>leopard zebra hippopotamus flamingo>monkey", "crocodile hibiscus* snail- peacock>turkey"),
    (Open(NIGHT, "#3A6A7C", "#3F8470", "#4C9A70", STARS), "crescent-moon>full-moon glowing-star- bat balloon*", "circus-tent* ferris-wheel roller-coaster<", "carousel-horse popcorn- tent red-paper-lantern*", "lollipop- soft-ice-cream>cupcake raccoon mushroom-"),
    (Open(NIGHT, "#8B7FC4", "#A79BD8", "#C0B6E8", STARS, Strewn(12, -40, -490, lambda x, y: Oval(x, y, 80, 24, "#14204A20"))), "ringed-planet* comet- globe-showing-europe-africa satellite<", "rocket* satellite-antenna flying-saucer-", "robot alien-monster>alien telescope>microscope rock", "gem-stone- triangular-flag crystal-ball>magnet glowing-star-"),
]


def Recoloured(shape):
    """Changes the colours, and makes them darker for children who can't tell red from green."""
    darker = "".join(f'<feFunc{part} type="linear" slope="0.6"/>' for part in "RGB")
    change = f'<feColorMatrix type="hueRotate" values="150"/><feComponentTransfer>{darker}</feComponentTransfer>'
    return f'<filter id="hue">{change}</filter><g filter="url(#hue)">{shape}</g>'


def Grounded(name, x, y, size, row):
    shadow = Oval(x, y - size * 0.44, size * 0.8, size * 0.13, "#14204A24") if row else ""
    return shadow + Figure(name, x, y, size)


def Changed(name, change, other, x, y, size, row):
    return {
        "": lambda: Grounded(name, x, y, size, row),
        "-": lambda: "",
        ">": lambda: Grounded(other, x, y, size, row),
        "*": lambda: Grounded(name, x, y, size, row).replace(Figure(name, x, y, size), Recoloured(Figure(name, x, y, size))),
        "<": lambda: Grounded(name, x, y - size * 0.22, size / 2, row),
    }[change]()


def Pair(level, backdrop, *rows):
    chance, pictures, spots, named = random.Random(level), ([backdrop], [backdrop]), [], []
    for row, (things, (height, size)) in enumerate(zip(map(str.split, rows), ROWS)):
        for n, thing in enumerate(things):
            name, change, other = re.fullmatch(r"(.*?)(?:([-*<])|>(.+))?", thing).groups("")
            change = ">" if other else change
            x, y = round(((n + 0.5) / len(things) - 0.5) * (WIDTH - 40)), height + chance.randint(-18, 18)
            pictures[0].append(Grounded(name, x, y, size, row))
            pictures[1].append(Changed(name, change, other, x, y, size, row))
            if change:
                spots.append({"at": [x, y], "size": max(size + SPARE, FINGERTIP)})
                named.append(name)
    assert len(spots) == 10, f"pair {level} must have 10 differences, but has {len(spots)}"
    for side, shapes in zip("ab", pictures):
        Draw(media.Packed(f"{MADE}/pair{level}{side}.png"), WIDTH, HEIGHT, shapes)
    chance.shuffle(named)
    Draw(media.Packed(f"{MADE}/help{level}.png"), 1700, 170, [Figure(name, n * 170 - 765, 0, 140) for n, name in enumerate(named)])
    return {"puzzle1": f"{MADE}/pair{level}a", "puzzle2": f"{MADE}/pair{level}b", "help": f"{MADE}/help{level}", "spots": spots}


media.Json(media.Packed(f"{MADE}/Pairs.json"), {"find_differences.Pairs": {"pairs": [Pair(n, *scene) for n, scene in enumerate(SCENES)]}})

pattern = [Star(x + y % 180, y, 44, "#FFFFFF14", 4, 0.4) for x in Across(180) for y in range(-450, TOP, 90)]
floor = Band(-560, BOTTOM, ("#B9793F", "#96592B")), Band(-545, -575, "#F2C78F")
lights = [Polygon([(x - 40, TOP), (x + 40, TOP), (x + 330, -545), (x - 330, -545)], "#FFF3B018") for x in (-1400, 1400)]
columns = [Standing(x, -200, (410, 800), Box(0, -200, 200, 380, ("#FFF8E9", "#D9CDB5"), 12), Box(0, -10, 270, 44, "Cream", 14), Figure(thing, 0, 190, 400)) for x, thing in ((-1400, "amphora"), (1400, "potted-plant"))]
page_scenes.Room(f"{MADE}/gallery", Band(TOP, BOTTOM, ("#6E2F55", "#96476E")), pattern, lights, floor, columns, pixels=0.5)

for stars in (1, 2, 3):
    Save(f"{MADE}/stars{stars}", lambda stars=stars: Notes(*(76, 79, 84)[:stars], apart=0.18))
Save(f"{MADE}/hoot", lambda: Mix(Glide(420, 380, 0.2), (0.28, Glide(420, 350, 0.35))))
