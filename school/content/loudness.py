"""How loud a recording is to the ear: libebur128."""
from ctypes import CDLL, POINTER, byref, c_char_p, c_double, c_int, c_size_t, c_uint, c_ulong, c_void_p

LOUDNESS, PEAK = 5, 17  # modes of libebur128
SHORTEST = 0.4  # seconds: it listens to pieces of this length

_meter = CDLL("libebur128.so.1")
_meter.ebur128_init.restype = c_void_p
_meter.ebur128_init.argtypes = c_uint, c_ulong, c_int
_meter.ebur128_add_frames_short.argtypes = c_void_p, c_char_p, c_size_t
_meter.ebur128_loudness_global.argtypes = c_void_p, POINTER(c_double)
_meter.ebur128_sample_peak.argtypes = c_void_p, c_uint, POINTER(c_double)
_meter.ebur128_destroy.argtypes = (POINTER(c_void_p),)


def Gain(samples, rate, wanted, highest):
    """What to multiply 16-bit samples of one channel by, so that they are as loud as `wanted` (LUFS) and no peak is
    above `highest` (of 1). Silence stays as it is."""
    meter = c_void_p(_meter.ebur128_init(1, rate, LOUDNESS | PEAK))
    heard = samples + bytes(2 * int(SHORTEST * rate))
    _meter.ebur128_add_frames_short(meter, heard, len(heard) // 2)
    loudness, peak = c_double(), c_double()
    _meter.ebur128_loudness_global(meter, byref(loudness))
    _meter.ebur128_sample_peak(meter, 0, byref(peak))
    _meter.ebur128_destroy(byref(meter))
    if peak.value == 0:
        return 1
    # Rounded: the last digits may differ from machine to machine, and the files must not.
    return round(min(10 ** ((wanted - loudness.value) / 20), highest / peak.value), 3)
