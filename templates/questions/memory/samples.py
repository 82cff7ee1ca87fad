"""Pairs of cards."""
import media
from catalogue import ACTIVITIES, Inputs, Shelve
from drawing import Box, Disc, Draw, Star
from lists import PAIRS
from word_bank import Key, Words


def MemoryPun():
    """Every picture comes twice."""
    return [
        {"_pairs": [{"_card1": key, "_card2": key} for key in Words(names)]}
        for names in ("cat sun ball", "lion apple moon fish", "house car tree star book")
    ]


def MemoryOpposite():
    pairs = [{"_card1": Key(pair.first), "_card2": Key(pair.second)} for pair in PAIRS if pair.kind == "opposite"]
    return [{"_pairs": pairs[0:3]}, {"_pairs": pairs[3:8]}, {"_pairs": pairs[8:14]}]


def Rosette(tips):
    """The backs are much alike, so that nobody takes two equal ones for a pair."""
    corners = [Star(x, y, 34, "#FFE9B0", 4) for x in (-100, 100) for y in (-100, 100)]
    return Star(0, 0, 210, "Sun", tips, 0.72), Disc(0, 0, 124, "#3F57B5"), Star(0, 0, 100, "SkyLight", tips, 0.6), corners


Shelve(ACTIVITIES, Inputs("MemoryPun", MemoryPun())[2:])
Shelve(ACTIVITIES, Inputs("MemoryOpposite", MemoryOpposite())[2:])

MADE = "Prefabs/Templates/memory/made"
for tips in (6, 8, 10, 12):
    Draw(media.Packed(f"{MADE}/pattern{tips}.png"), 252, 252, Rosette(tips), pixels=1.5)
Draw(media.Packed(f"{MADE}/fringe.png"), 40, 720, [Box(0, y, 40, 14, "Sun", 7) for y in range(-345, 346, 30)], pixels=1.5)
