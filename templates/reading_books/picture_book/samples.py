"""Three stories as picture books."""
from catalogue import BOOKS, Shelve
from picture_books import PictureBook
from stories import NAMES, Story
from story_pictures import PICTURES


def OfStory(number, story):
    name, rows = NAMES[story], Story(story)
    pages = list(zip(PICTURES[name][0](), (row.text for row in rows)))
    folder = f"Prefabs/Templates/picture_book/made/{number}"
    return PictureBook(f"Ebook_{number}", rows[0].title, rows[0].pictures.split()[0], folder, pages)


Shelve(BOOKS, [OfStory(number, story) for number, story in enumerate((5, 6, 7), 1)], "4 - 5")
