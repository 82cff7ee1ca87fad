"""Fire, beams, stones, mines, the pulley and ambushes."""
from adventure.enemies.figures import BEATEN, DROPS, NOTICES, PUFF, Outlined, Swing
from adventure.fighting.legend import BUBBLE, bubble
from adventure.maker.kit import LEGEND, Area, Drawn, Effect, Look, Loop, Pack, Piece, Solid, Sound, Track
from adventure.world.legend import Planks, cloud
from drawing import Box, Disc, Oval, Path, Polygon, Star, Stroke
from sounds import Glide, Mix

SIREN = Sound("siren", lambda: [value * 0.4 for value in Mix(Glide(520, 780, 0.3), (0.3, Glide(780, 520, 0.3)))])
EYES = [[Oval(x, -16, 16, 20, "White"), Disc(x + 2, -17, 9, "Ink")] for x in (-11, 11)]
FLAME = Path("M0 50C14 28 38 12 38 -14A38 34 0 0 0 -38 -14C-38 12 -8 22 0 50", ("#FF8A3C", "#F2552C"), stroke="#B3321B", stroke_width=4), Oval(0, -20, 44, 46, "Sun")
flame, ember = Drawn("flame", 90, 110, FLAME, pixels=2), Drawn("ember", 90, 110, FLAME, EYES, pixels=2)
hearth = Drawn("hearth", 120, 40, [Oval(x, -3, 42, 32, "#6C7796", stroke="Ink", stroke_width=3) for x in (-36, 36, 0)])
pipe = Drawn("blowpipe", 110, 100, Box(6, -8, 84, 80, "#8F74EA", 26, stroke="Ink", stroke_width=4), Box(-38, 0, 26, 50, "#5E43C8", 10, stroke="Ink", stroke_width=4), Star(10, -8, 40, "White"))
crystal = Drawn("crystal", 80, 90, Polygon([(0, 42), (34, 8), (0, -42), (-34, 8)], ("#FF9AD5", "#D6338F"), stroke="Ink", stroke_width=4), Polygon([(0, 30), (-20, 8), (0, 0)], "#FFFFFFA0"))
icicle = Drawn("icicle", 50, 110, Polygon([(-20, 50), (20, 50), (0, -50)], ("White", "#7CC4F5"), stroke="#2F5C9E", stroke_width=4))
mirror = Drawn("mirror", 140, 30, Box(0, 0, 134, 24, "#BFEBFF", 8, stroke="#2F5C9E", stroke_width=4), Stroke("M-40 -6l14 12M-20 -6l14 12", "White", 4))


def Bud(name, fill, dark):
    return Drawn(name, 100, 100, Star(0, -6, 88, dark, 9, 0.75), Disc(0, -6, 62, fill), EYES)


def Hurts(width, height, **values):
    return {"layer": "Enemies", **Area(width, height), "GiveDamageToPlayer": values}


def Trap(thing, ahead):
    """`thing` stays hidden until the hero is `ahead` cells before it."""
    return {**Area(0.5, 30, x=-ahead), "TriggerObstacles": {"targets": ["Sprung"]}, "children": [{**thing, "name": "Sprung"}]}


@Piece()
def FlameJet(cell, late=0):
    """A small flame always shows where the large one will come."""
    rest = {"name": "Rest", "loop": True, "tracks": [Track("Look", "ScaleY", *Swing(0.16, 0.22, 0.4)), Track("Look", "ScaleX", (0, 0.5))]}
    tracks = [Track("Look", "ScaleY", (0, 0.6), (0.08, 1), (0.35, 0.9), (0.6, 1), (0.9, 0.9), (1.1, 0.2)), Track("Look", "ScaleX", (0, 1), (0.9, 1), (1.1, 0.5))]
    flare = {"name": "Flare", "tracks": tracks, "calls": [{"at": 0.9, "call": "FlameFire.Stopped"}], "next": [{"to": "Rest", "atEnd": True}]}
    parts = [Look(flame, 1.2, 3.2, order=8, pivot=[0.5, 0]), Look(hearth, 1.2, 0.4, y=0.12, order=9, name="Stones")]
    return {**Area(0.55, 2.5, y=1.25), "FlameFire": {"lateBy": late}, "Animator": {"states": [rest, flare], "anyState": [{"to": "Flare", "when": ["fire"]}]}, "children": parts}


@Piece()
def Ember(cell, ahead=9):
    """Runs to meet the hero."""
    look = {**Look(ember, 0.9, 1.1, y=0.1, order=8), **Loop(Track(".", "Rotation", *Swing(-10, 10, 0.3)))}
    values = {"speed": 3, "timeLive": ahead / 3, "showUpSound": "sounds/whoosh", "deadSound": BEATEN}
    return Trap({"place": [0, 0.4], "scale": [-1, 1, 1], **Hurts(0.6, 0.7, canBeKillOnHead=True, pushPlayerBeJumpOn=[0, 13]), "FireEvil": values, **DROPS, "children": [look]}, ahead)


@Piece()
def Fireball(cell, high=4.5):
    """Hops out of a hearth."""
    ball = {**Look(ember, 0.9, 1.1, order=8, name="Fire"), **Hurts(0.55, 0.6), "FireBallAI": {}, **Loop(Track(".", "Y", (0, 0.4), (0.5, 0.75 * high), (1.1, high), (1.7, 0.75 * high), (2.2, 0.4), (2.8, 0.4)))}
    return {"children": [ball, Look(hearth, 1.2, 0.4, y=0.12, order=9, name="Stones")]}


BLOWN = Pack("Blown", {**Look(bubble, 0.7, order=8), **Hurts(0.45, 0.45, isDestroyWhenHitPlayer=True, canBeKillOnHead=True, pushPlayerBeJumpOn=[0, 13]), "PathedProjectile": {"canBeKill": True, "destroyEffect": {**PUFF, "scale": 0.5}, "soundDestroy": "sounds/pop"}})


@Piece()
def Blowpipe(cell, to=(-8, 0), rate=2.6):
    values = {"destination": "End", "projectile": BLOWN, "speed": 2.6, "fireRate": rate, "spawnSound": "sounds/pop"}
    return {"place": [0, 0.48], **Solid(0.9, 0.9, layer="Platform"), "PathedProjectileSpawner": values, "children": [Look(pipe, 1.1, 1, order=9), {"name": "End", "place": to}]}


def Mine(name, off, on, **values):
    values = {"sprite": ".", "imageOff": off, "imageOn": on, "soundDestroy": "Games/Kit/made/bump", **values}
    return {**Look(off, 1, y=0.45, order=8, name=name), "layer": "Enemies", **Area(0.7, 0.7), "Miner": values}


PUFFBALL, ICE_BUD = (Bud("puffball", "#B272D6", "#7A3FA0"), Bud("puffball_lit", "#FF8A7A", "#D93B3B")), (Bud("ice_bud", "#9FDCFF", "#2F7FD0"), Bud("ice_bud_lit", "White", "#2F7FD0"))


@Piece()
def Puffball(cell):
    return Mine("Puffball", *PUFFBALL, autoCheckPlayer=True, checkRadius=0.6, radius=1.3, targetLayer="Player", explosionFX=[{**PUFF, "scale": 1.8}])


@Piece()
def IceBud(cell):
    """A touch or a chestnut bursts it, and the animals around freeze."""
    mine = Mine("IceBud", *ICE_BUD, canFreezeEnemy=True, damageFromCenter=0, radius=8, targetLayer="Enemies", explosionFX=[{**Effect("Splash"), "scale": 2.5}])
    return {**mine, "GiveDamageToPlayer": {"damageToPlayer": 0, "canBeKillOnHead": True, "headPoint": "Foot", "pushPlayerBeJumpOn": [0, 6]}, "children": [{"name": "Foot", "place": [0, -1]}]}


@Piece()
def Stones(cell, count=3, apart=2):
    """Lie on clouds, and drop one after the other when the hero comes. Once down they do no harm."""
    danger = {"name": "Danger", "CircleCollider": {"radius": 0.4, "trigger": True}, "GiveDamageToTarget": {"targetLayer": "Player, Enemies", "damage": 1, "pushTargetForce": [6, 4]}}
    lands = {"hitGroundFX": Effect("Dust"), "soundHitGround": "Games/Kit/made/bump", "torgeForce": 40}
    Stone = lambda n: {**Look(Outlined("rock"), 1, x=n * apart, y=0.5, order=5, name=f"Stone{n}"), "Body": {"spinDrag": 5, "drag": 0.4}, "BoxCollider": {"size": [0.8, 0.8], "hit": "Danger:Hide"}, "SmartFallingStone": lands, "children": [danger]}
    values = {"rigidbodyObjs": [f"Stone{n}" for n in range(count)], "delayActiveRigidbody": 0.35}
    return {**Area(0.5, 30, x=-5), "MonsterTriggerHelper": values, "children": [Stone(n) for n in range(count)] + [Look(cloud, 1.9, 0.9, n * apart, 0, 6, f"Cloud{n}") for n in range(count)]}


@Piece()
def Surprise(cell, animal, ahead=6, **values):
    """An animal that isn't there until the hero comes."""
    return {**Area(0.5, 30, x=-ahead), "MonsterTriggerHelper": {"monsters": ["Hidden"]}, "children": [{**LEGEND[animal](cell, **values), "name": "Hidden"}]}


ICICLE = Pack("Icicle", {"rotation": -90, **Area(0.8, 0.3), "FallingProjectileBulletBullet": {"targetLayer": "Player, Ground", "explosionFX": Effect("Splash"), "soundExplosion": "sounds/ding"}, "children": [{**Look(icicle, 0.5, 1.1, order=8), "rotation": 90}]})


@Piece()
def Icicles(cell, count=3):
    trap = Trap({"FallingProjectileBullet": {"bullet": ICICLE, "numberBullet": count, "space": 2, "speed": 7, "delay": 0.7}}, 6)
    return [trap, Look(cloud, 2 * count + 0.6, 1.5, y=0.9, order=9, name="Cloud")]


@Piece()
def BubbleRing(cell):
    return [Trap({"SpreadBullet": {"projectile": BUBBLE, "numberBullet": 8, "bulletSpeed": 3}}, 6), Look("bubbles", 1.2, order=4, name="Foam")]


def Beams(late, turn, **values):
    """The crystal swells before the beam shines."""
    beam = {"name": "Ray", "order": 8, "Line": {"width": 0.2, "colour": "#FF3FA4"}, "LaserObstacle": {"startPoint": "Start", "soundKillPlayer": NOTICES, "laserContactFX": {**Effect("Glitter"), "scale": 0.5}, **values}}
    on, off = 1.2 + late, 2.4 + late
    shines = Loop(Track("Ray", "Shown", (0, 0), (on - 0.01, 0), (on, 1), (off - 0.01, 1), (off, 0), (3.6, 0)), Track("Look", "Scale", (0, 1), (on - 0.6, 1), (on, 1.5), (off, 1), (3.6, 1)))
    return {**shines, "children": [beam, Look(crystal, 0.8, 0.9, order=9), {"name": "Start", "rotation": turn}, {"name": "End", "place": [0, -12]}]}


@Piece()
def Beam(cell, late=0):
    """A beam straight down. `late` is 1 at most."""
    return Beams(late, 0, endPoint="End", numberReflect=1)


@Piece()
def MirroredBeam(cell, high=4):
    """A beam that begins `high` above the ground. It goes down to a mirror, up to another, and down again."""
    Mirror = lambda x, y: {**Look(mirror, 1.4, 0.3, x, y, 4, "Mirror"), **Solid(1.4, 0.02, layer="Mirrors")}
    return [Beams(0, -135, type="Reflect", reflectLayer="Player, Ground, Mirrors"), Mirror(high, -high + 0.02), Mirror(2 * high, 0)]


@Piece()
def Pulley(cell, apart=5, travel=1.2):
    feels = lambda side: {"TruckleTrigger": {"detectLayer": "Player, Platform", "pos": side.upper(), "truckleController": "Wheels", "checkSize": [2.2, 0.5]}}
    sides = [{**Planks(cell, 2, tint="#C9E6FF"), **feels(side), "name": side, "place": [x, 0]} for side, x in (("Left", 0), ("Right", apart))]
    values = {"firstPlatform": "Left", "secondPlatform": "Right", "limitLeftPoint": "Highest", "limitRightPoint": "Highest", "speedHasPlayer": 1}
    rope = {"order": 3, "Line": {"points": [[0, 0], [0, 4.5], [apart, 4.5], [apart, 0]], "inWorld": False, "width": 0.09, "colour": "Wood"}}
    wheels = [Look("gear", 0.9, x=x, y=4.4, order=4, name="Wheel") for x in (0.2, apart - 0.2)]
    return {"children": [{"name": "Wheels", "place": [0.5, 1], "TruckleController": values, **rope, "children": [*sides, *wheels, {"name": "Highest", "place": [0, travel]}]}]}


@Piece()
def Ambush(cell, groups, order=None):
    """An ambush that begins here, and gives the key. An animal is (name, x, y, values). With an order the groups
    come one by one."""
    Member = lambda name, animal, x, y=0, values={}: {**LEGEND[animal](cell, **values), "name": name, "place": [x, y]}
    members = [[Member(f"Animal{g}_{n}", *said) for n, said in enumerate(group)] for g, group in enumerate(groups)]
    values = {
        "showEnemyType": "OneByOne" if order else "ShowAll", "showOrderGroup": order or [1], "enemyGroup": [{"miniGroup": [one["name"] for one in group]} for group in members],
        "targetCameraLook": "Middle", "moveCameraSpeed": 1.1, "siren": "Siren", "soundShowUp": NOTICES, "soundClean": "sounds/cheer", "soundGetKey": "Games/Kit/made/unlock",
    }
    parts = [{"name": "Middle", "place": [9, 2.4]}, {"use": "Games/Kit/Loop", "name": "Siren", "hidden": True, "Speaker": {"sound": SIREN}}]
    return {**Area(0.5, 30, y=15), "GroupEnemySystem": values, "children": parts + sum(members, [])}
