"""Qualities and their opposites."""
from catalogue import ACTIVITIES, PICTURE, TEXT, Inputs, Instruct, Shelve
from lists import PAIRS, Line
from word_bank import Key, Words


def AdjectiveDab():
    """Six cards around one in the middle: what is it like, or what is its opposite?"""

    def Page(pairs, kind, headingKind=TEXT):
        options = [answer for _, answer in pairs]
        assert len(set(options)) == 6, "AdjectiveDab: a page needs six different cards"
        return {
            "_options": options,
            "_optionsType": [kind] * 6,
            "_correctPairs": [
                {"_heading": heading, "_headingType": headingKind, "_word": answer} for heading, answer in pairs[:4]
            ],
        }

    opposites = [(Key(pair.first), Key(pair.second)) for pair in PAIRS if pair.kind == "opposite"]
    pictures = [
        [(key, key) for key in Words(names)]
        for names in ("happy sad angry hot cold sick", "red blue yellow green black white")
    ]
    colours = list(zip(Words("grapes rose sun tree snow berries"), Words("purple red yellow green white blue")))
    return [
        {"_pages": [Page(opposites[0:6], TEXT)]},
        {"_pages": [Page(cards, PICTURE) for cards in pictures]},
        # Without pair 15, which has a second word for "soft".
        {"_pages": [Page(opposites[6:12], TEXT), Page(opposites[12:15] + opposites[16:19], TEXT)]},
        {"_pages": [Page(colours, TEXT, PICTURE)]},
    ]


contents = Inputs("AdjectiveDab", AdjectiveDab())
for content, page in ((contents[0], 0), (contents[2], 0), (contents[2], 1)):
    Instruct(content, page, Line("touch_opposite"))
Instruct(contents[1], 0, Line("touch_picture"))
Instruct(contents[3], 0, Line("touch_colour"))
Shelve(ACTIVITIES, contents)
