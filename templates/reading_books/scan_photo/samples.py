"""What to draw or write on paper."""
from catalogue import Inputs
from lists import Line
from word_bank import Key


def ScanPhoto():
    texts = [Line("draw_home"), Line("write_ba"), Line("colour_sky")]
    return [{"_paragraph": Key(text)} for text in texts]


Inputs("ScanPhoto", ScanPhoto())
