"""Words of both genders."""
from catalogue import ACTIVITIES, Inputs, Shelve
from check import HasPictures
from lists import Line
from word_bank import BY_NAME, Words


def MasFem():
    def Panel(number, heading, colour):
        return {"_id": number, "_headingText": heading, "_bgColor": colour}

    def Item(masculine, feminine):
        sides = [(key, 1) for key in Words(masculine)] + [(key, 2) for key in Words(feminine)]
        return {
            "_leftPanel": Panel(2, Line("feminine"), "#FF6F61"),
            "_rightPanel": Panel(1, Line("masculine"), "#4CB8F5"),
            "_textPanelMap": dict(sorted(sides)),
            "_time": 0,
        }

    items = [
        ("lion camel dog", "duck cow fish"),
        ("doctor boy teacher", "woman_doctor girl woman_teacher"),
        ("book pencil door chair", "car school apple watch"),
    ]
    for masculine, feminine in items:
        assert all(BY_NAME[name].gender == "m" for name in masculine.split()), f"MasFem: not all masculine: {masculine}"
        assert all(BY_NAME[name].gender == "f" for name in feminine.split()), f"MasFem: not all feminine: {feminine}"
    return [Item(*item) for item in items]


Shelve(ACTIVITIES, Inputs("MasFem", MasFem(), HasPictures))
