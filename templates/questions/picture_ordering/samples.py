"""Pictures that come one after the other."""
from catalogue import ACTIVITIES, Inputs, Shelve
from check import HasPictures
from word_bank import Words


def PictureOrdering():
    contents = [
        ["seedling tree apple pie"],
        ["cloud rain rose", "wheat bread sandwich", "child boy man grandfather"],
        ["cow milk cheese", "sheep wool scarf", "one two three four five"],
    ]
    return [{"_inputItems": [{"_sortingOptions": Words(names)} for names in pages]} for pages in contents]


Shelve(ACTIVITIES, Inputs("PictureOrdering", PictureOrdering(), HasPictures)[1:])
