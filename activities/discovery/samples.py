"""Space with nine faces, and the sea floor."""
import math

from drawing import BOTTOM, TOP, Band, Box, Clipped, Disc, Figure, Group, Hills, Oval, Path, Polygon, Scattered, Standing, Star, Stroke
from lists import Line
from page_scenes import Bobs, Scene, Spot, Stars, Sways, Thing, Use
from sounds import Mix, Notes, Rush, Save

scene = Scene("discovery")


def Again(manager, operation):
    icon = {"Icon": {"Image": {"picture": "pictures/icons/again"}}}
    return Use("PrintButton", "Again", change=icon, Button={"click": f"{manager}.{operation}"})


def Touchable(thing):
    return thing | {"Image": thing["Image"] | {"takesTouches": True}}


def Clip(name, loop=False, **curves):
    tracks = [{"of": ".", "changes": what, "curve": curve} for what, curve in curves.items()]
    return {"name": name, "loop": loop, "tracks": tracks}


def Round(name, x, y, size, colour, **keys):
    return Spot(name, x, y, size, Shape={"colour": colour, "oval": True, "takesTouches": False}, **keys)


# ---- space ----

BODIES = {  # x, y, size, colours, what is drawn on a ball of 400
    "Sun": (1180, 60, 640, ("#FFE14D", "#FFA726"), []),
    "Mercury": (620, 640, 270, ("#CFC4BA", "#9C8F86"), [Disc(x, y, 70, "#00000020") for x, y in ((-120, 110), (130, -90), (60, 150))]),
    "Venus": (520, -560, 350, ("#FFD9A0", "#E9A15C"), [Stroke(f"M-200 {y}q100 50 200 0t200 0", "#FFFFFF55", 30) for y in (130, -140)]),
    "Earth": (130, 110, 400, ("#6CC8FF", "#2F80ED"), [Oval(-140, 120, 220, 150, "#5CC46A"), Oval(130, -130, 240, 150, "#5CC46A")]),
    "Mars": (-190, -740, 310, ("#FF8D66", "#D4502F"), [Oval(0, 200, 200, 90, "White"), Disc(-130, -90, 70, "#00000020")]),
    "Jupiter": (-470, 620, 560, ("#F5D7AE", "#D9A56B"), [Box(0, y, 400, 36, "#B9723F80") for y in (150, 95, -110, -165)]),
    "Saturn": (-790, -210, 420, ("#FBE7A1", "#E0B85C"), [Box(0, y, 400, 30, "#FFFFFF50") for y in (140, -140)]),
    "Uranus": (-1290, 480, 370, ("#C2F4F0", "#6FD0D6"), [Box(x, 0, 26, 400, "#FFFFFF40") for x in (-150, 150)]),
    "Neptune": (-1310, -780, 370, ("#7C9BFF", "#3F55D9"), [Oval(110, 130, 130, 50, "#FFFFFF50")]),
}


def Mouth(x, y, width):
    clips = [Clip("Default", ScaleY=[[0, 0.5], [0.1, 0.5]]), Clip("LipSyncSequence", True, ScaleY=[[0, 0.6], [0.1, 1.3], [0.22, 0.6]])]
    shapes = Path("M-58 26H58Q58 -44 0 -44T-58 26Z", "#5A1E3C"), Oval(0, -26, 56, 32, "#FF7D8F")
    mouth = Thing("Mouth", scene.Picture("mouth", 120, 100, shapes), x, y, width, Animation={"clips": clips})
    return mouth | {"solar_system.LipSyncTool": {"on": False}}


def Body(name, x, y, size, colours, pattern):
    ball, at, unit = Disc(0, 0, 400, colours), f"Space/{name}", size / 400
    rays = Star(0, 0, 560, "#FFB938", tips=14, inner=0.76) if name == "Sun" else ""
    ring = Group(Oval(0, 0, 700, 190, "none", stroke="#E8CFA0", stroke_width=44), turn=14) if name == "Saturn" else ""
    nearRing = Clipped(Polygon([(-400, -100), (400, 100), (400, -400), (-400, -400)], "white"), ring)
    picture = scene.Picture(name, 760, 600, rays, ring, ball, Clipped(Disc(0, 0, 400, "white"), pattern), nearRing, pixels=unit)
    lashes = scene.Picture("lashes", 260, 80, [Stroke(f"M{x} 16q40 -56 80 0", "Ink", 12) for x in (-110, 30)])
    smile = scene.Picture("smile", 120, 60, Stroke("M-44 14q44 -50 88 0", "Ink", 12))

    def Eye(side):
        pupil = Round("Pupil", 0, 0, 48 * unit, "Ink")
        pupil["solar_system.EyeLookAt"] = {"target": "Space/Astronaut", "maxDistance": 18 * unit}
        return Round("Eye", 70 * side * unit, 0, (88 * unit, 100 * unit), "White", children=[pupil])

    children = [
        Thing("Body", picture, 0, 0, (760 * unit, 600 * unit)),
        Spot("Eyes", 0, 50 * unit, children=[Eye(-1), Eye(1)]),
        Thing("Lashes", lashes, 0, 50 * unit, (260 * unit, 80 * unit), hidden=True),
        Mouth(0, -45 * unit, 120 * unit),
        Thing("Smile", smile, 0, -45 * unit, 120 * unit, hidden=True),
    ]
    planet = {"body": f"{at}/Body", "LipSync": f"{at}/Mouth", "eyeOfPlanet": at, "mouthClosed": f"{at}/Smile"}
    beside = -1 if name == "Sun" else 1
    planet |= {"narration": scene.Says(f"space_{name.lower()}"), "astronautPosition": [x + beside * (size / 2 + 130), y - size / 4]}
    blink = {"eyes": f"{at}/Eyes", "lashes": f"{at}/Lashes"}
    ball = {"radius": size / 2, "trigger": True}
    return Spot(name, x, y, size, Shape={"colour": "Clear"}, CircleCollider=ball, children=children) | {"solar_system.Planet": planet, "solar_system.EyeBlink": blink}


def Astronaut():
    limbs = Stroke("M-95 -20L0 -50L95 -20M-42 -165L-30 -90H30L42 -165", "White", 52)
    suit = Box(0, -50, 170, 130, "#9AA7C7", 30), limbs, Box(0, -65, 120, 140, "White", 40), Box(0, -70, 60, 40, "Coral", 10)
    head = Disc(0, 80, 210, "White"), Oval(0, 76, 160, 140, "#FFD3A8", stroke="Sky", stroke_width=10), [Disc(x, 96, 22, "Ink") for x in (-32, 32)]
    figure = Thing("Figure", scene.Picture("astronaut", 260, 400, suit, head, pixels=1.5), 0, 0, (260, 400), Animation=Bobs(0))
    figure["children"] = [Mouth(0, 48, 64)]
    drag = {"solar_system.AstronautDrag": {"bounds": [1600, 1050]}, "Body": {"kind": "Moved"}, "CircleCollider": {"radius": 50, "trigger": True}}
    return Spot("Astronaut", 1150, -800, (300, 420), Shape={"colour": "Clear"}, children=[figure]) | drag


def SolarSystem():
    manager, (sunX, sunY, *_) = "solar_system.SolarSystemManager", BODIES["Sun"]
    stars = [Disc(x, y, 4 + y % 9, "#FFFFFFC0") for x, y in Scattered(260, TOP, BOTTOM)]
    glints = [Star(x, y, 44, "#FFE9A0", tips=4, inner=0.3) for x, y in Scattered(22, TOP, BOTTOM, seed=4)]
    line = {"colour": "Clear", "edge": "#FFFFFF30", "border": 6, "oval": True, "takesTouches": False}
    orbits = [Spot("Orbit", sunX, sunY, 2 * math.hypot(x - sunX, y - sunY), Shape=line) for x, y, *_ in list(BODIES.values())[1:]]
    tail = Path("M100 -30L-190 0L100 30Z", "#FFB93890"), Disc(100, 0, 64, "#FFE9A0")
    meteors = [
        Thing("Meteor", scene.Picture("meteor", 400, 80, tail), -3300, 0, (400, 80))
        | {"solar_system.MeteorFall": {"durationInSeconds": seconds, "reach": [3300, 1100]}}
        for seconds in (9, 15, 21)
    ]
    opening = Clip(  # from the astronaut, who counts down, past the planets
        "OpeningEffect",
        X=[[0, -1495], [5.5, -1840], [7, -300], [8.5, 1100], [10, 0]],
        Y=[[0, 940], [5.5, 1180], [7, 0], [8.5, 0], [10, 0]],
        Scale=[[0, 1.3], [5.5, 1.6], [7, 1.1], [8.5, 1], [10, 0.6]],
    )
    opening["calls"] = [{"at": 0, "call": "Flight:Speaker.Stop"}, {"at": 5.4, "call": "Flight:Speaker.Play"}]  # a new start ends the old sound
    bodies = [Body(name, *looks) for name, looks in BODIES.items()]
    space = Spot("Space", 0, 0, (3400, 2560), children=[*orbits, *meteors, *bodies, Astronaut()])
    space["Animation"] = {"playWhenShown": False, "clips": [opening]}
    camera = {"name": "Camera", "solar_system.CameraHandler": {"space": "Space", "astronaut": "Space/Astronaut"}}
    members = {"planets": [f"Space/{name}" for name in BODIES], "camera": "Camera", "Star": "Stars"}
    members |= {"astronaut": "Space/Astronaut", "astronautLipSyn": "Space/Astronaut/Figure/Mouth"}
    members |= {"task": scene.Says("space_next"), "takeoff": scene.Says("space_takeoff"), "AstronautInitialNarationAudio": scene.Says("space_hello"), "AstronautNarationAudio": scene.Says("space_next")}
    tune = [(0.3 * n, Notes(key)) for n, key in enumerate((60, 67, 72, 76, 79, 84, 88, 84, 79, 84, 88, 91, 96))]
    flight = Save("Activities/discovery/made/flight", lambda: Mix(Rush(2.4, 0.1, 0.2), *tune))
    behind = [scene.Backdrop(Band(TOP, BOTTOM, ("#141B4D", "#3B2A7A")), stars, glints, name="night"), space, camera]
    behind.append({"name": "Flight", "Speaker": {"sound": flight, "volume": 0.6}})
    front = [Stars(), Again(manager, "ResetGame")]
    scene.Publish("SolarSystem_1", Line("space"), "ringed-planet", {manager: members, "SeveralTouches": {}}, behind, front)


# ---- the sea ----

HIDDEN = {"PineApple": ("pineapple", -700, -330), "Duckling": ("duck", 720, -130), "Octopus": ("octopus", 130, -290), "Tv": ("television", -330, -480)}
DECOYS = {"crab": (430, -620), "spiral-shell": (-790, -640), "shrimp": (-250, 130), "jellyfish": (-740, 250), "oyster": (830, -590), "turtle": (330, 250)}


def Weed(x, y, height, colour):
    return [Stroke(f"M{x + lean} {y}q{lean + 60} {height / 4} {lean} {height / 2}t{lean} {height / 2}", colour, 38) for lean in (-34, 0, 34)]


def Sea():
    manager, thing = "under_water.UnderWaterGameManager", "under_water.OnPressUnderWaterObjects"

    def Hidden(name, word, x, y):
        """It peeps out of the weeds, and comes out when it is found."""
        waits = Clip("Hidden", True, Y=[[0, y], [1.5, y + 24], [3, y]], Scale=[[0, 1], [3, 1]], Rotation=[[0, 14], [3, 14]])
        found = Clip("UnderWaterObjectEffect", Y=[[0, y], [0.6, y + 290]], Scale=[[0, 1], [0.6, 1.7], [1.5, 1.15]], Rotation=[[0, 14], [0.5, -12], [1, 10], [1.5, 0]])
        figure = Thing(name, f"pictures/{word}", x, y, 250, Animation={"clips": [waits, found]})
        return Touchable(figure) | {thing: {"voice": scene.Word(word)}}

    light = [Polygon([(x, TOP), (x + 150, TOP), (x - 60, BOTTOM), (x - 420, BOTTOM)], "#FFFFFF14") for x in range(-1500, 2000, 560)]
    floor = Hills([-120, -260, -80, -240, -60, -280, -140], "#2A8FC4"), Hills([-380, -300, -420, -340, -260, -400], ("#F6E0A8", "#E3C07C"))
    plants = [Standing(x, y + 210, (260, 460), Weed(0, -210, 420, "#2FAE86")) for x, y in Scattered(14, -380, -460) if abs(x) > 950], [Figure("coral", x, -470, 380) for x in (-1350, 1300)]
    cover = scene.Picture("cover", 600, 340, Weed(130, -150, 240, "#1F9468"), Oval(-30, -100, 320, 130, ("#8D97AD", "#69738C")))
    water = scene.Backdrop(Band(TOP, BOTTOM, ("#6FDCF2", "#1F78C9")), light, floor, plants, name="sea")
    shoal = [("tropical-fish", -300, 460, 170), ("fish", 500, 380, 120), ("blowfish", 0, 120, 90), ("fish", -600, 20, 200), ("tropical-fish", 700, 540, 140)]
    fishes = [
        Thing("Fish", f"pictures/{name}", x, y, 190) | {"under_water.FishController": {"speed": speed, "beginsToTheRight": x < 0}}
        for name, x, y, speed in shoal
    ]
    decoys = [
        Touchable(Thing(name, f"pictures/{name}", x, y, 220, Animation=Sways(6, 3 + x % 3))) | {thing: {"voice": scene.Says("sea_decoy")}}
        for name, (x, y) in DECOYS.items()
    ]
    spots = [Spot(f"Spot{n}", x, -600) for n, x in enumerate((-920, -60, 560, 950))]
    kinds = [
        Thing(name, "Activities/Kit/made/bubble", 0, 0, size, hidden=True) | {"under_water.Bubble": {}}
        for name, size in (("Bubble1", 170), ("Bubble2", 130))
    ]
    pool = {"itemsToPool": ["Bubble1", "Bubble2"], "BubblePosition": [spot["name"] for spot in spots]}
    behind = [
        Touchable(water) | {"PointerEvents": {"down": f"{manager}.Splash"}},
        *fishes,
        *decoys,
        *[Hidden(name, *where) for name, where in HIDDEN.items()],
        *[Thing(f"{name}Cover", cover, x, y - 20, (600, 340)) for name, (_, x, y) in HIDDEN.items()],
        *spots,
        *kinds,
        {"name": "Bubbles", "rect": {}, "under_water.BubbleGenerator": pool},
    ]
    members = {"hiddenObjects": list(HIDDEN), "covers": [f"{name}Cover" for name in HIDDEN], "Star": "Stars", "bubbles": "Bubbles"}
    members |= {"task": scene.Says("sea_hello"), "InitialNarration": scene.Says("sea_hello"), "WaterSplash": "sounds/splash"}
    scene.Publish("UnderWater_1", Line("sea"), "octopus", {manager: members}, behind, [Stars(), Again(manager, "OnPressResetButton")])


SolarSystem()
Sea()
