"""How the animals look and move. All look left. Their animators have all triggers and values that enemies may set."""
import math
from functools import cache

from adventure.maker.kit import Area, Drawn, Effect, Look, Loop, Sound, Track
from adventure.things.legend import COIN, HEART, SEEDS
from drawing import Figure, Silhouette, Star
from sounds import Glide, Mix, Notes

SQUEAK = Sound("squeak", lambda: Mix(Glide(700, 1300, 0.07), (0.06, Glide(1200, 500, 0.1))))
BEATEN = Sound("beaten", lambda: Notes(84, 79, 88, apart=0.06))
NOTICES = Sound("notices", lambda: Notes(76, 83, apart=0.07))
SHOT, PUFF = "Games/Kit/made/shot", Effect("Puff")
DROPS = {"EnemySpawnItem": {"chanceSpawn": 1, "randomChanceItem": [COIN, HEART, COIN, SEEDS], "spawnForce": [1, 5]}}
stars = Drawn("dizzy", 100, 50, [Star(x, y, 28, "Sun", stroke="#D98E1B", stroke_width=3) for x, y in ((-34, -4), (0, 8), (34, -4))])


def Around(picture, far):
    return [Figure(picture, far * math.cos(n * math.pi / 6), far * math.sin(n * math.pi / 6), 94) for n in range(12)]


@cache
def Outlined(picture):
    """Animals that can hurt have a dark and a white line around them; plants have none."""
    return Drawn(f"enemy_{picture}", 110, 110, Silhouette("White", Around(picture, 7)), Silhouette("Ink", Around(picture, 3.2)), Figure(picture, 0, 0, 94), pixels=1.8)


def Swing(low, high, time):
    return (0, low), (time / 2, high), (time, low)


def State(name, *next, loop=False, tall=((0, 1),), lean=((0, 0),), ahead=((0, 0),), up=((0, 0),), size=None, calls=()):
    """Each of `next` is a state and its conditions. A state without conditions follows when the clip ends."""
    wide = size or [(at, 1 + (1 - value) * 0.6) for at, value in tall]
    curves = {"ScaleY": size or tall, "ScaleX": wide, "Rotation": lean, "X": [(at, -x) for at, x in ahead], "Y": up}
    ways = [{"to": to, "when": when, "fade": 0.06} if when else {"to": to, "atEnd": True} for to, *when in next]
    return {"name": name, "loop": loop, "tracks": [Track("Figure", what, *curve) for what, curve in curves.items()], "next": ways, "calls": [{"at": at, "call": call} for at, call in calls]}


def Waddles(name, *next, time=0.5):
    return State(name, *next, loop=True, lean=Swing(-5, 5, time), tall=Swing(1, 0.93, time / 2) + Swing(1, 0.93, time)[2:])


def Attacks(name, call=None, at=0.45):
    """The animal leans back long enough for a child to see the attack coming."""
    return State(name, ("Idle",), lean=((0, 0), (at - 0.1, -20), (at, 14), (at + 0.25, 0)), ahead=((0, 0), (at - 0.1, -0.15), (at, 0.35), (at + 0.25, 0)), calls=[(at, call)] if call else ())


FLINCHES = State("Hit", ("Idle",), tall=((0, 0.55), (0.15, 1.1), (0.3, 1)))
DIZZY = State("Dizzy", loop=True, tall=((0, 0.7),), lean=Swing(-10, 10, 0.5))


def Animator(*states, **triggers):
    return {"Animator": {"states": states, "anyState": [{"to": to, "when": [when]} for when, to in triggers.items()]}}


def Keeps(idle):
    """For an animal that does the same all the time."""
    return Animator(idle, FLINCHES, DIZZY, hit="Hit", die="Dizzy")


WALKS, HOVERS = Keeps(Waddles("Idle")), Keeps(State("Idle", loop=True, up=Swing(-0.06, 0.06, 0.3), lean=Swing(-6, 6, 0.3)))
RESTS = State("Idle", ("Walk", "speed > 0.2"), ("Eat", "eating"), loop=True, tall=Swing(1, 0.95, 1.4))
GAITS = Waddles("Walk", ("Idle", "speed < 0.2"), ("Run", "isRunning")), Waddles("Run", ("Walk", "!isRunning"), time=0.26), State("Eat", ("Idle", "!eating"), loop=True, lean=Swing(10, 22, 0.7))


def Animal(picture, kind, values, size=1.15, high=0.8, right=False, stomp=True, once=False, moves=WALKS, parts=(), walks=True, order=8, drops=DROPS):
    """`kind` is the animal's component. The animal is a trigger, and takes a heart from the hero unless he jumps on
    it. With `once` it is gone after it has hurt him."""
    hurts = {"canBeKillOnHead": stomp, "headPoint": "Eye", "pushPlayerBeJumpOn": [0, 13], "isDestroyWhenHitPlayer": once, "destroyFx": PUFF}
    dizzy = {**Look(stars, 1, 0.5, y=high + 0.25, order=9, name="Dizzy"), "hidden": True, **Loop(Track(".", "ScaleX", *Swing(1, -1, 0.7)))}
    figure = {"name": "Figure", "children": [Look(Outlined(picture), size * 1.08, y=size * 0.44, order=order)]}
    points = [{"name": "Eye", "place": [0, high * 0.55]}, {"name": "Mouth", "place": [-0.5, high * 0.6]}]
    feet = {"Controller2D": {"collisionMask": "Ground, Platform", "horizontalRayCount": 2, "verticalRayCount": 2}} if walks else {}
    shared = {"dizzy": "Dizzy", "destroyEffect": PUFF, "healthbarObj": {"use": "Games/adventure/made/HealthBar"}, "healthBarOffset": [0, high + 0.7]}
    return {"layer": "Enemies", "scale": [-1 if right else 1, 1, 1], **Area(0.75, high, y=high / 2), **feet, kind: {**shared, **values}, "GiveDamageToPlayer": hurts, **drops, **moves, "children": [figure, dizzy, *points, *parts]}


def Sees(far, wide=2, **more):
    return {"CheckTargetHelper": {"targetLayer": "Player", "checkPoint": "Eye", "detectDistance": far, "width": wide, "numberLineCheck": 2, **more}}


def SeesAround(radius):
    return Sees(0, checkTargetType="Circle", radius=radius)
