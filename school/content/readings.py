"""What there is to read beside an activity. The book in the activity's header opens it."""
import designed_pages
import stories

readings = {}  # instructions that are texts or pictures to read


def Story(number):
    name = f"story_{stories.NAMES[number]}"
    text = "\n".join(row.text for row in stories.Story(number))
    readings[name] = {"en_text": "", "ar_text": text, "fileName": stories.StoryVoice(number), "readingId": ""}
    return name


def Picture(number):
    """The first page of the story."""
    name = f"picture_{stories.NAMES[number]}"
    picture = f"Books/{stories.NAMES[number]}/1.png"
    readings[name] = {"en_text": picture, "ar_text": "", "fileName": stories.StoryVoice(number), "readingId": ""}
    return name


def Page(number):
    """A long page with a picture for each sentence."""
    rows = stories.Story(number)[:4]
    elements = []
    for n, row in enumerate(rows):
        bottom, top = 1 - (n + 1) / len(rows), 1 - n / len(rows)
        elements.append(designed_pages.TextOnPage(2 * n, row.text, 0.4, bottom + 0.02, 1, top - 0.02))
        picture = f"Books/{stories.NAMES[number]}/{n + 1}"
        elements.append(designed_pages.PictureOnPage(2 * n + 1, picture, row.text, 0, bottom + 0.02, 0.36, top - 0.02))
    return designed_pages.AddPage(f"static_{stories.NAMES[number]}", elements, toolType=2, inches=6)


# MCQ_4 to MCQ_6 ask about the first three stories.
OF_ACTIVITY = {
    "MCQ_4": Story(0),
    "MCQ_5": Picture(1),
    "MCQ_6": Page(2),
    "CWG_2": Story(1),
    "CWG_3": Page(4),
}
