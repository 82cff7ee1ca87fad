"""Stories to listen to."""
from catalogue import Inputs
from stories import StoryVoice


def ListeningTemplate():
    """A story, then the question about it: MCQ_4 asks about the first story."""
    return [
        {"_audioFileName": StoryVoice(number), "_activityIds": [f"MCQ_{number + 4}", f"MCQ_{number + 1}"]}
        for number in range(3)
    ]


Inputs("ListeningTemplate", ListeningTemplate())
