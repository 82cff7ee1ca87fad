"""The book of animal voices. The recordings are real ones."""
from pathlib import Path

import media
from catalogue import BOOKS, Shelve
from lists import Line
from picture_books import PictureBook
from scenery import Farm, Garden, Lake, Rays, Savanna, Stands

STAMPS = Path("/usr/share/tuxpaint/stamps/animals")
MADE = "Activities/animal_sounds/made"
ANIMALS = [  # picture, place, recording
    ("cow", Farm(), "mammals/bovines/cow"),
    ("horse", Garden(), "mammals/equines/horse"),
    ("duck", Lake(), "birds/duck"),
    ("ram", Farm(), "mammals/bovines/sheep"),
    ("lion", Savanna(), "mammals/cats/lion"),
    ("rooster", Farm("dawn"), "birds/rooster"),
    ("dog", Garden(), "mammals/dogs/dog"),
]
ASKED, CHOICES = "ram", ("cow", "ram", "duck")


def Page(animal, place, recording):
    media.Recording(media.Packed(f"{MADE}/{animal}.mp3"), STAMPS / f"{recording}.ogg")
    return place + Stands(animal, 760, 860, 520) + Rays(540, 500, 140, 220, 110, "#FF6F61"), Line(f"animal_sounds_{animal}")


def Choice(animal, x):
    answer = ["Right:Speaker.Play", "Question:Hide"] if animal == ASKED else "Wrong:Speaker.Play"
    picture = {"Animal": {"Image": {"picture": f"pictures/{animal}"}}}
    return {"use": "Activities/animal_sounds/Choice", "name": animal, "rect": {"at": [x, 0]}, "Button": {"click": answer}, "change": picture}


names = [animal for animal, _, _ in ANIMALS]
everybody = Farm() + "".join(Stands(animal, 130 + 170 * n, 770 + n % 2 * 130, 250) for n, animal in enumerate(names))
pages = [(everybody, Line("animal_sounds_start"))] + [Page(*animal) for animal in ANIMALS]

asking = media.PackedVoice(f"{MADE}/question", Line("animal_sounds_question"))
question = {"question": Line("animal_sounds_question"), "audioForQuestion": asking, "audioForAnswer": f"{MADE}/{ASKED}"}
data = {"name": Line("animal_sounds"), "triggerAtPageNumbers": [names.index(ASKED) + 1]}
media.Json(media.Packed(f"{MADE}/book.txt"), data | {"ebookQuestions": [question | {"options": CHOICES, "answer": ASKED}]})

more = {
    "use": "Activities/animal_sounds/AnimalSounds",
    "animal_sounds.AnimalSoundsEbookManager": {
        "AnimalSounds": [f"{MADE}/{animal}" for animal in names],
        "recordedAudioFromKid": question["audioForAnswer"],
    },
    "change": {
        "Question/Card/Words": {"RtlText": {"text": question["question"]}},
        "Question/Card/Choices": {"children": [Choice(animal, 440 - 440 * n) for n, animal in enumerate(CHOICES)]},
    },
}
Shelve(BOOKS, [PictureBook("AnimalSounds_1", Line("animal_sounds"), "cow", MADE, pages, more)], "4 - 5")
