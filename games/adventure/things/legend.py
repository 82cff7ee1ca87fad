"""Pickups, boxes and the gate."""
from adventure.maker.kit import Area, Drawn, Effect, Look, Loop, Pack, Piece, Reacts, Solid, Sound, Track
from drawing import Box, Disc, Figure, Oval, Path, Polygon, Star, Stroke
from sounds import Knock, Mix, Notes

KNOCK = Sound("knock", lambda: Mix(Knock(330), (0.03, Notes(79))))
BOBS = Loop(Track("Look", "Y", (0, -0.06), (0.7, 0.08), (1.4, -0.06)))


def Tile(name, face, lip, *marks):
    return Drawn(name, 100, 100, Box(0, 0, 100, 100, lip, 16), Box(0, 4, 92, 84, face, 13), marks)


coin = Drawn("coin", 70, 70, Disc(0, -2, 64, "#D98E1B"), Disc(0, 1, 62, ("#FFE566", "#FFBE2E")), Disc(0, 1, 46, "#F7AE24"), Star(0, 0, 38, "#FFF3B8"))
gift = Tile("gift", ("#FFDB5C", "Sun"), "#D98E1B", Star(0, 2, 58, "White", stroke="White", stroke_width=6))
stone = Tile("stone", "#C9B8A6", "#97836F", [Disc(x, y, 9, "#97836F") for x in (-30, 30) for y in (-22, 30)])
brick = Tile("brick", "#E58A5E", "#B25E3C", Stroke("M-44 18h88M-44 -10h88M0 18v26M-20 18v-28M22 18v-28M0 -10v-26", "#B25E3C", 4))
crate = Tile("crate", "#DDA867", "#8A5530", Stroke("M-32 -26L32 34M32 -26L-32 34M-34 -28h68v64h-68z", "Wood", 9))
CHEST = Box(0, -20, 92, 52, "Wood", 8), [Box(x, -20, 12, 52, "Sun") for x in (-30, 30)]
chest = Drawn("chest", 100, 100, CHEST, Path("M-46 6v14q0 26 26 26h40q26 0 26 -26v-14z", "#C9854A"), Box(0, 6, 96, 9, "Sun", 4), Disc(0, 2, 22, "#FFF3B8"))
openChest = Drawn("chest_open", 100, 100, Box(0, 24, 84, 44, "#7E4726", 14), Oval(0, 6, 78, 22, "#4A2A16"), CHEST)
bars = Drawn("bars", 100, 400, [Box(x, 0, 22, 400, ("#DDA867", "Wood"), 11) for x in (-32, 0, 32)], [Box(0, y, 100, 20, "InkSoft", 8) for y in (-150, 0, 150)])


def Pickup(name, picture, size, sound="sounds/star", effect="Stars", moves=BOBS, **kind):
    (component, values), = kind.items()
    taken = {component: {**values, "sound": sound, "effect": Effect(effect)}}
    return Pack(name, {"layer": "Items", "CircleCollider": {"radius": size / 2, "trigger": True}, **taken, **moves, "children": [Look(picture, size, order=5)]})


COIN = Pickup("Coin", coin, 0.7, "sounds/coin", "Sparkle", Loop(Track("Look", "ScaleX", (0, 1), (0.9, 1), (1.15, 0.2), (1.4, 1))), ItemType={})
SEEDS = Pickup("Seeds", "chestnut", 0.7, ItemType={"itemType": "bullet", "amount": 3})
HEART = Pickup("Heart", "red-heart", 0.75, effect="Hearts", ItemType={"itemType": "hearth"})
TURBO = Pickup("Turbo", "rocket", 0.9, "sounds/whoosh", ItemType={"itemType": "turbo"})
SCROLL = Pickup("Scroll", "scroll", 1, "sounds/chime", "Confetti", ScrollItem={"giveCoin": 20})
KEY = Pickup("Key", "key", 1, "Games/Kit/made/unlock", KeyItem={})
SHOE = Pickup("Shoe", "running-shoe", 0.9, "sounds/whoosh", SpeedItem={})
MAGNET = Pickup("Magnet", "magnet", 0.9, MagnetItem={})
STAR = Pickup("GodStar", "glowing-star", 1, "sounds/cheer", ItemGodStar={})
ITEMS = {"coin": COIN, "seeds": SEEDS, "heart": HEART, "turbo": TURBO, "shoe": SHOE, "magnet": MAGNET, "star": STAR}
MIDDLE = {"place": [0, 0.5]}


def Gives(item="coin", count=1, spread=1.5):
    """What a box or an enemy gives."""
    return {"EnemySpawnItem": {"spawnNumber": count, "chanceSpawn": 1, "randomChanceItem": [ITEMS[item]], "spawnForce": [spread, 5]}}


@Piece("o")
def Coin(cell):
    return {**COIN, **MIDDLE}


@Piece("h")
def Heart(cell):
    return {**HEART, **MIDDLE}


@Piece()
def Item(cell, kind):
    return {**ITEMS[kind], **MIDDLE}


@Piece("S")
def Scroll(cell):
    return {**SCROLL, **MIDDLE, "ScrollItem": {"ID": cell.Number() + 1}, "children": [{**Effect("Glitter"), "name": "Glitter"}]}


@Piece("k")
def Key(cell):
    return {**KEY, **MIDDLE}


piece = {"layer": "Items", "Body": {"gravity": 2.5}, "BoxCollider": {"size": [0.3, 0.3]}, "BlockDestroyEffect": {"forceMin": [-3, 4], "forceMax": [3, 8], "timeToLive": 1}}
PIECES = Pack("Pieces", {"AutoDestroy": {}, "children": [{**Look(brick, 0.34, x=n % 2 / 2 - 0.25, y=n // 2 / 2 - 0.25, order=4, name=f"Piece{n}"), **piece} for n in range(4)]})


def Block(picture, kind, hits=1):
    values = {"blockTyle": kind, "maxHit": hits, "look": "Look", "imageBlockStatic": stone, "destroyEffect": PIECES, "offsetCheckEnemyY": 0.6, "soundHit": KNOCK, "soundDestroy": "Games/Kit/made/bump"}
    return {**MIDDLE, **Solid(1, 1), "Block": values, **Reacts("hit", Track("Look", "Y", (0, 0), (0.08, 0.3), (0.22, 0))), "children": [Look(picture, 1, order=4)]}


@Piece("?")
def GiftBox(cell, item="coin", hits=3):
    return {**Block(gift, "Rocky", hits), **Gives(item)}


@Piece("B")
def Brick(cell):
    return Block(brick, "Destroyable")


@Piece("!")
def HiddenBox(cell):
    """A glitter gives it away."""
    return [{**Block(stone, "Hidden"), **Gives(), "tag": "HiddenBox"}, {**Effect("Glitter"), **MIDDLE, "Particles": {"rate": 4}}]


@Piece("T")
def Treasure(cell, item="coin", count=5):
    values = {"blockTyle": "ChangeSprite", "changeSprite": openChest, "sound": "sounds/coins"}
    return {**Look(chest, 1, y=0.46, order=4, name="Treasure"), **Solid(0.9, 0.9), "BrokenTreasure": values, **Gives(item, count)}


@Piece("X")
def Crate(cell, health=2):
    values = {"health": health, "hurtEffect": Effect("Dust"), "destroyEffect": Effect("Crumbs"), "hurtSound": KNOCK, "deadSound": "Games/Kit/made/bump"}
    return {**Look(crate, 1, y=0.5, order=4, name="Crate"), **Solid(1, 1), "SmartDamageObject": values}


@Piece("G")
def Gate(cell):
    """Four cells high; put ground above it, three cells wide."""
    values = {
        "gate": "Bars", "buttonTrigger": "Wish", "statusDoorSr": "Bars/Lock", "isLocked": True, "checkingRadius": 1.2, "speed": 4, "moveY": 3.6,
        "lockedSprite": "pictures/locked", "openImage": "pictures/unlocked", "soundLocked": "sounds/wrong", "soundUnlock": "Games/Kit/made/unlock", "soundOpen": "sounds/whoosh",
        "lockMessage": {"message": "KEY_ADVENTURE_LOCKED", "localTextOffset": [0, 3]}, "unlockMessage": {"message": "KEY_ADVENTURE_OPEN", "localTextOffset": [0, 3]},
    }
    gate = {**Look(bars, 1, 4, y=2, order=-2, name="Bars"), **Solid(0.9, 4, layer="Platform"), "children": [Look("locked", 0.9, y=-0.7, order=-1, name="Lock")]}
    return {"TheGate": values, "children": [gate, {"name": "NoWayOver", **Solid(3.9, 40, y=24.05, layer="Platform")}, Look("key", 0.9, x=-1.1, y=2, order=6, name="Wish")]}
