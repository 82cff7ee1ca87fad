"""The three worlds, and words to catch in them. Pictures are drawn with 40 of their units to one of the world."""
import media
from catalogue import Cover, Inputs, Instruct, bundles
from drawing import (
    Band,
    Box,
    Clipped,
    Cloud,
    Disc,
    Draw,
    Figure,
    Group,
    Hills,
    Oval,
    Path,
    Polygon,
    Scattered,
    Star,
    Stroke,
)
from lists import Line, Read
from word_bank import Words

HERE = "Prefabs/Templates/words_games/made"
UNIT, SKY = 40, 820
PASTELS = ["#FFD45E", "#FFB3A7", "#B9F0D2", "#D9CCFF", "#FFC98F", "#FFC7E6", "#F4F9A8", "#CDEFFF"]


def Sprite(name, width, height, *shapes, pixels=2, **more):
    Draw(media.Packed(f"{HERE}/{name}.png"), width, height, *shapes, pixels=pixels)
    return {"picture": f"{HERE}/{name}", "size": [width / UNIT, height / UNIT], **more}


def Thing(name, sprite, x=0, y=0, order=0, **more):
    return {"name": name, "place": [x, y], "order": order, "Sprite": sprite, **more}


def Emoji(picture, size):
    return {"picture": f"pictures/{picture}", "size": [size, size]}


def Backdrop(name, *shapes):
    return Thing("Backdrop", Sprite(name, 2160, 2 * SKY, *shapes, pixels=1), order=-20)


def Track(of, changes, *curve):
    return {"of": of, "changes": changes, "curve": curve}


def Sways(changes, low, high, seconds):
    return {"loop": True, "tracks": [Track(".", changes, [0, low], [seconds / 2, high], [seconds, low])]}


def Drifts(name, sprite, x, y, speed):
    return Thing(name, sprite, x, y, -15, **{"words_games.AutoDirectionalMovement": {"speed": speed}})


def Carrier(number, kind, members, collider, look, word=(0, 0)):
    members = {"textPosition": "Word", "carrierTransform": "Look", "textColor": "Ink", **members}
    children = [{"name": "Look", "children": look}, {"name": "Word", "place": word}]
    return {
        "name": f"Carrier{number}",
        "hidden": True,
        f"words_games.{kind}": members,
        **collider,
        "children": children,
    }


def Round(radius, **more):
    return {"CircleCollider": {"radius": radius, "trigger": True, **more}}


def Burst(name, picture, count, size, **more):
    particles = {"shape": "Picture", "pictures": [picture], "burst": count, "life": [0.8, 1.4], "size": size, **more}
    return {"name": name, "hidden": True, "order": 20, "Particles": particles}


def World(name, kind, members, rows, carriers, children, **more):
    text = {"font": "fonts/lesson", "size": 120, "wrap": False, "takesTouches": False}
    word = {"name": "Text", "hidden": True, "scale": 0.02, "order": 10, "RtlText": text, "TextOption": {"txt": "."}}
    sounds = {
        "backgroundMusic": "sounds/background_music",
        "correctEffect": "sounds/right",
        "wrongEffect": "sounds/wrong",
    }
    members |= {"textOption": "Text", "playerController": "Player", "wordsSpawnDepths": rows, "audioEffects": sounds}
    members |= {"wordsCarriers": "Carriers/*", "gameVariables": {"WordCarrierMoveSpeed": 4}}
    children = [*children, {"name": "Carriers", "children": carriers}, word]
    media.Json(media.Packed(f"{HERE}/{name}.json"), {f"words_games.{kind}": members, "children": children, **more})
    bundles[f"templates/bundles/1/Android/{name.lower()}gamebundle"] = f"{HERE}/{name}"


def AtTheBottom(y):
    """Places the player of a world that shoots upwards."""
    return {"place": [0, y], "words_games.PositionFixer": {"referencePosition": [0, y]}}


def Fishing():
    waves = "M-1200 108" + "q60 36 120 0q60 -36 120 0" * 10 + f"V{-SKY}H-1200Z"
    backdrop = Backdrop(
        "sea",
        Band(SKY, 0, ("#8AD4FF", "#FFF3D0")),
        Figure("desert-island", -760, 218, 300),
        Path(waves, ("#45BDE8", "#1D5FAF")),
        [Polygon([(x, 88), (x + 110, 88), (x + 10, -SKY), (x - 240, -SKY)], "#FFFFFF12") for x in (-620, -80, 520)],
    )
    animals = [Figure(one, x, -700, 170) for one, x in (("coral", -380), ("spiral-shell", 20), ("herb", 300), ("crab", 520))]
    sand = Hills([-700, -740, -690, -750, -700, -730], "#F0D9A0"), Band(-760, -SKY, "#F0D9A0")
    floor = Sprite("sea_floor", 2160, 240, Group(sand, animals, y=680), pixels=1, pivot=[0.5, 0])
    fishes = []
    for i, colour in enumerate(PASTELS):
        fins = Path("M-130 0L-205 70Q-180 0 -205 -70Z", "Coral"), Path("M-60 66Q-20 108 50 72Z", "Coral")
        face = Disc(128, 20, 34, "White"), Disc(133, 20, 18, "Ink"), Stroke("M140 -22q14 -6 24 6", "Ink", 5)
        body = Thing("Body", Sprite(f"fish{i}", 420, 220, fins, Oval(10, 0, 340, 164, colour), face), order=2)
        look = [body | {"Animation": Sways("Rotation", -3, 3, 1.3)}, {"name": "Mouth", "place": [4.2, 0]}]
        collider = {"BoxCollider": {"size": [8.6, 3.8], "trigger": True}}
        fishes.append(
            Carrier(i, "FishBehavior", {"hookPoint": "Look/Mouth", "textRoom": 5.4}, collider, look, (0, -0.1))
        )

    hull = Path("M-190 20H190Q160 -70 100 -70H-120Q-170 -70 -190 20Z", ("Coral", "CoralDeep")), Box(
        0, 20, 392, 22, "Cream", 11
    )
    rod = Stroke("M-20 -30Q40 60 130 64", "Wood", 9)
    steel = Stroke("M0 44V-14a22 22 0 1 1 -40 4l10 -2", "Ink", 9), Disc(0, 44, 24, "Coral")
    hook = {"ropeTransform": "Rope", "hookCatchPoint": "Catch", "hookReelAudio": "sounds/whoosh", "pullBackDelay": 0.5}
    line = [
        Thing("Rope", Sprite("rope", 4, 40, Box(0, 0, 4, 40, "White"), pivot=[0.5, 1]), order=4),
        Thing("Hook", Sprite("hook", 110, 130, steel), 0, -2.4, 5, **{"words_games.HookController": hook}, **Round(0.8))
        | {"children": [{"name": "Catch", "place": [-0.4, -0.6]}]},
    ]
    boat = [
        Thing("Owl", Emoji("owl", 3.8), -3.4, 2.1, 5, Animation=Sways("Y", 2.1, 2.25, 2.4)),
        Thing(
            "Tank",
            Sprite("tank", 170, 130, Box(0, 0, 160, 120, "#BDEBFF90", 30, stroke="White", stroke_width=6)),
            -7.2,
            1.9,
            4,
        ),
        Thing("Rod", Sprite("rod", 280, 150, rod), -3.25, 2.4, 3),
        Thing("Hull", Sprite("hull", 420, 150, hull), -5.4, 0, 7, scale=[0.9, 1, 1]),
        {"name": "Tip", "place": [0, 4], "children": line},
    ]
    player = {"hookController": "Tip/Hook", "fishCollectingPoint": "Tank", "speed": 12}
    cloud = Sprite("cloud", 400, 260, Cloud(0, 0), pixels=1)
    bubble = Sprite("air", 40, 40, Disc(0, 0, 32, "#FFFFFF50", stroke="White", stroke_width=4))["picture"]
    World(
        "Fishing",
        "FishingGameplay",
        {"bubbleParticles": "Bubbles", "movingClouds": "Clouds/*"},
        [-0.7, -4.9, -9.1],  # between the boat and the panel's buttons, on every screen
        fishes,
        [
            backdrop,
            Thing("Floor", floor, order=-19, **AtTheBottom(-15)),
            {
                "name": "Clouds",
                "children": [Drifts(f"Cloud{x}", cloud, x, y, 0.4) for x, y in ((-14, 11), (9, 12.5), (22, 7))],
            },
            {"name": "Player", "place": [2, 3.2], "words_games.BoatController": player, "children": boat},
            Burst("Bubbles", bubble, 3, [0.4, 0.8], speed=[0.3, 0.8], gravity=-2),
        ],
        **{"words_games.GameViewScaler": {"viewPositionFixers": ["Floor"]}},
    )


def Space():
    backdrop = Backdrop(
        "space",
        Band(SKY, -SKY, ("#1B1850", "#4A2C86")),
        Oval(-520, 120, 1100, 520, "#8F74EA22"),
        Oval(620, -260, 1000, 440, "#4CB8F51C"),
        [Star(x, y, 12 + 7 * (n % 4), "#FFF3C4", 4, 0.35) for n, (x, y) in enumerate(Scattered(150, SKY, -SKY))],
        Oval(0, -1060, 2300, 760, ("#B9B2E0", "#8E86C4")),
    )
    planets = []
    for i, colour in enumerate(PASTELS):
        ball = Disc(0, 0, 240, colour)
        spots = Clipped(
            ball, Oval(0, -130, 320, 110, "#23305C1C"), Disc(-56, 92, 50, "#23305C14"), Disc(60, 84, 30, "#23305C14")
        )
        ring = [Group(Oval(0, 0, 330, 90, "none", stroke="Sky", stroke_width=16), turn=18)] if i % 2 else []
        body = Thing("Body", Sprite(f"planet{i}", 350, 260, ring, ball, spots), order=2)
        planets.append(Carrier(i, "PlanetBehavior", {"textRoom": 5.2, "curveSteepness": 0.27}, Round(3), [body]))

    rows = [2.8, -3.8, 9.4]
    path = Sprite(
        "orbit", 2160, 120, Stroke("M-1080 36L0 -36L1080 36", "#FFFFFF40", 6, stroke_dasharray="2 26"), pixels=1
    )
    fins = Path("M-40 10L-100 -70L-30 -56ZM40 10L100 -70L30 -56Z", "Coral")
    hull = Path("M0 110Q70 40 44 -66H-44Q-70 40 0 110Z", ("White", "#C9D2E0")), Disc(
        0, 24, 54, "Sky", stroke="Ink", stroke_width=7
    )
    flame = Sprite("flame", 70, 80, Path("M-26 36Q-30 -6 0 -38Q30 -6 26 36Z", ("Sun", "Coral")))
    bolt = Thing(
        "Bullet", Sprite("bolt", 90, 90, Star(0, 0, 80, "Sun", stroke="White", stroke_width=6)), order=5, hidden=True
    )
    ship = [
        Thing("Flame", flame, 0, -2.3, 5, Animation=Sways("ScaleY", 0.85, 1.1, 0.5)),
        Thing("Hull", Sprite("ship", 220, 230, fins, hull), order=6),
        {
            "name": "Nose",
            "place": [0, 2],
            "children": [bolt | {"words_games.BulletController": {"speed": 26}, **Round(0.7)}],
        },
    ]
    player = {"shot": "Nose/Bullet", "bulletSound": "sounds/whoosh", "speed": 12}
    flight = [
        Track("Comet", "X", [0, 0], [2, -9]),
        Track("Comet", "Y", [0, 0], [2, -9]),
        Track("Comet", "Opacity", [0, 0], [0.6, 0.8], [2, 0]),
    ]
    members = {
        "commets": "Comets",
        "movingRocks": "Rocks/*",
        "explosionEffect": "Stars",
        "explosionAudio": "sounds/star",
    }
    members |= {"planetsContainer": "Carriers", "trajectoriesContainer": "Orbits", "planetsTrajectories": "Orbits/*"}
    World(
        "Space",
        "SpaceGameBehavior",
        members,
        rows,
        planets,
        [
            backdrop,
            {
                "name": "Rocks",
                "children": [
                    Drifts(f"Rock{x}", Emoji("rock", 1.6), x, y, 0.6) for x, y in ((-18, -8), (4, 8), (20, -9))
                ],
            },
            {
                "name": "Comets",
                "hidden": True,
                "Animation": {"tracks": flight},
                "children": [Thing("Comet", Emoji("comet", 3), order=-15)],
            },
            {
                "name": "Orbits",
                "hidden": True,
                "children": [Thing(f"Row{n}", path, 0, y - 1.6, -10) for n, y in enumerate(rows)],
            },
            {"name": "Player", **AtTheBottom(-11), "words_games.SpaceshipController": player, "children": ship},
            Burst("Stars", "pictures/star", 14, [0.9, 1.8], speed=[5, 12], drag=1.5, radius=1.5),
        ],
        **{"words_games.GameViewScaler": {"viewPositionFixers": ["Player"]}},
    )


def Safari():
    def Acacia(x, y, scale):
        crown = Oval(0, 210, 380, 90, "#7FB069"), Oval(-40, 250, 240, 80, "#93C47D")
        return Group(Stroke("M0 0V110L-70 190M0 110L70 190", "Wood", 20), crown, x=x, y=y, scale=scale)

    backdrop = Backdrop(
        "savanna",
        Band(SKY, -SKY, ("#FFB36B", "#FFF0C2")),
        Disc(420, -170, 420, "#FFF7D6"),
        Hills([-230, -170, -260, -200, -270, -190], "#EBB073"),
        Acacia(-800, -330, 1),
        Acacia(720, -320, 0.8),
        Hills([-330, -300, -340, -310, -335, -300], ("#E8CF72", "#C5B24F")),
        Band(-766, -SKY, "#C5B24F"),
        [Stroke(f"M{x - 22} {y + 40}L{x} {y}v52m0 -52l22 40", "#9BA83F", 8) for x, y in Scattered(44, -400, -780)],
    )
    skin = Sprite(
        "bubble",
        260,
        260,
        Disc(0, 0, 236, "#FFFFFFD8", stroke="SkyLight", stroke_width=8),
        Stroke("M-98 36A104 104 0 0 1 -54 90", "SkyLight", 9),
    )
    bubbles = []
    for i, one in enumerate(
        "hibiscus blossom sunflower tulip maple-leaf four-leaf-clover cherry-blossom fallen-leaf".split()
    ):
        look = [
            Thing("Skin", skin, order=2, Animation=Sways("ScaleY", 0.97, 1.03, 1.7)),
            Thing("Flower", Emoji(one, 1.6), 0, 1.85, 3),
        ]
        members = {"bubbleSprite": "Look/Skin", "objectSprite": "Look/Flower", "textRoom": 5}
        bubbles.append(Carrier(i, "BubbleBehavior", members, Round(2.95), look, (0, -0.8)))

    nut = Sprite(
        "nut",
        60,
        60,
        Disc(0, 0, 54, ("#B9794A", "#8A552F")),
        [Disc(x, y, 8, "#5C361B") for x, y in ((-9, 8), (9, 8), (0, -6))],
    )
    fork = Sprite(
        "sling",
        190,
        220,
        Stroke("M0 -92V-10M-70 90Q-66 -10 0 -10Q66 -10 70 90", "Wood", 28),
        Stroke("M-70 80Q0 50 70 80", "Coral", 9),
    )
    pull = lambda *curve: [Track("Fork", "ScaleY", *curve)]
    states = [
        {
            "name": "Rest",
            "loop": True,
            "tracks": pull([0, 1], [1, 1.02], [2, 1]),
            "next": [{"to": "Drawn", "when": ["OnShotDown"]}],
        },
        {
            "name": "Drawn",
            "tracks": pull([0, 1], [0.25, 0.72]),
            "next": [{"to": "SlingShotAnim", "when": ["OnShotUp"]}],
        },
        {
            "name": "SlingShotAnim",
            "tracks": pull([0, 0.72], [0.25, 0.7], [0.38, 1.2], [0.6, 1]),
            "next": [{"to": "Rest", "atEnd": True}],
        },
    ]
    ball = Thing(
        "Ball",
        nut | {"size": [0.55, 0.55]},
        order=8,
        hidden=True,
        **{"words_games.BallController": {"speed": 6}},
        **Round(0.25),
    )
    catapult = [
        Thing("Fork", fork, order=6),
        Thing("Resting", nut, 0, 2.2, 7),
        {
            "name": "Flight",
            "place": [0, 1.5],
            "words_games.ScaleFixer": {"referenceScale": [3.3, 3.3]},
            "children": [ball],
        },
    ]
    player = {"words_games.CatapultController": {"shot": "Flight/Ball", "bulletSound": "sounds/whoosh", "speed": 12}}

    def Touchy(name, picture, x, y, sound):
        moves = [
            {"name": "Still"},
            {"name": "Wiggle", "tracks": [Track(".", "Rotation", [0, 0], [0.15, 14], [0.35, -14], [0.6, 0])]},
        ]
        touch = {"words_games.OnClickSpriteEvent": {"animator": ".", "animationName": "Wiggle", "sound": sound}}
        fixer = {"words_games.PositionFixer": {"referencePosition": [0, y]}}  # a wide screen shows less height
        thing = Thing("Seen", Emoji(picture, 4), 0, y, -10, Animator={"states": moves}, **touch, **fixer, **Round(2))
        return {"name": name, "place": [x, 0], "children": [thing]}

    members = {
        "explosionEffect": "Leaves",
        "explosionAudio": "sounds/pop",
        "catapult": "Player",
        "catapultBall": "Player/Resting",
    }
    World(
        "Safari",
        "SafariGameBehavior",
        members,
        [2.7, -3.3, 8.7],  # between the instruction and the catapult
        bubbles,
        [
            backdrop,
            Touchy("Monkey", "monkey", 14, -8.4, "sounds/correct_yoohoo"),
            Touchy("Leaf", "herb", -13, -8.4, "sounds/page_turn"),
            {"name": "Player", **AtTheBottom(-11.4), **player, "Animator": {"states": states}, "children": catapult},
            Burst("Leaves", "pictures/sparkles", 10, [1, 1.8], speed=[4, 9], drag=1.5, radius=2),
        ],
        **{"words_games.GameViewScaler": {
            "viewPositionFixers": ["Player", "Monkey/Seen", "Leaf/Seen"], "viewScaleFixers": ["Player/Flight"]}},
    )


ITEMS = [
    (Fishing, "catch_sea", "tropical-fish", "fish whale shark duck", "car door book chair"),
    (Space, "catch_sky", "rocket", "sun moon star rocket", "bread shoe cat bed"),
    (Safari, "catch_wild", "giraffe", "lion elephant giraffe monkey", "plate bus pencil lamp"),
]
title = next(row.arabic for row in Read("dictionary") if row.key == "KEY_TYPE_WORDSGAMES")
for number, (make, instruction, picture, right, wrong) in enumerate(ITEMS):
    make()
    words = {"_wordsGameType": number, "_correctOptions": Words(right), "_wrongOptions": Words(wrong)}
    [content] = Inputs("WordsGames", [words])
    Instruct(content, 0, Line(instruction))
    Cover(content, title, picture)
bundles["templates/bundles/1/Android/wordsgamesbundle"] = f"{HERE}/Fishing"  # for game templates that name no world
