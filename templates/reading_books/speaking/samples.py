"""What to talk about, and the stage on which the child does."""
import media
from catalogue import Inputs
from drawing import BOTTOM, HIGH, RIGHT, TOP, WIDE, Across, Band, Box, Disc, Draw, Group, Oval, Path, Polygon, Scattered, Star
from lists import Line
from word_bank import Key


def Prompt(line, isSpoken=True):
    return {"_paragraph": Key(Line(line)), "_audio": Key(Line(line)) if isSpoken else ""}


Inputs("SpeakingTemplate", [Prompt("talk_about_play"), Prompt("talk_about_home"), Prompt("talk_about_food", isSpoken=False)])


def Curtain():
    cloth = Path(f"M760 {TOP}Q800 60 960 -140Q880 -280 880 -440H{RIGHT}V{TOP}Z", ("#F0705F", "#D4504A"))
    folds = [Box(x, 164, 40, 1208, "#00000014", 20) for x in range(1040, RIGHT, 130)]
    return cloth, folds, Box(1010, -140, 130, 36, "Sun", 18)


wall = Band(TOP, -400, ("#6C58C4", "#9F8BEF")), [Star(x, y, 44, "#FFFFFF70") for x, y in Scattered(22, 520, -330, left=-900, right=900)]
boards = Band(-400, BOTTOM, ("#E7B279", "#CF935A")), [Band(y, y - 5, "#00000014") for y in (-470, -560, -670)]
light = Polygon([(-120, TOP), (120, TOP), (480, -420), (-480, -420)], "#FFF3C038"), Oval(0, -420, 960, 110, "#FFF3C080")
valance = [Disc(x, TOP - 30, 260, "#C94640", stroke="Sun", stroke_width=10) for x in Across(240)]
Draw(media.Packed("Prefabs/Templates/speaking/made/stage.png"), WIDE, HIGH, wall, boards, light, Curtain(), Group(Curtain(), mirrored=True), valance, pixels=0.6)
