"""Stories to listen to, each with three questions."""
from catalogue import ACTIVITIES, Cover, Inputs, Shelve
from stories import Story, StoryVoice

QUESTIONS = [
    ("billed-cap", ["MCQ_HatFound", "MCQ_HatEntered", "MCQ_4"]),
    ("socks", ["MCQ_UnderBed", "MCQ_Asleep", "MCQ_5"]),
    ("duck", ["MCQ_Afraid", "MCQ_Beak", "MCQ_6"]),
]

names = Inputs(
    "ListeningTemplate",
    [{"_audioFileName": StoryVoice(number), "_activityIds": asked} for number, (_, asked) in enumerate(QUESTIONS)],
)
for number, (name, (picture, _)) in enumerate(zip(names, QUESTIONS)):
    Cover(name, Story(number)[0].title, picture)
Shelve(ACTIVITIES, names)
