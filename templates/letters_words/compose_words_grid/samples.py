"""Grids of nine letters or pictures."""
from catalogue import PICTURE, TEXT, Inputs, pageTexts
from lists import Bare, Signs
from word_bank import BY_NAME, Key, Letters, Word, Words


def CWG():
    """Three cells on a line: the letters of the word in the picture, or three things of a kind."""

    def Spell(name, others):
        letters = Letters(BY_NAME[name].word)
        assert len(letters) == 3, f"CWG: {name} must have three letters"
        assert not set(Bare("".join(Signs(others)))) & set(BY_NAME[name].plain), f"CWG: the wrong cards for {name} have one of its own letters"
        return "spell", Grid(Word(name), letters, [Key(other) for other in Signs(others)], TEXT)

    def Find(question, right, others):
        return question, Grid("", Words(right), Words(others), PICTURE)

    def Grid(picture, right, others, kind):
        assert len(right) == 3 and len(others) == 6 and not set(right) & set(others)
        return {
            "_optionalImagekey": picture,
            "_gridCells": [{"_gridValue": key, "_gridValueType": kind} for key in right + others],
            "_gridCellsAnswers": right,
        }

    items = [
        [
            Spell("lion", "ba-a ta-a mim-u ra-i nun-a kaf-a"),
            Spell("camel", "hah-a kha-a nun-a ba-i sin-u dal-a"),
            Spell("moon", "fa-a kaf-a nun-a ba-a lam-i shin-u"),
        ],
        [
            Find("find_fruit", "apple banana grapes", "chair car drum shoe lamp key"),
            Find("find_animals", "lion tiger elephant", "rose door bus bread ball cap"),
            Find("what_we_ride", "bus train car", "fish milk star book dog tree"),
        ],
        [
            Spell("boy", "ba-a ra-a sin-a nun-u kaf-u mim-i"),
            Spell("tiger", "ba-a ta-a sin-a kaf-u dal-a lam-i"),
            Spell("pencil", "fa-a kaf-a ra-u nun-a ba-a sin-i"),
        ],
        [
            Find("find_farm", "cow horse sheep", "bed plane star cup ship book"),
            Find("find_birds", "duck hen rooster", "cow dog cat goat mouse donkey"),
            Find("what_eats_grass", "goat donkey cow", "cake ball fish car sun cup"),
        ],
        [
            Spell("dog", "dal-a ta-a mim-u ra-i nun-a sin-a"),
            Spell("rooster", "ba-a fa-i mim-a nun-u sin-i lam-a"),
            Spell("bull", "ba-i kaf-a dal-a nun-a qaf-u mim-a"),
        ],
        [
            Find("find_fruit", "orange strawberry pear", "ball shoe bus star bed drum"),
            Find("find_vegetables", "carrot cucumber onion", "cake candy apple banana milk honey"),
            Find("what_we_drink", "water milk juice", "bread egg rice cheese cake apple"),
        ],
        [
            Spell("bread", "hah-u ta-a jim-a ra-u nun-i sin-a"),
            Spell("honey", "ghayn-a shin-a ba-u kaf-i ra-a mim-u"),
            Spell("cheese", "hah-a kha-u ta-i mim-a ra-a lam-u"),
        ],
        [
            Find("what_we_wear", "shirt shoe cap", "cup door bread lamp spoon chair"),
            Find("for_eating", "spoon plate cup", "bed shoe ball book sun soap"),
            Find("for_washing", "soap sponge toothbrush", "chair clown cake car book door"),
        ],
        [
            Spell("house", "kaf-a nun-a sin-i dal-u ra-a mim-u"),
            Spell("door", "ta-a fa-u mim-i ra-a kaf-u sin-a"),
            Spell("cup", "lam-u ta-a fa-i mim-a qaf-u nun-a"),
        ],
        [
            Find("what_shines", "sun moon star", "door shoe cow bread chair book"),
            Find("what_flies", "plane bird rocket", "fish car tree bed elephant ship"),
            Find("what_falls", "rain snow lightning", "cup house ball apple cat key"),
        ],
        [
            Spell("rain", "ba-a ta-u nun-a fa-i kaf-u sin-a"),
            Spell("snow", "ta-a ba-i hah-a mim-u sin-a ra-i"),
            Spell("lightning", "ta-a fa-a nun-i mim-u lam-a kaf-i"),
        ],
        [
            Spell("door", "waw ya ta-a mim-i ra-a sin-u"),
            Spell("fire", "waw ya ba-a lam-u sin-i dal-a"),
            Spell("crown", "waw ya nun-a ba-u fa-i kaf-a"),
        ],
        [
            Spell("whale", "alif ya jim-a ba-i mim-a nun-u"),
            Spell("elephant", "alif waw qaf-a ba-a mim-u sin-i"),
            Spell("cup", "alif ya fa-a mim-a dal-i lam-a"),
        ],
    ]
    for i, pages in enumerate(items):
        for n, (question, _) in enumerate(pages):
            pageTexts[f"CWG_{i + 1}" + (f"_i_{n}" if n else "")] = question if n else f"{question} on_a_line"
    return [{"_gridPages": [page for _, page in pages]} for pages in items]


Inputs("CWG", CWG())
