"""Books that come in a bundle: a picture and a narration for each page."""
import media
from catalogue import Activity
from scenery import HEIGHT, WIDTH


def PictureBook(name, title, picture, folder, pages, more=None):
    """`pages`: for each page a scene, and what is read to it. `more` is added to the book's packed object, which is
    saved in `folder` among the app's own files."""
    for n, (scene, _) in enumerate(pages):
        media.Svg(media.Packed(f"{folder}/page{n}.png"), WIDTH, HEIGHT, scene)
    book = {
        "imageList": [f"{folder}/page{n}" for n in range(len(pages))],
        "audioList": [media.PackedVoice(f"{folder}/voice{n}", text) for n, (_, text) in enumerate(pages)],
        "textList": [text for _, text in pages],
    }
    media.Json(media.Packed(f"{folder}/Book.json"), {"EBookPrefab": book, **(more or {})})
    return Activity(name, "Ebook", title, picture, f"{folder}/Book")
