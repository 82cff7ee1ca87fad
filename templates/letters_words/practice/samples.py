"""Letters that get their vowel, and words that lack one."""
import media
from catalogue import ACTIVITIES, Activity, Shelve, ShelveLetter
from lists import DAMMA, FATHA, KASRA, SOUNDS, SUKUN, Line, Sign, TheLetter
from word_bank import BY_NAME, Spelling

HERE = "Prefabs/Templates/practice"
MARKS = {FATHA: "Fattah", SUKUN: "Sukoon", DAMMA: "Damma", KASRA: "Qasra"}
LETTERS = ["ba-a", "mim-u", "sin-i", "dal-a", "nun-u", "lam-i"]
WORDS = [("camel", 0), ("dog", 1), ("book", 0), ("bread", 0)]  # and which letter lacks its mark


def Voice(name, text):
    return {"Speaker": {"sound": media.PackedVoice(f"{HERE}/made/{name}", text)}}


def Exercise(name, base, letters, at, change):
    whole, mark = "".join(letters), letters[at][1]
    shown = "".join(letter[0] if i == at else letter for i, letter in enumerate(letters))
    change |= {
        "Place": {"practice.MarkPlace": {"text": shown, "letter": at, "isBelow": mark == KASRA}},
        "Question": Voice(f"{name}_question", f"{Line('practice_write')} {whole}"),
        "Answer": Voice(f"{name}_answer", whole),
    }
    exercise = {
        "use": f"{HERE}/{base}",
        "practice.LetterPracticeInfo": {"correctTashkeel": MARKS[mark]},
        "change": change,
    }
    media.Json(media.Packed(f"{HERE}/made/{name}.json"), exercise)
    return f"{HERE}/made/{name}"


for mark in ("fatha", "damma", "sukun", "kasra"):
    Voice(mark, Line(f"mark_{mark}"))

for i, sound in enumerate(LETTERS):
    name, letter = f"Practise_Letter_{i + 1}", next(row for row in SOUNDS if row.letter == sound.partition("-")[0])
    piece = {"Piece": Voice(f"{name}_letter", letter.arabic_name), "Piece/Sign": {"RtlText": {"text": letter.sign}}}
    plays = Exercise(name, "Letter", [Sign(sound)], 0, piece)
    picture = BY_NAME[letter.start.split()[0][2:]].picture
    title = f"{Line('year_letter')} {TheLetter(sound.partition('-')[0])}: {Sign(sound)}"
    ShelveLetter(letter.letter, [Activity(name, "Practise_Letter", title, picture, plays)])

for i, (word, at) in enumerate(WORDS):
    name, picture = f"Practise_Word_{i + 1}", BY_NAME[word].picture
    plays = Exercise(name, "Word", Spelling(word), at, {"Picture": {"Image": {"picture": f"pictures/{picture}"}}})
    Shelve(ACTIVITIES, [Activity(name, "Practise_Word", Line("practice_word"), picture, plays)])
