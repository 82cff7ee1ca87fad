"""Eleven pictures of a farm, each with something in every corner, and the barn in which they hang."""
import media
from drawing import BOTTOM, HIGH, TOP, Across, Band, Box, Figure, Standing, Stroke
from page_scenes import Room
from scenery import HEIGHT, WIDTH, Farm, Stands, Thing

MADE = "Games/farm_puzzle/made"
SCENES = [  # in front from left to right, and in the sky
    ("day", "sunflower cow rooster", "bird balloon"),
    ("day", "rooster tractor carrot", "kite cloud"),
    ("dawn", "baby-chick rooster egg", "cloud bird"),
    ("day", "rabbit horse red-apple", "butterfly rainbow"),
    ("day", "tulip ewe dog", "honeybee cloud"),
    ("night", "cat cow hedgehog", "owl glowing-star"),
    ("day", "ear-of-corn goat duck", "airplane bird"),
    ("dawn", "watermelon donkey turtle", "balloon butterfly"),
    ("day", "strawberry turkey snail", "helicopter kite"),
    ("night", "mouse ewe mushroom", "bat comet"),
    ("day", "duck camel rabbit", "rainbow honeybee"),
]

for level, (hour, front, sky) in enumerate(SCENES):
    things = [Stands(name, x, 910, size) for name, x, size in zip(front.split(), (200, 640, 1080), (290, 520, 290))]
    things += [Thing(name, x, y, 210) for name, x, y in zip(sky.split(), (640, 1080), (270, 230))]
    things += [Thing("cloud", 190, 240, 220)] if hour == "dawn" else []  # where the sun is by day
    media.Svg(media.Packed(f"{MADE}/picture{level}.png"), WIDTH, HEIGHT, Farm(hour) + "".join(things))

planks = Band(TOP, BOTTOM, ("#C9564B", "#A9413A")), [Box(x, 0, 8, HIGH, "#7A3B3460") for x in Across(220)]
brace = Stroke("M-260 -445V445H260V-445ZL260 445M-260 445L260 -445", "#FFF3DC", 36)
braces = Standing(-1370, 115, (560, 930), brace), Standing(1370, 115, (560, 930), brace, Figure("cow-face", 0, 5, 340))
straw = Band(-330, BOTTOM, ("#F5D27A", "#E0B24F")), [Stroke(f"M{x} {-380 - x * 7 % 360}l70 {x % 50 - 25}", "#C99532", 6) for x in Across(46)]
animals = Figure("ewe", -868, -200, 300), Figure("sheaf-of-rice", 860, -190, 320)
Room(f"{MADE}/barn", planks, braces, straw, animals)
