"""What to talk about."""
from catalogue import Inputs
from lists import Line
from word_bank import Key


def SpeakingTemplate():
    texts = [Line("talk_about_play"), Line("talk_about_home"), Line("talk_about_food")]
    return [{"_paragraph": Key(text), "_audio": Key(text)} for text in texts]


Inputs("SpeakingTemplate", SpeakingTemplate())
