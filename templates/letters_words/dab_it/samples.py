"""Words that fit an example or a first letter, among others that don't."""
from catalogue import ACTIVITIES, Cover, Inputs, Instruct, Shelve, ShelveLetter
from check import Expect
from lists import SOUNDS, Line, Sign, TheLetter
from word_bank import BY_NAME, Key, Word, Words

KINDS = [
    ("apple", "drag_fruit", "banana grapes orange", "chair train drum"),
    ("lion", "drag_animals", "tiger elephant monkey", "pencil plate cloud"),
    ("car", "drag_vehicles", "bus plane train", "fish milk door"),
]
STARTS = {
    "ba": ("duck owl girl house", "lion book moon star mouse"),
    "mim": ("key banana school rain", "sun cat hand tree"),
    "ta": ("apple crown crocodile berries", "house bread fox bee"),
}


def Dabit(question, right, wrong, picture=""):
    return {
        "_time": 0,
        "_key": "",
        "_questionText": question,
        "_correct": Words(right),
        "_incorrect": Words(wrong),
        "_imageAudible": picture,
        "_useImage": picture != "",
    }


def Check(name, record):
    Expect(not set(record["_correct"]) & set(record["_incorrect"]), name, "a word is both right and wrong")


def Starting(sound):
    return [key[2:] for key in sound.start.split() if key.startswith("w_")]


for example, instruction, right, wrong in KINDS:
    [content] = Inputs("DabIt", [Dabit(Word(example), right, wrong, Word(example))], Check)
    Instruct(content, 0, Line(instruction))
    Shelve(ACTIVITIES, [content])

for i, sound in enumerate(SOUNDS):  # for the other letters, the wrong words begin with the three letters before
    others = [Starting(SOUNDS[i - back])[-1] for back in (1, 2, 3)]
    STARTS.setdefault(sound.letter, (" ".join(Starting(sound)), " ".join(others)))
for letter, (right, wrong) in STARTS.items():
    for name in f"{right} {wrong}".split():
        assert (BY_NAME[name].first == letter) == (name in right.split()), f"DabitStartWith: {name} begins with {BY_NAME[name].first}, so it is on the wrong side for {letter}"
    [content] = Inputs("DabitStartWith", [Dabit(Key(Sign(letter)), right, wrong)], Check)
    Cover(content, f"{Line('words_with_letter')} {TheLetter(letter)}", BY_NAME[right.split()[-1]].picture)
    ShelveLetter(letter, [content])
