"""Pictures that come one after the other."""
from catalogue import Inputs
from check import HasPictures
from word_bank import Words


def PictureOrdering():
    items = ["seedling tree apple pie", "egg chick hen", "night sleep wake sun"]
    return [{"_inputItems": [{"_sortingOptions": Words(names)}]} for names in items]


Inputs("PictureOrdering", PictureOrdering(), HasPictures)
