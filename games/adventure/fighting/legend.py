"""What enemies and bosses fight with."""
from adventure.maker.kit import Drawn, Effect, Look, Pack
from drawing import Box, Disc, Oval

back = Drawn("bar_back", 120, 26, Box(0, 0, 120, 26, "Ink", 13))
fill = Drawn("bar_fill", 110, 16, Box(0, 0, 110, 16, "#7BE06B", 8))
HEALTH_BAR = Pack("HealthBar", {"tag": "HealthBar", "HealthBarEnemyNew": {"healthBar": "Fill"}, "children": [Look(back, 1.2, 0.26, order=20, name="Back"), Look(fill, 1.1, 0.16, x=-0.55, order=21, name="Fill", pivot=[0, 0.5])]})

snowball = Drawn("snowball", 60, 60, Disc(0, 0, 58, "#4F7FC4"), Disc(0, 0, 50, "#D6E8FF"), Disc(-3, 4, 40, "White"))
bubble = Drawn("shot_bubble", 60, 60, Disc(0, 0, 54, "#B272D6A0", stroke="#7A3FA0", stroke_width=5), Oval(-9, 11, 16, 11, "White"))


def Shot(name, picture, size=0.55, **values):
    """An enemy's shot. It stops at the hero and at the ground."""
    values = {"LayerCollision": "Player, Ground", "Speed": 4.5, "timeToLive": 2.2, "destroyEffect": {**Effect("Puff"), "scale": 0.5}, **values}
    return Pack(name, {"SimpleProjectile": values, "children": [Look(picture, size, order=9)]})


SNOWBALL, BUBBLE = Shot("Snowball", snowball), Shot("Bubble", bubble)
