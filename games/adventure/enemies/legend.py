"""The animals. A hit point is one jump on the head, or one chestnut."""
from adventure.enemies.figures import BEATEN, DIZZY, FLINCHES, GAITS, HOVERS, NOTICES, PUFF, RESTS, SHOT, SQUEAK, Animal, Animator, Attacks, Outlined, Sees, SeesAround, State, Swing
from adventure.fighting.legend import BUBBLE, SNOWBALL, Shot, snowball
from adventure.maker.kit import Area, Drawn, Effect, Look, Pack, Piece, Track
from drawing import Box, Disc, Oval, Path, Stroke

BUMP = "Games/Kit/made/bump"
shell = Drawn("shell", 110, 110, Disc(0, -12, 80, "Ink"), Disc(0, -12, 73, "#A56953"), Stroke("M0 -12a6 6 0 0 1 12 0a14 14 0 0 1 -28 0a22 22 0 0 1 44 0", "#6D4534", 6))
mound = Drawn("mound", 160, 60, Path("M-78 -28Q-60 26 0 26T78 -28z", ("#A9713F", "#7E4726")), Oval(0, 14, 84, 18, "#4A2A16"))
canopy = Drawn("canopy", 160, 130, Stroke("M-70 14L0 -62L70 14M-24 14L0 -62L24 14", "Ink", 2.5), Path("M-74 12Q-64 62 0 62T74 12z", "Coral"), Path("M-26 12Q-22 62 0 62T26 12z", "White"))
ice = Drawn("ice_block", 130, 140, Box(0, 0, 122, 132, "#9FDCFFA0", 18, stroke="White", stroke_width=6), Stroke("M-40 20l26 28M-40 -4l46 50", "White", 6))
alarm = Drawn("alarm", 70, 70, Disc(0, 0, 62, "Sun", stroke="Ink", stroke_width=5), Box(0, 8, 10, 28, "Ink", 5), Disc(0, -17, 11, "Ink"))
branch = Drawn("branch", 180, 70, Stroke("M-76 -4Q0 -16 76 2", "#7E4726", 15), [Oval(x, y, 50, 28, c) for x, y, c in ((-62, 12, "#3E9B4F"), (-22, 14, "#5CB85C"), (26, 12, "#3E9B4F"), (64, 16, "#5CB85C"))])
SEED = Shot("Seed", Outlined("peanuts"), 0.6)
BRANCH = Look(branch, 1.8, 0.7, y=1, order=9, name="Branch")


def Thread(colour, width):
    return {"order": 7, "Line": {"width": width, "colour": colour}}


def Lobbed(name, picture, **values):
    """Rolls a moment, swells and bursts."""
    swells = {"Animator": {"states": [{"name": "Ticks", "loop": True, "tracks": [Track("Look", "Scale", *Swing(1, 1.2, 0.6))]}]}}
    bursts = {"collisionLayer": "Player", "radius": 0.9, "delayBlowOnGrounded": 0.6, "destroyFX": [PUFF], "soundDestroy": "sounds/pop", **values}
    return Pack(name, {"Body": {"gravity": 1, "drag": 0.2, "spinDrag": 6}, "CircleCollider": {"radius": 0.18, "friction": 1}, "Grenade": bursts, **swells, "children": [Look(picture, 0.55, order=9)]})


COCONUT, BIG_SNOWBALL = Lobbed("LobbedCoconut", Outlined("coconut")), Lobbed("BigSnowball", snowball)

# ---- those who walk to and fro ----


def Patroller(picture, kind, speed, values={}, **looks):
    return Animal(picture, kind, {"moveSpeed": speed, "hurtSound": SQUEAK, "deadSound": BEATEN, "hurtEffect": Effect("Sparkle"), **values}, **looks)


@Piece()
def Caterpillar(cell, speed=1.1, right=False):
    return Patroller("bug", "EnemyAI", speed, {"dieBehavior": "FALLOUT"}, right=right)


@Piece()
def Hedgehog(cell, hurries=False):
    """Too prickly to jump on."""
    values = {"hitEventName": "hit", "deadEventName": "die", "moveFastWhenDetectPlayer": hurries, "movingDetectPlayerDistance": 4}
    return Patroller("hedgehog", "MonsterSimpleAI", 1.2, values, high=0.7, stomp=False)


@Piece()
def Snail(cell):
    Shows = lambda state, picture: {**state, "tracks": state["tracks"] + [{"of": "Figure/Look", "changes": "Picture", "pictures": [{"at": 0, "picture": picture}]}]}
    creeps = State("Idle", ("Shell", "hit"), loop=True, tall=Swing(1, 0.88, 1.2))
    shakes = State("Shake", ("Idle", "!hit"), loop=True, lean=Swing(-12, 12, 0.16))
    moves = Animator(Shows(creeps, Outlined("snail")), Shows(State("Shell", ("Shake", "shake")), shell), shakes)
    return Patroller("snail", "MonsterSnail", 0.6, {"maxHitToKill": 2, "dieBehavior": "FALLOUT"}, moves=moves)


@Piece()
def Chipmunk(cell, speed=0.8):
    values = {"isUseProjectile": True, "shootableLayer": "Player, Ground", "pointSpawn": "Mouth", "projectile": SEED, "fireSound": SHOT, "fireRate": 2.4, "detectDistance": 7, "dieBehavior": "BLOWUP"}
    return Patroller("chipmunk", "EnemyAI", speed, values)


@Piece()
def Bird(cell, picture="bird"):
    """Sits until the hero comes near, follows him, and pecks once."""
    values = {"gravity": 0, "chaseSpeed": 2.2, "finishDistance": 0.3, "offsetPlayerY": 0.1, "ignoreCheckGroundAhead": True, "deadEventName": "die", "dieBehavior": "FALLOUT"}
    bird = Patroller(picture, "BirdAI", 0, values, once=True, moves=HOVERS)
    return {**Area(10, 10), "BirdDetectPlayerHelper": {"bird": "Flyer"}, "children": [{**bird, "name": "Flyer"}, {**BRANCH, "place": [0, 0], "order": 7}]}


# ---- in the air and in the water ----


@Piece()
def Bee(cell, wide=2, high=0.5, picture="honeybee", health=1):
    values = {"minX": wide, "maxX": wide, "minY": high, "maxY": high, "speedX": 1.6, "speedY": 1.5, "health": health, "soundHit": SQUEAK, "soundDead": BEATEN, "dieBehavior": "FALLOUT"}
    return Animal(picture, "SimpleFlyingEnemy", values, moves=HOVERS, walks=False)


@Piece()
def Spider(cell, drop=3, waits=False):
    values = {"attackType": "DetectPlayer" if waits else "Auto", "localDownPoint": [0, -drop], "speedDown": 1.2, "speedUp": 0.7, "waitAtTop": 1.3, "health": 2, "soundAttack": "Games/Kit/made/fall", "soundHit": SQUEAK, "soundDie": BEATEN}
    eyes = Sees(0, checkTargetType="Box", size=[7, 2 * drop + 2])
    return [{**Animal("spider", "EnemySpider", values, walks=False, drops={}), **Thread("White", 0.06), **eyes}, {**BRANCH, "place": [0, 0.8]}]


@Piece()
def Monkey(cell, rope=2.2):
    """Lets go of its branch, and bounces on its vine."""
    tied = {"Body": {"kind": "Moved", "turnLocked": True}, "SpringJoint": {"toAt": [cell.x + 0.5, cell.y + 1], "length": rope, "frequency": 0.7, "damping": 0.05}}
    monkey = {**Animal("monkey", "MonsterIV", {"linePoint": "Branch", "soundDead": BEATEN}, walks=False), **tied, **Thread("#3E9B4F", 0.1), "name": "Climber", "place": [0.3, 0]}
    return {**Area(8, 14), "DetectMonsterFalling": {"monsterIV": "Climber", "soundShowUp": NOTICES}, "children": [monkey, BRANCH]}


def Bobs(picture, kind, high, speed):
    route = {"localWaypoints": [[0, 0], [0, high]], "speed": speed, "easeAmount": 0.8, "waitTime": 0.7}
    return {**Animal(picture, kind, {"deadSound": BEATEN}, walks=False), "place": [0, -1.2], "SimplePathedMoving": {"route": route, "loop": True}}


@Piece()
def Fish(cell, high=3.5):
    return Bobs("tropical-fish", "FishAI", high, 3)


@Piece()
def Jellyfish(cell, high=4.5):
    return Bobs("jellyfish", "MonsterUpDown", high, 2)


@Piece()
def LeapingFish(cell, towards=(-0.06, 1)):
    values = {"attackDirection": towards, "soundAttack": "sounds/splash", "soundDead": BEATEN, "attackForce": 600}
    fish = {**Animal("blowfish", "MonsterFish", values, walks=False, order=-2), "Body": {"kind": "Moved", "gravity": 1.6}, "name": "Leaper", "place": [0, -0.7]}
    return {"children": [fish, {"name": "Near", **Area(10, 14), "MonsterFishDetect": {"monster": "Leaper"}}]}


@Piece()
def Hider(cell, picture="beaver", health=1):
    """While it hides, only the top of its head shows."""
    Out = lambda name, *next, **more: State(name, ("Idle", "!showUp"), *next, **more)
    throws = Out("Throw", lean=((0, 0), (0.3, -20), (0.4, 14), (0.6, 0)), calls=[(0.4, "EnemyHitAndHide.AnimThrow")])
    moves = Animator(State("Idle", ("Up", "showUp"), size=((0, 0.55),)), Out("Up", ("Throw", "throw"), size=((0, 0.55), (0.15, 1.15), (0.3, 1))), throws)
    values = {"health": health, "projectile": SEED, "throwPoint": "Mouth", "soundThrow": SHOT, "soundHit": SQUEAK, "soundDead": BEATEN}
    return [{**Animal(picture, "EnemyHitAndHide", values, size=1.3, high=1, moves=moves, drops={}), **SeesAround(6.5)}, Look(mound, 1.4, 0.45, y=0.14, order=9, name="Mound")]


# ---- those who stand and fight ----


def Guard(picture, weapon, values, call=None, far=6, wide=2, speed=1.1, health=2, **looks):
    shared = {"attackType": weapon, "moveSpeed": speed, "health": health, "localLimitLeft": 2, "localLimitRight": 2, "attackRate": 2.4, "hurtSound": SQUEAK, "deadSound": BEATEN, "hurtEffect": Effect("Sparkle")}
    moves = Animator(RESTS, *GAITS, Attacks("Attack", call), Attacks("Toss", at=0.12), FLINCHES, DIZZY, attack="Attack", spawn="Attack", throw="Attack" if call else "Toss", fire="Toss", hurt="Hit", die="Dizzy")
    return {**Animal(picture, "EnemyGrounded", {**shared, **values}, moves=moves, **looks), **Sees(far, wide)}


@Piece()
def Crab(cell):
    return Guard("crab", "Melee", {"meleePoint": "Mouth", "meleeAttackCheckPlayer": 0.45, "attackRate": 1.2}, far=1.1, wide=0.4, health=1)


@Piece()
def Llama(cell, picture="llama"):
    values = {"rangePoint": "Mouth", "rangeprojectile": BUBBLE, "bulletSpeed": 4, "soundRangAttack": SHOT}
    return Guard(picture, "Fire", values, "EnemyGrounded.AnimFire", size=1.6, high=1.2)


@Piece()
def Ape(cell):
    return Guard("orangutan", "Throw", {"throwPosition": "Mouth", "grenade": COCONUT, "throwForce": 330, "dieBehavior": "FALLOUT"}, wide=5, size=1.4, high=1.1)


CHICK = Pack("Chick", Patroller("baby-chick", "EnemyAI", 1.6, {"ignoreCheckGroundAhead": True, "dieBehavior": "BLOWUP"}, size=0.8, high=0.6, once=True, drops={}))


@Piece()
def Rooster(cell):
    values = {"spawnPoint": "Mouth", "spawnObj": CHICK, "maxSpawnActive": 2, "soundSpawnttack": "sounds/pop"}
    return Guard("rooster", "Spawn", values, "EnemyGrounded.AnimSpawn", far=8, size=1.4, high=1.1)


SPLASH = Pack("Splash", {"Grenade": {"collisionLayer": "Player", "destroyFX": [PUFF], "soundDestroy": "sounds/pop"}})
LOB = Pack("Lob", {"Body": {}, "CircleCollider": {"radius": 0.1, "trigger": True}, "ArrowProjectile": {"LayerCollision": "Player, Ground", "grenade": SPLASH, "explosionRadius": 0.7}, "children": [Look(Outlined("volleyball"), 0.6, order=9)]})


@Piece()
def Seal(cell, flat=False):
    """Lobs its ball to where the hero is."""
    values = {"shootingType": "FixedForce" if flat else "FixedAngle", "shootingTarget": "DetectedTarget", "fixedAngle": 120, "force": 8, "gravityScale": 0.7, "stepForceCheck": 0.1, "shootRate": 2.8, "arrow": LOB, "firePoint": "Mouth", "soundShoot": [SHOT]}
    return {**Guard("seal", "FireProjectileObj", {}, far=7.5, wide=5, speed=0, size=1.35, high=0.9), "SmartProjectileAttack": values}


# ---- those who notice, warn and follow ----

CALLS = {"shoot": "AnimShoot", "melee": "AnimMeleeAttackStart", "throw": "AnimThrow", "callMinion": "AnimCallMinion"}
SPECIALS = {
    "spawn": State("Spawn", ("Idle",), size=((0, 0.1), (0.7, 1.1), (1, 1))),
    "rushIntoPlayer": State("Rush", lean=((0, 0), (0.15, 25))),
    "bomberBlinking": State("Swell", loop=True, size=Swing(1, 1.3, 0.25)),
}


def General(picture, attack, values={}, eyes=Sees(6), kind="SmartEnemyGrounded", states=None, health=2, **looks):
    states = states or {**SPECIALS, **{trigger: Attacks(call, f"{kind}.{call}") for trigger, call in CALLS.items()}}
    moves = Animator(RESTS, *GAITS, FLINCHES, DIZZY, *states.values(), die="Dizzy", hit="Hit", **{trigger: state["name"] for trigger, state in states.items()})
    Hidden = lambda picture, name, wide, high, y: {**Look(picture, wide, high, y=y, order=9, name=name), "hidden": True}
    parts = [Hidden(alarm, "Alarm", 0.7, 0.7, 1.7), Hidden(ice, "Ice", 1.4, 1.5, 0.68), Hidden(canopy, "Canopy", 1.6, 1.3, 1.6)]
    shared = {
        "attackType": attack, "health": health, "walkSpeed": 1.1, "warningIconDetectPlayer": "Alarm", "ice": "Ice", "hitFX": Effect("Sparkle"), "dieFrozenFX": Effect("Splash"), "explosionFX": [PUFF],
        "soundDetectPlayer": NOTICES, "soundHit": SQUEAK, "soundDie": BEATEN, "soundSpawn": "sounds/pop", "soundRushToPlayerAttack": "sounds/whoosh",
    }
    if kind == "SmartEnemyGrounded":
        shared |= {"runSpeed": 2.8, "patrolLimitRight": 2, "delayAttackWhenDetectPlayer": 0.7, "dismissPlayerDistance": 9, "parachuteObj": "Canopy", "parachuteSpeedPercent": 0.8}
    return {**Animal(picture, kind, {**shared, **values}, moves=moves, parts=parts, **looks), **eyes, "ShakingHelper": {"target": "Figure/Look"}}


def Shoots(shot, aims=False, burst=1):
    return {"EnemyRangeAttack": {"allowAimPlayer": aims, "firePoint": "Mouth", "bullet": shot, "bulletSpeed": 4.5, "shootingRate": 2.8, "multiShoot": burst, "soundAttack": SHOT}}


@Piece()
def Snowman(cell, burst=1):
    return {**General("snowman-without-snow", "RANGE", {"startAction": "AIMPLAYER", "walkSpeed": 0}, Sees(7), size=1.5, high=1.2), **Shoots(SNOWBALL, burst=burst)}


@Piece()
def Goat(cell, begins="EATING", picture="goat", health=2):
    values = {"startBehavior": begins, "detectPlayerAct": "RunAndCheckAttack"}
    butts = {"targetPlayer": "Player", "checkPoint": "Eye", "meleePoint": "Mouth", "detectDistance": 1.1, "meleeRate": 1.4, "soundAttacks": [BUMP]}
    return {**General(picture, "MELEE", values, Sees(5), health=health, size=1.45, high=1.1), "EnemyMeleeAttack": butts}


@Piece()
def Penguin(cell, begins="NONE", always=False):
    throws = {"throwAction": "ThrowAuto" if always else "WaitPlayerInRange", "targetPlayer": "Player", "checkPoint": "Eye", "throwPosition": "Mouth", "grenade": BIG_SNOWBALL, "throwRate": 2.8, "radius": 0.9, "delayWhenContactGround": 0.6}
    return {**General("penguin", "THROW", {"startBehavior": begins}, health=1, size=1.25, high=1), "EnemyThrowAttack": throws}


MOUSE = Pack("Mouse", General("mouse", "NONE", {"startBehavior": "BURROWUP", "dieBehavior": "BLOWUP"}, health=1, size=0.85, high=0.6, once=True, drops={}))


@Piece()
def Otter(cell):
    calls = {"minion": MOUSE, "layerAsGround": "Ground", "numberMinionMax": 2, "distanceMax": 2}
    return {**General("otter", "CALLMINION", eyes=Sees(7), size=1.35, high=1), "EnemyCallMinion": calls}


STINK = Pack("Stink", {"Miner": {"targetLayer": "Player", "soundDestroy": "sounds/whoosh", "explosionFX": [{**PUFF, "scale": 2.2, "Particles": {"colours": ["#B6E36B", "#7FBF4D"]}}]}})


@Piece()
def Skunk(cell):
    bomb = {"targetPlayer": "Player", "checkPoint": "Eye", "checkRadius": 1.2, "enemyBomb": STINK, "damageRadius": 1.6, "delayBlowUp": 1.2, "soundActiveBomb": NOTICES}
    skunk = General("skunk", "BOMBER", {"detectPlayerAct": "RunAndCheckAttack"}, health=1, size=1.25)
    return {**skunk, "EnemyBomberAttack": bomb}


@Piece()
def Eagle(cell):
    values = {"enemyType": "FLY", "detectPlayerAct": "RushIntoPlayer", "rushIntoPlayerSpeed": 6.5, "delayAttackWhenDetectPlayer": 0.9, "dieBehavior": "FALLOUT"}
    return General("eagle", "NONE", values, SeesAround(7), health=1, size=1.4, once=True)


@Piece()
def Parrot(cell):
    values = {"enemyType": "FLY", "walkSpeed": 2, "chasingOffset": [3, 1.8], "dismissPlayerDistance": 7, "dieBehavior": "FALLOUT"}
    return {**General("parrot", "RANGE", values, SeesAround(5.5), health=1, size=1.25), **Shoots(SEED, aims=True)}


@Piece()
def Octopus(cell):
    values = {"enemyType": "INWATER", "waterLayer": "Water", "gravity": 0, "walkSpeed": 1.5, "chasingOffset": [2, 0]}
    octopus = {**General("octopus", "RANGE", values, SeesAround(6), health=1), **Shoots(BUBBLE, aims=True), "place": [0, -0.5]}
    return [octopus, {"name": "Pool", "layer": "Water", **Area(3, 3, y=-0.75)}]


@Piece()
def Frog(cell, picture="frog", jump=(3.5, 12)):
    crouches = State("Jump", ("Idle",), tall=((0, 1), (0.35, 0.6), (0.45, 1.25), (0.9, 1)), calls=[(0.38, "EnemyJumping.AnimJump")])
    values = {"jumpForce": jump, "moveRightFirst": False, "jumpSound": "Games/Kit/made/jump", "hitBehavior": "NONE"}
    return General(picture, "NONE", values, {}, "EnemyJumping", {"jump": crouches}, health=1)
