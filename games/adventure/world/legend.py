"""Start and finish, platforms, traps and the ways from place to place."""
from adventure.maker.kit import Area, Drawn, Effect, Look, Loop, Pack, Piece, Reacts, Solid, Sound, Track
from adventure.things.legend import COIN, ITEMS, KNOCK, Tile, bars
from drawing import Box, Cloud, Disc, Oval, Path, Polygon, Star, Stroke
from sounds import Glide, Knock, Mix, Rush

BOING = Sound("boing", lambda: Mix(Glide(160, 520, 0.12), (0.08, Glide(320, 900, 0.25))))
CREAK = Sound("creak", lambda: Mix(Knock(210), (0.07, Knock(180)), (0.14, Knock(240))))
Sound("land", lambda: Knock(140, 0.07))
Sound("slide", lambda: [value * 0.3 for value in Rush(0.4, 0.3)])

pole = Drawn("pole", 60, 400, Box(0, -5, 14, 380, "Cream", 7), Disc(0, 182, 32, "Sun"), Box(0, -188, 56, 24, "Wood", 9))
banner = Drawn("banner", 150, 110, Path("M-75 48Q-20 60 74 40L44 0L74 -42Q-10 -34 -75 -50z", "Coral"), Star(-18, 2, 56, "Sun"))
POST = Box(-22, -10, 12, 180, "Wood", 6), Stroke("M-22 76h40v-14", "Wood", 9)
Lantern = lambda name, glow, glass: Drawn(name, 130, 200, Disc(18, 30, 92, glow), POST, Box(18, 30, 40, 52, glass, 14, stroke="Ink", stroke_width=5), Box(18, 58, 30, 9, "Ink", 4))
darkLantern, litLantern = Lantern("lantern", "Clear", "#C9D6E6"), Lantern("lantern_lit", "#FFE56670", "#FFE04D")
mushroom = Drawn("mushroom", 130, 90, Box(0, -24, 40, 42, "Cream", 12), Path("M-62 -8Q-58 42 0 42T62 -8Q0 -22 -62 -8", ("#FF8A7A", "#EE4F4F")), [Oval(x, y, s, s * 0.7, "White") for x, y, s in ((-32, 12, 20), (2, 26, 22), (34, 8, 18))])
cloud = Drawn("cloud", 400, 220, Cloud(0, -18, 1, "#BBD5F7"), Cloud(0, -6, 0.98, "White"), pixels=0.8)
BISCUIT = Box(0, 0, 100, 50, "#7E4726", 14), Box(0, 2, 90, 38, "#FFE7B3", 10), Stroke("M-8 22l6 -12l-6 -8", "#B98A56", 3)
biscuit, cracked = Drawn("biscuit", 100, 50, BISCUIT), Drawn("biscuit_cracked", 100, 50, BISCUIT, Stroke("M-30 22l10 -20l-10 -20M22 22l-10 -18l14 -22M-20 2l32 2", "#7E4726", 4))
log = Drawn("log", 100, 50, Stroke("M-50 8h100", "Cream", 6), [[Disc(x, 0, 44, "#8A5530"), Disc(x, 0, 32, "#E9BC80"), Disc(x, 0, 12, "#C9925A")] for x in (-24, 24)])
thorns = Drawn("thorns", 100, 70, [Star(x, y, s, "#7A3FA0", 11, 0.62) for x, y, s in ((-22, -14, 60), (20, -6, 70))], [Disc(x, y, s, "#B272D6") for x, y, s in ((-22, -14, 28), (20, -6, 34))])
burr = Drawn("burr", 110, 110, Star(0, 0, 108, "#7A3FA0", 13, 0.68), Disc(0, 0, 66, "#B272D6"), [[Disc(x, 6, 20, "White"), Disc(x, 4, 10, "Ink")] for x in (-12, 12)])
reed = Drawn("reed", 34, 130, Path("M-11 -64V24L0 62L11 24V-64z", ("#B272D6", "#7A3FA0")))
sleeper = Drawn("sleeper", 140, 160, [Polygon([(x - 18, -50), (x + 18, -50), (x, -78)], "#7A3FA0") for x in (-42, 0, 42)], Box(0, 10, 136, 132, ("#C4CCDD", "#8E99B5"), 28), [Stroke(f"M{x - 13} 22q13 -14 26 0", "Ink", 6) for x in (-28, 28)], Oval(0, -16, 18, 22, "Ink"))
well = Drawn("well", 180, 100, Box(0, -12, 150, 76, "#8E99B5"), Stroke("M-73 -14h146M-30 -14v-34M34 -14v-34M0 -14v30", "#6C7796", 4), Box(0, 32, 176, 34, "#C4CCDD", 14))
portal = Drawn("portal", 160, 160, Disc(0, 0, 156, "#8F74EA70"), Disc(0, 0, 128, ("#B79CFF", "#5E43C8")), Stroke("M0 0a9 9 0 0 1 18 0a20 20 0 0 1 -40 0a32 32 0 0 1 64 0a46 46 0 0 1 -92 0", "White", 7))
plate = Drawn("plate", 130, 40, Box(0, 2, 100, 32, "Coral", 14), Box(0, -13, 128, 14, "InkSoft", 6))
lever = Tile("lever", "Sky", "SkyDeep", Polygon([(-16, -20), (-16, 28), (24, 4)], "White", stroke="White", stroke_width=8))
board = Drawn("board", 110, 140, Box(0, -30, 14, 80, "#8A5530"), Box(0, 28, 106, 78, "#E9BC80", 14, stroke="#8A5530", stroke_width=5))
bubble = Drawn("bubble", 150, 170, Box(0, 12, 144, 140, "White", 44), Polygon([(-18, -54), (18, -54), (0, -82)], "White"))
ball = Drawn("ball", 100, 100, Disc(0, 0, 98, "Sky"), Box(0, 0, 96, 22, "White", 10), Star(0, 0, 52, "Sun"))
SHAKES = Track("Look", "Rotation", (0, 0), (0.08, 6), (0.2, -6), (0.32, 6), (0.44, -4), (0.55, 0))


def Hurts(radius):
    return {"CircleCollider": {"radius": radius, "trigger": True}, "Prickly": {}}


def Arrow(turn, x=0, y=0, size=0.7, tint="Coral"):
    return {**Look("pictures/icons/up", size, x=x, y=y, order=7, name="Arrow", tint=tint), "rotation": turn}


def Planks(cell, width, **more):
    """Their place is the middle of their top."""
    return {**Solid(width, 0.4, y=-0.2, layer="Platform"), "tag": "Through", "place": [(width - 1) / 2, 1], "children": [Look(cell.land.ledge, width, 0.5, y=-0.22, order=4, repeat=[width, 1], **more)]}


def Dots(points):
    return {"name": "Way", "order": -4, "Line": {"points": points, "inWorld": False, "width": 0.12, "gap": 0.45, "colour": "#FFFFFFB0"}}


@Piece("@")
def StartPoint(cell):
    cell.layout.changes["Hero"] = {"place": [cell.x + 0.5, cell.y]}
    cell.layout.changes["StartPoint"] = {"place": [cell.x + 0.5, cell.y]}


@Piece("F")
def Flag(cell):
    waves = Loop(Track(".", "ScaleX", (0, 1), (0.5, 0.86), (1, 1)))
    raised = {"name": "Up", "tracks": [Track("Banner", "Y", (0, 1.2), (0.7, 3.1))], "calls": [{"at": 0.5, "call": "Joy:Show"}]}
    parts = [Look(pole, 0.6, 4, y=2, order=-1), {**Look(banner, 1.5, 1.1, 0.05, 1.2, -2, "Banner", pivot=[0, 0.5]), **waves}, {**Effect("Confetti"), "name": "Joy", "hidden": True, "place": [0, 3.6]}]
    states = [{"name": "Down", "next": [{"to": "Up", "when": ["finish"]}]}, raised]
    return {"tag": "Finish", **Area(0.6, 30, y=15), "GameFinishFlag": {"sound": "sounds/cheer"}, "Animator": {"states": states}, "children": parts}


@Piece("C")
def Checkpoint(cell):
    parts = [Look(darkLantern, 1.3, 2, y=0.5, order=-2), {**Look(litLantern, 1.3, 2, y=0.5, order=-1, name="Lit"), "hidden": True, "Speaker": {"sound": "sounds/ding", "playWhenShown": True}}]
    return {"place": [0, 0.5], **Area(0.8, 14, y=6.5), "HeroArrives": {"arrived": "Lit:Show"}, "children": parts}


@Piece("=")
def Ledge(cell):
    return cell.Run() and Planks(cell, cell.Run())


def Travels(cell, way, speed, **values):
    route = {"localWaypoints": [[0, 0], *way], "speed": speed, "waitTime": 1, "easeAmount": 0.5, "cyclic": len(way) > 1}
    platform = {**Planks(cell, cell.Run(), tint="#FFE9A0"), "PlatformController": {"passengerMask": "Player, Enemies", "verticalRayCount": 4 * cell.Run(), "route": route, **values}}
    return [platform, {**Dots([[0, 0], *way] + [[0, 0]] * (len(way) > 1)), "place": [(cell.Run() - 1) / 2, 0.8]}]


@Piece()
def Mover(cell, way, speed=2.2, waits=False):
    """A platform that goes to one point and back, or round through several. With `waits` it only moves under a
    rider."""
    return cell.Run() and Travels(cell, way, speed, moveWhenPlayer=waits)


@Piece()
def SwitchedMover(cell, way, switch):
    """A platform that stands still until its switch is hit. `switch` is the switch's place, in cells from here."""
    if not cell.Run():
        return None
    platform, dots = Travels(cell, way, 2.2)
    values = {"targetControl": "Platform", "sound": "Games/Kit/made/unlock"}
    lamp = {"states": [{"name": name, "tracks": [Track(".", "Rotation", (0, turn))], "next": [{"to": to, "when": [when], "fade": 0.2}]} for name, turn, to, when in (("Off", 0, "On", "open"), ("On", 90, "Off", "!open"))]}
    box = {**Look(lever, 1, x=switch[0], y=switch[1] + 0.5, order=4, name="Switch"), **Solid(1, 1), "PlatformControllerSwitcher": values, "Animator": lamp}
    return {"children": [{**platform, "name": "Platform"}, dots, box]}


@Piece("s")
def Spring(cell, push=25):
    squash = Reacts("push", Track("Look", "ScaleY", (0, 0.5), (0.12, 1.3), (0.3, 1)))
    return {**Solid(1, 0.75, y=0.375, layer="Platform"), "Spring": {"pushUp": push, "soundEffect": BOING}, **squash, "children": [Look(mushroom, 1.3, 0.9, order=4, pivot=[0.5, 0])]}


@Piece("c")
def Crumbling(cell, time=0.9):
    values = {"crackedImage": cracked, "timeLive": time, "destroyFX": Effect("Crumbs"), "smokeFX": Effect("Dust"), "contactSound": CREAK}
    return {**Look(biscuit, 1, 0.5, y=0.75, order=4, name="Crumbling"), **Solid(1, 0.5, layer="Platform"), "tag": "Through", "DestroyPlatform": values}


@Piece("b")
def Bridge(cell, returns=True):
    values = {"respawnType": "AfterTime" if returns else "PlayerDead", "delayFalling": 0.7, "soundBridge": CREAK}
    return {"place": [0, 0.75], **Solid(1, 0.5, layer="Platform"), "Bridge": values, **Reacts("Shake", SHAKES), "children": [Look(log, 1, 0.5, order=4)]}


@Piece()
def CloudsInTurn(cell, time=1.8):
    """All cells with this sign are one row of clouds. A pale cloud always shows where one will come."""
    if cell.Number():
        return None
    places = [cell.To(other) for other in cell.layout.Cells(cell.sign)]
    Puff = lambda n, x, y: {"name": f"Cloud{n}", "place": [x, y + 0.8], **Solid(2.6, 0.4, layer="Platform"), "tag": "Through", "children": [Look(cloud, 2.9, 1.2, order=4)]}
    pale = [Look(cloud, 2.9, 1.2, x, y + 0.8, -4, "Pale", tint="#FFFFFF45") for x, y in places]
    row = {"platformers": [f"Cloud{n}" for n in range(len(places))], "showTime": time, "sound": "sounds/pop"}
    return {"ShowHidePlatformer": row, "children": pale + [Puff(n, *place) for n, place in enumerate(places)]}


@Piece("^")
def Thorns(cell):
    return {**Look(thorns, 1, 0.7, y=0.3, order=4, name="Thorns"), **Hurts(0.3)}


@Piece("~")
def KillZone(cell):
    """Deep water above the lowest row."""
    if cell.Run():
        water = Look(cell.land.water, cell.Run(), 1, (cell.Run() - 1) / 2, 0.4, 1, "KillZone", repeat=[cell.Run() / 2, 1])
        return {**water, **Area(cell.Run() - 0.6, 0.4, y=-0.2), "KillPlayerOnTouch": {"killEnemies": True}, "WaterScrollingEffect": {"speed": 0.25}}


@Piece("V")
def FallingBlock(cell):
    values = {"passengerMask": "Player", "route": {"speed": 8}, "detectPlayerDistanceX": 2.2, "detectPlayerDistanceY": 7, "fallingDelay": 0.55, "look": "Look", "destroyFX": Effect("Puff"), "soundFalling": "Games/Kit/made/fall", "soundDestroy": "Games/Kit/made/bump"}
    look = {**Look(sleeper, 1.4, 1.6, order=4), "children": [{"name": "Tips", "place": [0, -0.6], **Area(1.1, 0.4), "Prickly": {"hop": 0}}]}
    return {**Solid(1.3, 1.2, y=0.15, layer="Platform"), "StandFallingSpikedObject": values, **Reacts("shake", SHAKES), "children": [look]}


REED = Pack("Reed", {**Look(reed, 0.34, 1.3, order=-1, name="Reed"), **Area(0.2, 0.4, y=0.1), "Prickly": {}})


@Piece("W")
def SpearTrap(cell):
    values = {"spearObj": REED, "numberOfSpear": 5, "arrangeToRight": True, "offset": [0, -0.72], "localWaypoints": [[0, 0], [0, 1]], "checkOffset": [-2.5, 1], "checkSize": [0.5, 8], "sound": "Games/Kit/made/shot"}
    return {"RespawnObjGuard": {}, "SpearTrap": values}


@Piece()
def Swing(cell, length=3.5, left=False):
    values = {"angle": 55, "speed": 65, "easeAmount": 0.7, "startDirection": "Left" if left else "Right"}
    rope = {"name": "Rope", "order": 3, "Line": {"points": [[0, 0], [0, -length]], "inWorld": False, "width": 0.09, "colour": "Wood"}}
    return {"place": [0, 1], "SmartRotationObject": values, "children": [rope, Look(log, 0.7, 0.35, order=4, name="Knot"), {**Look(burr, 1.1, y=-length, order=4), **Hurts(0.38)}]}


@Piece()
def Mill(cell, length=2.2, clockwise=True):
    arm = {"name": "Arm", "order": 3, "Line": {"points": [[0, -length], [0, length]], "inWorld": False, "width": 0.12, "colour": "Wood"}}
    burrs = [{**Look(burr, 1, y=y, order=4), **Hurts(0.35)} for y in (-length, length)]
    return {"place": [0, 0.5], "RotateAround": {"speed": 0.9, "rotateType": "Clk" if clockwise else "CClk"}, "children": [arm, Look("gear", 0.8, order=4), *burrs]}


@Piece()
def Burr(cell, way, speed=2):
    values = {"route": {"localWaypoints": [[0, 0], *way], "speed": speed, "easeAmount": 0.4}, "loop": True}
    return [{**Look(burr, 1, y=0.5, order=4, name="Burr"), **Hurts(0.35), "SimplePathedMoving": values, "WheelRotation": {}}, {**Dots([[0, 0], *way]), "place": [0, 0.5]}]


@Piece("O")
def Ball(cell, speed=-1.6):
    rolls = {"Controller2D": {"collisionMask": "Ground, Platform"}, "SimpleGravityObject": {"speed": speed, "soundHit": KNOCK}}
    return {"place": [0, 0.5], "RespawnObjGuard": {}, **Solid(0.9, 0.96, layer="Platform"), **rolls, "children": [{**Look(ball, 1, order=4), "WheelRotation": {"speed": 180}}]}


@Piece()
def Chaser(cell, far, speed=4.2):
    """A whirlwind that rises behind the hero when he passes here, and follows him for `far` cells."""
    look = {**Look("tornado", 2.2, y=1.1, order=13), **Loop(Track(".", "ScaleX", (0, 1), (0.2, 0.8), (0.4, 1)))}
    values = {"speed": speed, "image": "Look", "endPoint": "End", "soundShowUp": "sounds/whoosh"}
    wind = {"name": "Wind", "hidden": True, "place": [-6, 0], "SimpleChasePlayer": values, **Area(0.9, 1.6, y=0.8), "Prickly": {}, "children": [look]}
    return {"RespawnObjGuard": {}, **Area(0.5, 12, y=6), "HeroArrives": {"arrived": "Wind:Show"}, "children": [wind, {"name": "End", "place": [far, 0]}]}


@Piece()
def Well(cell, to, wide=False):
    """A well. The hero comes out `to` cells away. With `wide`, as in the first layout, it takes him in from farther
    off."""
    reach = 2.6 if wide else 1.5
    values = {"nextPoint": "Exit", "reach": reach, "height": 1, "soundIn": "Games/Kit/made/fall", "soundOut": "sounds/pop"}
    arrow = {**Arrow(180, y=1.7, size=0.9), **Loop(Track(".", "Y", (0, 1.9), (0.5, 1.5), (1, 1.9)))}
    parts = [Look(well, 1.8, 1, y=-0.5, order=14), arrow, {"name": "Exit", "place": [to[0], to[1] - 1]}, Look(portal, 1.4, x=to[0], y=to[1] - 0.4, order=-2, name="Mouth")]
    lesson = [{"name": "Lesson", **Area(2 * reach - 0.8, 2.6, y=0.5), "AdventurePipeTutorial": {}}] if to[0] > 0 else []
    below = [Look(cell.land.earth, 1.6, 1, y=-1.9, order=14, name="Cover", repeat=[0.8, 0.5]), Look(cell.land.top, 1.6, 0.8, y=-1.3, order=15, name="Turf", repeat=[1.6, 1])]
    return {"place": [0, 1], **Solid(1.7, 1, y=-0.5), "PipeController": values, "children": parts + lesson + below}


@Piece()
def Portal(cell, to):
    End = lambda name, x, y: {"name": name, "place": [x, y], **Area(0.6, 1.4, y=0.8), "TeleportPoint": {"teleport": f"Whirls{cell.x}"}, "children": [{**Look(portal, 1.7, y=0.9, order=-1), "AutoRotate": {}}]}
    return {"name": f"Whirls{cell.x}", "Teleport": {"position1": "Here", "position2": "There", "teleportTimer": 0.5, "sound": "sounds/chime"}, "children": [End("Here", 0, 0), End("There", *to)]}


@Piece()
def Secret(cell, size):
    """Looks like ground until the hero is inside. The sign marks its lower left cell."""
    wide, high = size
    cover = Look(cell.land.earth, wide, high, (wide - 1) / 2, high / 2, 13, "Secret", repeat=[wide / 2, high / 2], tint="#D8D0D0")
    return {**cover, **Area(wide + 1, high), "DarkRoomTrigger": {}}


@Piece()
def Plate(cell, lifts, by, width=3):
    """While the hero stands on this plate, planks `lifts` cells away move by `by`. They sink back slowly."""
    values = {"moveTarget": True, "target": "Planks", "localActive": by, "localDisactive": [0, 0], "moveSpeedA": 1.5, "moveSpeedD": 0.1, "soundOn": "Games/Kit/made/unlock"}
    pressed = [{"name": name, "tracks": [Track("Button", "ScaleY", (0, high))], "next": [{"to": to, "when": [when]}]} for name, high, to, when in (("Up", 1, "Down", "state"), ("Down", 0.6, "Up", "!state"))]
    planks = {**Planks(cell, width, tint="#FFB0A8"), "name": "Planks", "place": lifts}
    slope = {"layer": "Platform", "PolygonCollider": {"points": [[-0.8, 0], [0.8, 0], [0.5, 0.2], [-0.5, 0.2]]}}
    return {**slope, "PressureSwitchEvent": values, "Animator": {"states": pressed}, "children": [Look(plate, 1.3, 0.4, order=4, name="Button", pivot=[0.5, 0]), planks]}


@Piece()
def Sign(cell, shows, turn=0, hands=None, button="None"):
    advice = {**Look(bubble, 1.5, 1.7, y=1.9, order=6, name="Advice"), "children": [Look(shows, 1, y=0.12, order=7, name="Picture")]}
    values = {"inforContainer": "Advice", "radius": 2, "sound": "sounds/pop", "activeButton": button, **({"item": ITEMS[hands]} if hands else {})}
    return {"place": [0, 0.6], "InformationSign": values, "children": [Look(board, 1.1, 1.4, order=-2), {**Arrow(turn, y=0.28, size=0.55, tint="#8A5530"), "order": -1}, advice]}


@Piece()
def CoinFountain(cell, count=10):
    falling = {**COIN, "ItemType": {"gravity": True, "forceSpawn": [2.5, 8]}}
    values = {"SpawnObjects": [falling], "maxItemsSpawned": count, "TimeMin": 0.2, "TimeMax": 0.5, "spawnSound": "sounds/pop"}
    return {**Look("amphora", 1.2, y=0.55, order=4, name="CoinFountain"), **Area(4, 4), "AutoSpawn": values, "HeroArrives": {"arrived": "AutoSpawn.Play"}}


@Piece()
def Zoom(cell, size, view=6.4):
    return {**Area(*size, size[0] / 2, size[1] / 2), "ZoomZone": {"orthographicSize": view}}


@Piece()
def Arena(cell, width):
    """An arena that begins here, and shuts behind the hero. A layout's changes may bind "looked" of its
    CameraLookPoint."""
    points = [{"name": name, "place": [x, y]} for name, x, y in (("Middle", width / 2, 2.5), ("Min", -1.5, 0), ("Max", width, 0), ("Spot", 2, 0))]
    gate = {**Look(bars, 1, 4, -1, 2, -2, "Gate"), **Solid(1, 4, layer="Platform"), "hidden": True}
    values = {"targetCameraLook": "Middle", "limitMinPos": "Min", "limitMaxPos": "Max", "movePlayerToPointPos": "Spot", "theGate": "Gate", "soundShowUp": "sounds/advance"}
    return {**Area(0.5, 30, y=15), "CameraLookPoint": values, "children": [*points, gate]}
