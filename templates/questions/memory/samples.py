"""Pairs of cards."""
from catalogue import Inputs
from lists import PAIRS
from word_bank import Key, Words


def MemoryPun():
    """Every picture lies there twice."""
    return [
        {"_pairs": [{"_card1": key, "_card2": key} for key in Words(names)]}
        for names in ("cat sun ball", "lion apple moon fish", "house car tree star book")
    ]


def MemoryOpposite():
    pairs = [{"_card1": Key(pair.first), "_card2": Key(pair.second)} for pair in PAIRS if pair.kind == "opposite"]
    return [{"_pairs": pairs[0:3]}, {"_pairs": pairs[3:7]}, {"_pairs": pairs[7:12]}]


Inputs("MemoryPun", MemoryPun())
Inputs("MemoryOpposite", MemoryOpposite())
