"""The three bosses, what they throw, and their arena."""
from adventure.bosses import figures
from adventure.fighting.legend import BUBBLE, HEALTH_BAR
from adventure.maker.kit import Area, Effect, Look, Loop, Pack, Solid, Track
from adventure.things.legend import bars
from adventure.world.legend import Arena

WIDTH = 15  # of an arena: a tablet shows nearly all of it
WHOOSH, BUMP, POP = "sounds/whoosh", "Games/Kit/made/bump", "sounds/pop"
WHITE = Pack("White", {"Material": {"plain": True}})
BIG_PUFF = {**Effect("Puff"), "scale": 2.5}


def Spinning(picture, size, speed=-360):
    return [{**Look(picture, size, order=9), "AutoRotate": {"speed": speed}}]


def Hurts(radius, bursts=True):
    return {"CircleCollider": {"radius": radius, "trigger": True}, "GiveDamageToPlayer": {"isDestroyWhenHitPlayer": bursts, "destroyFx": Effect("Puff")}}


def Stone(name, picture, slowest, fastest):
    values = {"speedMin": slowest, "speedMax": fastest, "ExplosionFx": Effect("Crumbs"), "destroySound": POP}
    return Pack(name, {"layer": "Enemies", **Hurts(0.25), "ChasingStone": values, "AutoDestroy": {"destroyAfterTime": 6}, "children": Spinning(picture, 0.75)})


def Fire(name, *colours):
    flame = {"direction": 90, "rate": 70, "area": [0.6, 0], "speed": {"from": 4, "to": 6}, "size": {"from": 0.5, "to": 0.8}, "life": {"from": 0.3, "to": 0.45}, "colours": colours}
    return {**Effect("Flame"), "name": name, "Particles": flame}


embers = {**Look("fire", 0.7, order=12, name="Embers", pivot=[0.5, 0]), **Loop(Track(".", "Scale", (0, 0.7), (0.15, 1), (0.3, 0.7)))}
FLAME = Pack("BossFlame", {
    **Area(0.7, 1.8, y=0.9), "AutoDestroy": {},
    "Boss_SuperAttackFlame": {"layerGround": "Ground, Platform", "timeOn": 1.1, "timeOff": 0.9, "beginParticSys": "Embers", "FX1": "Red", "FX2": "Blue", "FX3": "Green", "sound": WHOOSH},
    "children": [embers, Fire("Red", "Sun", "#FF9F43", "Coral"), Fire("Blue", "Sky", "White"), Fire("Green", "Leaf", "Sun")],
})
apple = Pack("FallingApple", {
    "layer": "Enemies", "Body": {"kind": "Moved"}, "CircleCollider": {"radius": 0.25, "trigger": True},
    "FallingProjectileBulletBullet": {"targetLayer": "Player, Ground", "explosionFX": Effect("Puff"), "soundExplosion": POP},
    "children": [{**Look("red-apple", 0.8, order=9), **Loop(Track(".", "Rotation", (0, -12), (0.15, 12), (0.3, -12)))}],
})
whirl = Pack("Whirlwind", {
    "SimpleProjectile": {"LayerCollision": "Player, Ground", "timeToLive": 4, "destroyEffect": Effect("Leaves")},
    "HeadUp": {}, "children": [{**Look("tornado", 1.4, y=0.6, order=9), **Loop(Track(".", "ScaleX", (0, 1), (0.15, 0.75), (0.3, 1)))}],
})


def Points(name, *places):
    return {"name": name, "children": [{"name": f"Point{n}", "place": place} for n, place in enumerate(places)]}


def Boss(component, figure, moves, health, high, **values):
    """A boss that is drawn by `figure`, and is `high` units tall."""
    shared = {
        "health": health, "characterImage": "Turning", "whiteMaterial": WHITE, "blinking": 0.5, "hurtSound": BUMP, "deadSound": "sounds/cheer", "deadFX": BIG_PUFF,
        "healthbarObj": {**HEALTH_BAR, "HealthBarEnemyNew": {"showTime": 600}}, "healthBarOffset": [0, high + 0.4],
    }
    return {"name": "Boss", "layer": "Enemies", **Area(1.4, high - 0.5, y=high / 2 - 0.25), component: {**shared, **values}, **moves, "children": [figure]}


def Dragon():
    """In each round, the dragon makes one random attack from each list: thrown, on foot, from the air, by magic."""
    orders = [["ThrowStone", "Boomerang"], ["SpeedAttack", "TornadoAttack"], ["FlyingAttack", "FlyingThrow", "FlyingSpreadBullet"], ["Disappear", "SuperAttack", "FallingObjAttack"]]
    boss = Boss(
        "BOSS_1", figures.dragon, figures.dragonMoves, 30, 3, speed=1.1, centerPoint="Turning/Centre", showupSound="sounds/advance",
        dieExplosionFX=Effect("Firework"), dieExplosionSound=POP, eqSize=0.8, MeleePoint="Turning/Fist", meleeDamageZone=0.7, attackSound=BUMP,
        disappearPointGroup="Hideouts", disappearSound="sounds/chime", Stone=Stone("Pebble", "rock", 3, 3.6), speadBullet=3, attackPoint="Turning/Hand", throwSound=WHOOSH,
        Speed=3.2, speedAttackTime=2.5, speedAttackSound=WHOOSH, SuperAttackBullet=FLAME, attackTimes=3, superAttackSound=BUMP,
        fallingAttackBullet=Pack("Apples", {"FallingProjectileBullet": {"bullet": apple}}), numberBulletFA=3, delayFA=1.5, speedFA=8, spaceFA=2.6, layerGround="Ground", soundBPrepareFA="sounds/ding", soundAttackFA="Games/Kit/made/fall",
        flyPointGroup="Perches", fly_speed=4.5, flyAttackSpeed=8, FlyingAttackBeginFX={**Effect("Sparkle"), "scale": 3}, FlyingAttackEndFX=BIG_PUFF, soundFlyingAttackPrepare="sounds/ding", airAttackSound=WHOOSH, soundFlyingAttackExplosion=BUMP,
        spreadBullet=Pack("Ring", {"SpreadBullet": {"projectile": BUBBLE, "numberBullet": 10, "bulletSpeed": 3.5}}), spreadBulletAttackSound=POP,
        TA_Tornado=Pack("Whirlwinds", {"TornadoBullet": {"projectile": whirl}}), TA_bulletSpeed=3.5, TA_timneDelayTornado=0.3, TA_sound=WHOOSH,
        BA_bullet=Pack("Boomerang", {**Hurts(0.3, bursts=False), "children": Spinning("boomerang", 0.9, 900)}), BA_startPoint="Turning/Low", BA_distance=6.5, BA_bulletSpeed=70, BA_soundBegin=WHOOSH, BA_soundEnd=POP,
    )
    more = {
        "Controller2D": {"collisionMask": "Ground"}, "CheckTargetHelper": {"checkTargetType": "Circle", "radius": 30, "targetLayer": "Player"},
        "GhostSprites": {"spriteRenderer": "Turning/Figure/Pose/Body", "TrailSize": 5, "Spacing": 5, "color": "#FFFFFF90", "GhostSpriteSortingOrder": 5},
        "Boss1AttackOrder": {"attackOrders": [{"delayMin": 0.8, "delayMax": 1.4, "attackRandomList": attacks} for attacks in orders]},
    }
    return [{**boss, **more, "place": [10, 0.05]}, Points("Hideouts", [2, 0.05], [7, 0.05], [12, 0.05]), Points("Perches", [3, 3.6], [7, 4], [11, 3.6])]


def Monkey():
    """It is on a rock, two cells high, at the arena's end."""
    boss = Boss("BOSS_2", figures.monkey, figures.monkeyMoves, 16, 2.5, isBoss=True, Stone=Stone("Coconut", "coconut", 4, 5.5), attackPoint="Turning/Hand", MinAttackTime=1.5, MaxAttackTime=2.4, throwSound=WHOOSH)
    return [{**boss, "GiveDamageToPlayer": {}, "place": [11, 2]}]


def Eagle():
    boss = Boss("BOSS_3", figures.eagle, figures.eagleMoves, 12, 2, isBoss=True, PointBackUps="Rounds", speedFly=3.5, speedAttack=4.5, attackMin=2.5, attackMax=4, DamageToPlayer=1, attackSound=WHOOSH)
    boss["children"].append({"name": "Feet", "layer": "Items", "CircleCollider": {"radius": 0.1, "at": [0, 0.1]}})  # when it is beaten, it falls and lands on them
    return [{**boss, "Body": {"kind": "Moved", "turnLocked": True}, "hidden": True, "place": [9, 2]}, Points("Rounds", [5.5, 4.5], [9, 1.6], [11, 4.2], [11, 0.4])]


def BossArena(cell, boss, book):
    """The hero is led in, bars rise behind him, and the event "looked" is raised. When he has won, the book appears."""
    arena = Arena(cell, WIDTH - 1)
    barrier = {**Look(bars, 1, 4, y=-2.1, order=-2, name="Bars"), **Solid(1, 30, y=13, layer="Platform")}
    gate = {"name": "Gate", "hidden": True, "place": [-1, 0], **Area(4, 30, 3, 15), "CloseGateBoss": {"TheGate": "Bars", "moveType": "Down2Up", "topLocalPos": 2, "sound": BUMP}, "children": [barrier]}
    rises = {"Animation": {"tracks": [Track(".", "Scale", (0, 0), (0.4, 1.3), (0.6, 1)), Track(".", "Y", (0, 1), (0.8, 2.6))]}}
    prize = {**Look(book, 1.8, x=6.5, order=30, name="Prize"), "hidden": True, **rises, "children": [{**Effect("Glitter"), "scale": 2.5}, Effect("Confetti")]}
    middle = {"name": "Goal", "tag": "Finish", "place": [6.5, 0]}
    return {**arena, "name": "Arena", "children": [part for part in arena["children"] if part["name"] != "Gate"] + [gate, prize, middle, *boss]}
