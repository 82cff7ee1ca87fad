"""Effect sounds of games and activities. A sound is a function that gives its samples, so that it is made only once:

    Save("Games/frog_tap/made/jump", lambda: Glide(300, 700, 0.15))
    Save("Games/frog_tap/made/fly", lambda: Mix(Knock(900), (0.05, Notes(84, 88))))
"""
import inspect
import math
import random
import struct
import wave

import media

RATE = 22050


def Times(seconds):
    return (i / RATE for i in range(int(seconds * RATE)))


def Ring(tones, seconds):
    """Tones are (hertz, loudness); the higher ones die first."""
    lowest = min(hertz for hertz, _ in tones)
    At = lambda t: sum(loud * math.sin(math.tau * hertz * t) * math.exp(-6 * t / seconds * (hertz / lowest) ** 0.5) for hertz, loud in tones)
    return [min(1, t / 0.002) * At(t) for t in Times(seconds)]


def Knock(hertz, seconds=0.1):
    """Like wood, or two balls that meet."""
    return Ring([(hertz, 0.5), (hertz * 2.3, 0.25)], seconds)


def Notes(*keys, apart=0.09):
    """Soft mallets, one after the other. 60 is the middle C."""
    Mallet = lambda hertz: Ring([(hertz, 0.4), (4 * hertz, 0.06)], 0.5)
    return Mix(*((i * apart, Mallet(440 * 2 ** ((key - 69) / 12))) for i, key in enumerate(keys)))


def Glide(first, last, seconds):
    """Upwards a jump or a bubble, downwards a fall or a shot."""
    Turns = lambda t: first * t + (last - first) * t * t / (2 * seconds)
    return [0.4 * math.sin(math.tau * Turns(t)) * math.sin(math.pi * (t / seconds) ** 0.5) for t in Times(seconds)]


def Rush(seconds, bright=0.2, swell=0.5):
    """Wind and water; with a swell near 0 a puff or a splash."""
    chance, level, samples = random.Random(1), 0, []
    for t in Times(seconds):
        level += bright * (chance.uniform(-1, 1) - level)
        samples.append(0.4 / bright**0.5 * level * math.sin(math.pi * (t / seconds) ** (0.15 + 1.7 * swell)) ** 2)
    return samples


def Hum(hertz, beats=0):
    """One second that repeats without a seam, for Games/Kit/Loop. Both values must be whole numbers."""
    Tone = lambda t: sum(math.sin(math.tau * hertz * n * t) / n**1.4 for n in range(1, 7))
    return [0.1 * Tone(t) * (0.65 + 0.35 * math.cos(math.tau * beats * t)) for t in Times(1)]


def Mix(*parts):
    """Mixes sounds. Each is given as its samples, or as (second at which it begins, samples)."""
    mixed = []
    for at, samples in (part if isinstance(part, tuple) else (0, part) for part in parts):
        start = int(at * RATE)
        mixed += [0] * (start + len(samples) - len(mixed))
        for i, value in enumerate(samples, start):
            mixed[i] += value
    return mixed


def Save(name, sound):
    """Returns the name that data files have for it. It is made anew when this file or the sound's own file changes."""

    def Write(path):
        samples = sound()
        peak = max(1, max(map(abs, samples)) / 0.9)
        with wave.open(str(path), "wb") as file:
            file.setparams((1, 2, RATE, 0, "NONE", ""))
            file.writeframes(b"".join(struct.pack("<h", int(32000 * value / peak)) for value in samples))

    sources = [open(file, encoding="utf-8").read() for file in (__file__, inspect.getfile(sound))]
    media.File(media.Packed(f"{name}.wav"), name + "".join(sources), Write)
    return name
