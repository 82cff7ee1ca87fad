"""The word bank: every text that can be shown and heard, under a key such as LTRS0401.

Keys never change once they are given, because teachers write them into their own material. Every kind of text has a
range of numbers; new words go to the end of their list.
"""
import re
from hashlib import md5

from lists import ALEF, ALEF_HAMZA, ALEF_HAMZA_BELOW, ALEF_MADDA, ALEF_MAQSURA, HAMZA, LAM, TEH_MARBUTA, WAW_HAMZA, YEH_HAMZA
from lists import DAMMA, DAMMATAN, FATHA, FATHATAN, KASRA, KASRATAN, LETTERS, SHADDA, SUKUN, TATWEEL
from lists import PAIRS, SENTENCES, SOUNDS, STORIES, WORDS, COMMA, Bare, Line, Split, WithArticle

# Activities place the letters of these words specially, so that each must be a word of four letters or more.
LONG_WORDS = [
    629, 631, 633, 634, 636, 637, 640, 644, 647, 650, 653,
    654, 657, 698, 703, 704, 705, 706, 712, 719, 722, 729,
]

FIRST_LETTER, FIRST_MARK, FIRST_SOUND, FIRST_WORD = 1, 31, 101, 401
FIRST_SENTENCE, FIRST_PAIR, FIRST_STORY, FIRST_PIECE = 1001, 1201, 1701, 2001
FIRST_SYLLABLE, FIRST_SHAPE, FIRST_TEXT = 3001, 4001, 1_000_000

MARKS_IN_ORDER = {  # as activities number them
    "fathatan": FATHATAN,
    "kasratan": KASRATAN,
    "dammatan": DAMMATAN,
    "fatha": FATHA,
    "kasra": KASRA,
    "shadda": SHADDA,
    "shadda_fatha": SHADDA + FATHA,
    "shadda_kasra": SHADDA + KASRA,
    "damma": DAMMA,
    "sukun": SUKUN,
    "shadda_damma": SHADDA + DAMMA,
}
PIECE_MARKS = ["", FATHA, DAMMA, KASRA, SUKUN, FATHATAN, DAMMATAN, KASRATAN, SHADDA]
PIECE_MARKS += [SHADDA + mark for mark in (FATHA, DAMMA, KASRA, FATHATAN, DAMMATAN, KASRATAN)]

# Lam-alef, shadda with a vowel, hamza on its seats, a doubled letter, ta marbuta, and the longest word.
HARD_WORDS = "farmer chocolate firefighter parrot extinguisher eggplant".split()

FIRST_VOWEL = "\u0623" + FATHA

BY_NAME = {word.key[2:]: word for word in WORDS}

records = {}  # key -> what the app reads
spoken = {}  # voice file -> what is said in it
_keys = {}  # text -> key
_words = {}  # "w_rabbit" -> key


def Add(number, text, picture="", said=None):
    """A text that is there already keeps its key, and its picture if it has one."""
    if text in _keys:
        record = records[_keys[text]]
        record["_imageUrl"] = record["_imageUrl"] or Picture(picture)
        return _keys[text]
    key = f"LTRS{number:04}"
    assert key not in records, f"{text} can't have the key {key}, which {records[key]['_letters']} has already"
    voice = f"Qirelora-VO/WORDS-MP3/{key}.mp3"
    records[key] = {
        "_lettersCode": key,
        "_letters": text,
        "_imageUrl": Picture(picture),
        "_audioUrl": voice,
        "_phonicsUrl": "",
    }
    spoken[voice] = said or text
    _keys[text] = key
    return key


def Picture(name):
    return f"ImagesLibrary/{name}.png" if name else ""


def Word(name):
    """The key of a word of the list: Word("rabbit")."""
    return _words[f"w_{name}"]


def Key(text, picture=""):
    """The key of any text. A text that is in no list gets a number from its letters, no matter who asks first."""
    if len(Split(text)) == 1 and text[0] in LETTERS and text[1:] in PIECE_MARKS:
        return Add(PieceNumber(text), text, picture)
    return Add(FIRST_TEXT + int(md5(text.encode()).hexdigest(), 16) % (9 * FIRST_TEXT), text, picture)


def Words(names):
    """Words("rabbit lion") are two keys."""
    return [Word(name) for name in names.split()]


def Spelling(name):
    return Split(BY_NAME[name].word)


def Glyphs(name):
    """What can be seen apart in a word, without marks, in reading order: lam and alef are drawn as one."""
    return re.findall(f"{LAM}[{ALEF}{ALEF_HAMZA}{ALEF_HAMZA_BELOW}{ALEF_MADDA}]|.", Bare(BY_NAME[name].word))


def Examples(letter):
    """Up to four words that show a letter as a glyph of its own: at the start, in the middle, at the end."""
    sound = next(sound for sound in SOUNDS if sound.letter == letter)
    places = [[key[2:] for key in keys.split() if key.startswith("w_")] for keys in (sound.start, sound.middle, sound.end)]
    places = [[name for name in names if sound.sign in Glyphs(name)] for names in places]
    return list(dict.fromkeys(names[i] for i in range(3) for names in places if i < len(names)))[:4]


def Place(name, sign):
    """Where a letter first stands in a word, counted from 0 in reading order."""
    return Bare(BY_NAME[name].word).index(sign)


def ShortSentences(count, words=4):
    return [row.sentence for row in SENTENCES if len(row.sentence.split()) == words and COMMA not in row.sentence][
        :count
    ]


def Definite(name):
    """Definite("moon") has the article."""
    return WithArticle(BY_NAME[name].word)


def Letters(text):
    """The keys of a text's letters with their marks, in reading order."""
    return [Add(PieceNumber(piece), piece) for piece in Split(text)]


def PieceNumber(piece):
    return FIRST_PIECE + LETTERS.index(piece[0]) * len(PIECE_MARKS) + PIECE_MARKS.index(piece[1:])


def Text(key):
    return records[key]["_letters"]


def Shapes(sign):
    """A letter alone, at the start, in the middle and at the end of a word."""
    return [sign, sign + TATWEEL, TATWEEL + sign + TATWEEL, TATWEEL + sign]


def FillFromLists():
    spoken["Qirelora-VO/WORDS-MP3/Letter01Alef.mp3"] = SOUNDS[0].arabic_name  # for a question that is missing
    for i, letter in enumerate(SOUNDS):
        Add(FIRST_LETTER + i, letter.sign, said=letter.arabic_name)
        for n, column in enumerate(["fatha", "damma", "kasra", "sukun", "long_a", "long_u", "long_i"]):
            sound = getattr(letter, column)
            # Alone, a letter without vowel can hardly be heard: teachers say one before it.
            Add(FIRST_SOUND + 7 * i + n, sound, said=FIRST_VOWEL + sound if column == "sukun" else None)
        for n, shape in enumerate(Shapes(letter.sign)[1:]):
            Add(FIRST_SHAPE + 3 * i + n, shape, said=letter.arabic_name)
    for i, (name, mark) in enumerate(MARKS_IN_ORDER.items()):
        Add(FIRST_MARK + i, mark, said=Line(f"mark_{name}"))
    for name, signs in {"marbuta": TEH_MARBUTA, "hamza": HAMZA + WAW_HAMZA + YEH_HAMZA, "maqsura": ALEF_MAQSURA}.items():
        for sign in signs:
            Add(PieceNumber(sign), sign, said=Line(f"sign_{name}"))
    AddWords()
    for i, sentence in enumerate(SENTENCES):
        Add(FIRST_SENTENCE + i, sentence.sentence, sentence.picture)
    for i, pair in enumerate(PAIRS):
        for n, (text, picture) in enumerate([(pair.first, pair.first_picture), (pair.second, pair.second_picture)]):
            Add(FIRST_PAIR + 2 * i + n, text, picture)
    for i, page in enumerate(STORIES):
        Add(FIRST_STORY + i, page.text, page.pictures.split()[0])
    syllables = [syllable for word in WORDS for syllable in word.syllables.split("|")]
    for i, syllable in enumerate(dict.fromkeys(syllables)):
        if syllable not in _keys:
            Add(FIRST_SYLLABLE + i, syllable)


def AddWords():
    places = iter(LONG_WORDS)
    others = (number for number in range(FIRST_WORD, FIRST_SENTENCE) if number not in LONG_WORDS)
    for word in WORDS:
        place = next(places, None) if word.long else None
        _words[word.key] = Add(place or next(others), word.word, word.picture)
    assert next(places, None) is None, "LONG_WORDS has more numbers than words.tsv has long words"


FillFromLists()
