"""Five animals on a board of 8 by 8."""
import media
from word_bank import Spelling, Word

words = [{"wordKey": Word(name), "lettersKeys": Spelling(name)} for name in "lion rabbit camel elephant fish".split()]
puzzle = {"puzzleRows": 8, "puzzleColumns": 8, "puzzleInputWords": words}
media.Json(
    media.Packed("Prefabs/Templates/find_words/made/Sample.json"),
    {"use": "Prefabs/Templates/find_words/Puzzle", "find_words.FindWordsPuzzleBehavior": {"findWordsPuzzleInput": puzzle}},
)
