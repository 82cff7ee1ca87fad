"""Pages to look at and to hear."""
from catalogue import Inputs
from designed_pages import AddPage, OnPage, PictureOnPage, TextOnPage
from lists import Line
from stories import Story, StoryVoice
from word_bank import Key


def StaticTemplate():
    return [
        {"_audio": StoryVoice(number), "_paragraphs": [Key(row.text) for row in Story(number)]} for number in (2, 3, 5)
    ]


def StaticToolTemplate():
    def Page(key, row, icon):
        elements = [
            TextOnPage(0, row.text, 0.08, 0.08, 0.92, 0.4),
            PictureOnPage(1, row, 0.3, 0.45, 0.7, 0.95),
        ]
        if icon:
            look = {"text": Line("lets_go"), "contentId": icon, "preserveAspect": True, "horizontalAlignment": 2}
            elements.append(OnPage("PopupElementData", 3, 0.04, 0.6, 0.2, 0.85, look))
        return AddPage(key, elements)

    return [
        {
            "_staticPages": [
                Page(f"PAGE{number}{n}", row, "MCQ_1" if n == 1 else "") for n, row in enumerate(Story(number)[:4])
            ]
        }
        for number in (4, 5, 6)
    ]


Inputs("StaticTemplate", StaticTemplate())
Inputs("StaticToolTemplate", StaticToolTemplate())
