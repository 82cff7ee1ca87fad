"""Words to sort into boxes."""
from catalogue import Inputs, Instruct
from lists import Line
from word_bank import Key, Words


def DropInBox():
    def Box(label, names):
        return {"_audioKey": Key(label), "_optiontext": label, "_words": Words(names)}

    items = [
        ([(Line("animals"), "lion cat camel"), (Line("fruit"), "apple banana grapes")], "car"),
        ([(Line("furniture"), "bed chair sofa"), (Line("school_things"), "book pencil notebook")], "camel"),
        ([(Line("in_the_sky"), "sun moon cloud"), (Line("in_the_sea"), "fish ship whale")], "door"),
        (
            [
                (Line("animals"), "cow horse sheep duck"),
                (Line("fruit"), "orange pear banana apple"),
                (Line("in_the_sky"), "sun moon star cloud"),
            ],
            "spoon",
        ),
    ]
    return [
        {"_type": 0, "_extraWords": Words(extra), "_droptemplateOptions": [Box(*box) for box in boxes]}
        for boxes, extra in items
    ]


for content in Inputs("DropInBox", DropInBox()):
    Instruct(content, 0, Line("one_fits_no_box"))
