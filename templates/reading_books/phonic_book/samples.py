"""Books that are sung along."""
from catalogue import Inputs, phonicTexts
from stories import NAMES, Story
from word_bank import Key, Picture

BOTTOM_CENTRE, TOP_CENTRE = 8, 7


def PhonicBook():
    def Page(number, n, row):
        key = f"PB{number + 1:02}{n + 1:02}"
        voice = f"Qirelora-VO/WORDS-MP3/{Key(row.text)}.mp3"
        phonicTexts[key] = {
            "_lettersCode": key,
            "_letters": row.text,
            "_imageUrl": Picture(row.pictures.split()[0]),
            "_audioUrl": voice,
            "_phonicsUrl": "",
        }
        return {
            "_imageFileName": f"ImagesLibrary/Books/{NAMES[number]}/{n + 1}.png",
            "_phonicBookTexts": [
                {
                    "_richTextKey": key,
                    "_customKeyFrames": [],
                    "_textPosition": {"_anchorType": BOTTOM_CENTRE, "_xPosition": 0, "_yPosition": 90},
                }
            ],
        }

    return [{"_phonicBookPages": [Page(number, n, row) for n, row in enumerate(Story(number))]} for number in (0, 1, 4)]


Inputs("PhonicBook", PhonicBook())
