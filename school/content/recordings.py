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
LOUDNESS = 3600  # of the sample voice, while it speaks

_files = {sound.get("name"): FOLDER / sound.get("file") for sound in ElementTree.parse(FOLDER / "ar/sounds.xml").find(".//alphabet")}
RECORDED = {sound.arabic_name: _files[sound.sign] for sound in SOUNDS}


def Samples(file):
    """Without the thump with which some of them begin."""
    command = ["ffmpeg", "-v", "error", "-i", file, "-af", "highpass=100,afade=d=0.1", "-ar", str(RATE), "-ac", "1", "-f", "s16le", "-"]
    return array("h", subprocess.run(command, capture_output=True, check=True).stdout)


def Speech(samples):
    """The first and the last window in which somebody speaks, and how loud that is."""
    levels = [math.sqrt(sum(value * value for value in samples[at : at + WINDOW]) / WINDOW) for at in range(0, len(samples), WINDOW)]
    loud = [n for n, level in enumerate(levels) if level > max(levels) / 6]
    return loud[0], loud[-1], math.sqrt(sum(levels[n] ** 2 for n in loud) / len(loud))


def Trim(file, path):
    """A soft consonant may come before the loud part, and a stop after it."""
    samples = Samples(file)
    first, last, level = Speech(samples)
    kept = samples[max(first - 10, 0) * WINDOW : (last + 16) * WINDOW]
    gain = min(LOUDNESS / level, 31000 / max(map(abs, kept)))
    WriteMp3(array("h", (round(value * gain) for value in kept)).tobytes(), RATE, path)
