"""Films that stop for an exercise."""
from catalogue import Inputs
from lists import Line


def InteractiveVideoTemplate():
    """Ids of these lists are looked up in capital letters."""
    return [
        {
            "_videoId": video,
            "_iconText": [Line("lets_go"), "0"],
            "_contentIds": ["MCQ_1", "CWG_1"],
            "_positions": [3, 0],
            "_triggerTime": [4.0, 10.0],
        }
        for video in ("FILM_1", "FILM_2", "FILM_1")
    ]


Inputs("InteractiveVideoTemplate", InteractiveVideoTemplate())
