"""Spoken texts: espeak-ng and LAME, called as libraries because starting two programs for each of 1,600 clips takes
minutes."""
import math
import os
import pickle
import re
from ctypes import (
    CDLL,
    CFUNCTYPE,
    POINTER,
    Structure,
    c_float,
    c_int,
    c_short,
    c_size_t,
    c_uint,
    c_void_p,
    create_string_buffer,
    string_at,
)

import loudness
from lists import ALEF, ALEF_HAMZA, ALEF_MADDA, ALEF_MAQSURA, DAMMA, DAMMATAN, FATHA, FATHATAN, FEH, KAF, KASRA, KASRATAN, LAM
from lists import LETTERS, MARKS, SHADDA, SUKUN, TATWEEL, TEH_MARBUTA, WAW, Sign

SYNCHRONOUS, UTF8, PHONEMES, BY_CHARACTER = 2, 1, 0x100, 1
SPEED, PITCH, WORD_GAP = 1, 3, 7  # parameters of espeak-ng
MONO, AVERAGE = 3, 3  # of LAME: one channel; about as many bits as asked for
SPEECH, HIGHEST = -17, 0.84  # LUFS and peak of all that is spoken; an MP3's own peaks are a little higher
NARRATION_GAP = 2  # hundredths of a second between words: room to cut
LIST_END, WORD = 0, 1  # events

SIGN = f"[{LETTERS}{MARKS}]"
BEGIN, END = f"(?<!{SIGN})", f"(?!{SIGN})"  # of a word
JOINING = f"{ALEF}(?:{LAM}(?=[{LETTERS}]{SHADDA}))?"  # before a sun letter, the article's lam is silent too
NUN = Sign("nun") + SUKUN
RESPELLED = [  # what the voice would say wrong, and the spelling that it says right
    (f"(?<={SIGN} ){JOINING}|(?<={KASRA}){JOINING}", ""),  # silent between two words, and within one
    (f"{BEGIN}([{WAW}{FEH}]{FATHA}){ALEF}(?=[{LETTERS}]{SUKUN})", r"\1"),
    (FATHATAN + ALEF_MAQSURA, FATHATAN + ALEF),
    (f"{KAF}{FATHATAN}{ALEF}?", KAF + FATHA + NUN),  # else a last kaf becomes "kaan", "kaun", "kain" or "ka"
    (KAF + DAMMATAN, KAF + DAMMA + NUN),
    (KAF + KASRATAN, KAF + KASRA + NUN),
    (f"(?<={SIGN}){KAF}{END}", KAF + SUKUN),
    (f"(?<={SIGN}){TEH_MARBUTA}{END}", ""),  # silent in a word that is said alone
    (f"{BEGIN}{Sign('ta-a')}{END}", Sign("ta-a") + TATWEEL),  # else it says the names of the letter and its mark
    (f"{BEGIN}{ALEF_MADDA}{END}", ALEF_HAMZA + FATHA + ALEF),
]
# A heavy letter without a vowel is known by the dark vowel before it. Without that, zah would sound just like dhal.
HEAVY = {"sad": "s[", "dad": "dH", "tah": "t[", "zah": "Z"}  # the voice's own signs
RESPELLED += [
    (f"{BEGIN}{ALEF_HAMZA}{FATHA}{Sign(letter)}{SUKUN}{END}", f"[[?'a.{sound}]]") for letter, sound in HEAVY.items()
]


class Event(Structure):
    _fields_ = [
        ("type", c_int),
        ("_id", c_uint),
        ("place", c_int),
        ("_length", c_int),
        ("milliseconds", c_int),
        ("_sample", c_int),
        ("_data", c_void_p),
        ("_more", c_void_p),
    ]


_speech = CDLL("libespeak-ng.so.1")
_rate = _speech.espeak_Initialize(SYNCHRONOUS, 0, None, 0)
_heard = bytearray()
_wordTimes = []


@CFUNCTYPE(c_int, POINTER(c_short), c_int, POINTER(Event))
def _Listen(samples, count, events):
    if samples and count:
        _heard.extend(string_at(samples, 2 * count))
    i = 0
    while events and events[i].type != LIST_END:
        if events[i].type == WORD:
            _wordTimes.append((events[i].place, events[i].milliseconds / 1000))
        i += 1
    return 0


_speech.espeak_SetSynthCallback(_Listen)
_speech.espeak_SetVoiceByName(b"ar+f2")
_speech.espeak_SetParameter(SPEED, 115, 0)
_speech.espeak_SetParameter(PITCH, 58, 0)


def AsHeard(text):
    """The text, respelled so that the voice says it right."""
    for wrong, right in RESPELLED:
        text = re.sub(wrong, right, text)
    return text


def _Freshly(speak, *what):
    """Calls the function `speak` in a process of its own: a voice that has spoken before sounds a little different, and
    the same text must give the same file."""
    reading, writing = os.pipe()
    child = os.fork()
    if not child:
        try:
            with os.fdopen(writing, "wb") as answer:
                pickle.dump(speak(*what), answer)
            os._exit(0)
        finally:
            os._exit(1)
    os.close(writing)
    with os.fdopen(reading, "rb") as answer:
        said = answer.read()
    if os.waitpid(child, 0)[1]:
        raise RuntimeError("a voice can't be made: speaking it, or writing its file, failed")
    return pickle.loads(said)


def Speak(text, path, wordTimes=None):
    """Speaks slowly, and exactly as the letters are marked. With `wordTimes`, each word begins at its own time."""
    _Freshly(lambda: WriteMp3(_Paced(text, wordTimes) if wordTimes else _Say(AsHeard(text)), _rate, path))


def _Say(text, gap=0):
    _heard.clear()
    _wordTimes.clear()
    text = text.encode()
    _speech.espeak_SetParameter(WORD_GAP, gap, 0)
    _speech.espeak_Synth(text, len(text) + 1, 0, BY_CHARACTER, 0, UTF8 | PHONEMES, None, None)
    return bytes(_heard)


def _Beginnings(text, gap=0):
    text = AsHeard(text)
    _Say(text, gap)
    times, place = [], 1
    for word in text.split():
        heard = [seconds for at, seconds in _wordTimes if place <= at < place + len(word)]
        times.append(heard[0] if heard else times[-1])
        place += len(word) + 1
    return times + [len(_heard) / 2 / _rate]


def _Paced(text, wordTimes):
    cuts = [2 * int(max(seconds - 0.005, 0) * _rate) for seconds in _Beginnings(text, NARRATION_GAP)]
    samples = b""
    for begin, end, seconds in zip(cuts, cuts[1:], wordTimes):
        place = 2 * int(seconds * _rate)
        samples = samples[:place].ljust(place, b"\0") + _heard[begin:end]
    return samples


def WordTimes(text):
    """The seconds at which each word of the text begins in its voice file, and at which the file ends."""
    return [round(seconds, 2) for seconds in _Freshly(_Beginnings, text)]


def WordTenths(text):
    """Like WordTimes, but whole tenths of a second that leave each word enough time: Speak's `wordTimes`."""
    times, tenths = _Freshly(_Beginnings, text, NARRATION_GAP), [1]
    for begin, end in zip(times, times[1:]):
        tenths.append(tenths[-1] + math.ceil((end - begin) * 10))
    return [tenth / 10 for tenth in tenths]


def WriteMp3(samples, rate, path, loud=SPEECH):
    """From 16-bit samples of one channel, brought to one loudness (LUFS)."""
    lame = CDLL("libmp3lame.so.0")
    lame.lame_init.restype = c_void_p
    lame.lame_get_lametag_frame.restype = c_size_t
    coder = c_void_p(lame.lame_init())
    lame.lame_set_scale(coder, c_float(loudness.Gain(samples, rate, loud, HIGHEST)))
    settings = ("in_samplerate", rate), ("num_channels", 1), ("mode", MONO), ("quality", 5)
    for setting, value in (*settings, ("VBR", AVERAGE), ("VBR_mean_bitrate_kbps", 32)):
        getattr(lame, f"lame_set_{setting}")(coder, value)
    lame.lame_init_params(coder)
    room = create_string_buffer(len(samples) + 10000)
    size = lame.lame_encode_buffer(coder, samples, None, len(samples) // 2, room, len(room))
    sound = room.raw[:size]
    size = lame.lame_encode_flush(coder, room, len(room))
    sound += room.raw[:size]
    # The first frame tells how much silence the coder has put around the sound; there was only room for it so far.
    size = lame.lame_get_lametag_frame(coder, room, len(room))
    path.write_bytes(room.raw[:size] + sound[size:])
    lame.lame_close(coder)
