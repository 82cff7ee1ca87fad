"""The names of the letters as a real child says them, from Debian's klettres-data."""
import math
import subprocess
from array import array
from pathlib import Path
from xml.etree import ElementTree

from lists import SOUNDS
from voices import WriteMp3

FOLDER = Path("/usr/share/klettres")
RATE, WINDOW = 22050, 441

_files = {sound.get("name"): FOLDER / sound.get("file") for sound in ElementTree.parse(FOLDER / "ar/sounds.xml").find(".//alphabet")}
RECORDED = {sound.arabic_name: _files[sound.sign] for sound in SOUNDS}


def Samples(file, filters):
    """The samples of a recording, half as loud, as some recordings decode to more than full scale."""
    command = ["ffmpeg", "-v", "error", "-i", file, "-af", f"{filters}volume=0.5", "-ar", str(RATE), "-ac", "1", "-f", "s16le", "-"]
    return subprocess.run(command, capture_output=True, check=True).stdout


def Speech(samples):
    """The first and the last window in which somebody speaks."""
    levels = [math.sqrt(sum(value * value for value in samples[at : at + WINDOW]) / WINDOW) for at in range(0, len(samples), WINDOW)]
    loud = [n for n, level in enumerate(levels) if level > max(levels) / 6]
    return loud[0], loud[-1]


def Trim(file, path):
    """Cuts off the silence, and the thump with which some recordings begin. It leaves room for a soft consonant
    before the loud part, and for a stop after it."""
    samples = array("h", Samples(file, "highpass=100,afade=d=0.1,"))
    first, last = Speech(samples)
    WriteMp3(samples[max(first - 10, 0) * WINDOW : (last + 16) * WINDOW].tobytes(), RATE, path)


def Level(file, path):
    """Writes any recording, about as loud as the voice that speaks in the same activity."""
    WriteMp3(Samples(file, ""), RATE, path, loud=-16)
