"""Questions with one right answer: which picture, which word, which word is missing?"""
from catalogue import ACTIVITIES, Inputs, Shelve, Voice, feedbackTexts, questionTexts
from check import Different
from course import LETTERS, ORDER, ReviewedBy, ReviewedWith, SoundAlike, Starting, steps
from lists import ALEF, DAMMATAN, FATHATAN, KASRATAN, QUESTION, STORIES, Line, Sign
from word_bank import BY_NAME, Definite, Key, Spelling, Words, records

SHOW_WORDS, SHOW_PICTURES, GUESS_PICTURE, WORDS_BELOW, FILL_BLANK = range(5)
WITH_AUDIO = {SHOW_WORDS: 5, GUESS_PICTURE: 6, SHOW_PICTURES: 7, FILL_BLANK: 8, WORDS_BELOW: 9}


def Page(kind, keys, question, voice="", said=""):
    """The first key is the right one. `said` can tell more than the written question."""
    return (question, said or question), {"_mcqType": kind, "_correctOption": keys[0], "_wrongOptions": keys[1:], "_imageAudio": voice}


def Ask(kind, names, line):
    text = Line(line)
    if "{0}" in text:
        return Page(kind, [Key(BY_NAME[name].ended, BY_NAME[name].picture) for name in names.split()], text)
    return Page(kind, Words(names), text)


def Guess(names, kind=GUESS_PICTURE):
    """A tap on the picture says what it shows."""
    name = names.split()[0]
    return Page(kind, Words(names), Line("what_is_in_picture"), Voice("Pictures", name, BY_NAME[name].word))


def Asked(name, pages):
    """After the last page the owl says the answer. It doesn't praise, as it also speaks if the child didn't find it."""
    answer = records[pages[-1][1]["_correctOption"]]["_letters"]
    feedbackTexts[f"{name}_{len(pages) - 1}"] = f"{Line('the_answer_is')} {answer}"
    questionTexts.update({f"{name}_{n}": question for n, (question, _) in enumerate(pages)})
    return {"_id": name, "_mcqType": pages[0][1]["_mcqType"], "_inputs": [page for _, page in pages]}


EXERCISES = {
    "MCQ_1": [
        Guess("rabbit lion fish"),
        Guess("apple banana bread"),
        Ask(SHOW_PICTURES, "sun moon star", "where_is_sun"),
    ],
    "MCQ_2": [
        Ask(FILL_BLANK, "milk chair door", "blank_in_cup"),
        Ask(FILL_BLANK, "moon book bed", "blank_in_sky"),
        Ask(WITH_AUDIO[FILL_BLANK], "whale pencil lamp", "blank_in_sea"),
    ],
    "MCQ_3": [
        Ask(WORDS_BELOW, "fish cat camel", "who_swims"),
        Ask(WORDS_BELOW, "plane ship train", "what_flies"),
        Ask(WITH_AUDIO[SHOW_PICTURES], "duck cow dog", "where_is_duck"),
    ],
    "MCQ_Types": [
        Ask(SHOW_WORDS, "bee ant fly", "who_makes_honey"),
        Ask(SHOW_PICTURES, "sun moon star cloud", "where_is_sun"),
        Guess("elephant lion camel"),
        Ask(WORDS_BELOW, "fish cat camel", "who_swims"),
        Ask(FILL_BLANK, "milk chair door", "blank_in_cup"),
        Ask(WITH_AUDIO[SHOW_WORDS], "pencil spoon key toothbrush", "what_we_write_with"),
        Guess("banana apple", WITH_AUDIO[GUESS_PICTURE]),
        Ask(WITH_AUDIO[SHOW_PICTURES], "duck cow dog", "where_is_duck"),
        Ask(WITH_AUDIO[FILL_BLANK], "rabbit chair book", "blank_in_garden"),
        Ask(WITH_AUDIO[WORDS_BELOW], "plane ship train", "what_flies"),
    ],
}

# One page each, for assessments, stories and books. Answers about a story are said when they are tapped.
QUESTIONS = {
    f"MCQ_{i + 4}": Page(WITH_AUDIO[WORDS_BELOW], [Key(row.answer), Key(row.wrong1), Key(row.wrong2)], row.text)
    for i, row in enumerate(row for row in STORIES if row.page == "question")
} | {
    "MCQ_Sun": Ask(SHOW_PICTURES, "sun moon star", "where_is_sun"),
    "MCQ_Rabbit": Guess("rabbit lion fish"),
    "MCQ_Honey": Ask(WITH_AUDIO[SHOW_WORDS], "bee ant fly", "who_makes_honey"),
    "MCQ_Pencil": Ask(SHOW_WORDS, "pencil spoon key", "what_we_write_with"),
    "MCQ_Cup": Ask(FILL_BLANK, "milk chair door", "blank_in_cup"),
    "MCQ_LongSentence": Ask(WITH_AUDIO[FILL_BLANK], "rabbit chair book", "blank_in_garden"),
    "MCQ_HatFound": Ask(SHOW_PICTURES, "elephant lion monkey", "who_found_hat"),
    "MCQ_HatEntered": Ask(WITH_AUDIO[SHOW_WORDS], "mouse cat frog", "who_entered_hat"),
    "MCQ_UnderBed": Ask(SHOW_PICTURES, "spoon key book", "what_was_under_bed"),
    "MCQ_Asleep": Ask(WITH_AUDIO[SHOW_WORDS], "cat dog rabbit", "who_was_asleep"),
    "MCQ_Afraid": Ask(SHOW_PICTURES, "duck frog fish", "who_feared_water"),
    "MCQ_Awake": Ask(SHOW_PICTURES, "rooster cow donkey", "who_counted_stars"),
    "MCQ_Banana": Ask(SHOW_PICTURES, "giraffe elephant lion", "who_gave_banana"),
    "MCQ_Robot": Ask(SHOW_PICTURES, "shoe cup spoon", "what_robot_brought"),
    "MCQ_Rose": Ask(SHOW_PICTURES, "goat cat rabbit", "who_ate_rose"),
    "MCQ_Beak": Ask(WITH_AUDIO[SHOW_WORDS], "butterfly bee ant", "what_sat_on_beak"),
}


def Check(name, record):
    for page in record["_inputs"]:
        Different(name, [page["_correctOption"], *page["_wrongOptions"]])


Inputs("MCQ", [Asked(name, pages) for name, pages in EXERCISES.items()], Check)
Inputs("MCQ", [Asked(name, [page]) for name, page in QUESTIONS.items()])
Shelve(ACTIVITIES, list(EXERCISES))


# ---- for the lessons of the year ----


def Hear(sounds, right):
    """The written question doesn't show the sound: the child has to find it by ear."""
    keys = [Key(sound) for sound in sorted(sounds, key=lambda sound: sound != right)]
    return Page(WITH_AUDIO[SHOW_WORDS], keys, Line("where_is_this_sound"), said=f"{Line('where_is_sound')} {right}{QUESTION}")


def HearWord(words, right):
    """The words sound nearly alike."""
    keys = [Key(word) for word in sorted(words, key=lambda word: word != right)]
    return Page(WITH_AUDIO[SHOW_WORDS], keys, Line("which_word_is_heard"), said=f"{Line('where_is_word')} {right}")


def Begins(names, sound, line="which_begins_with"):
    """The first picture's name begins with the sound."""
    return Page(WITH_AUDIO[SHOW_PICTURES], Words(names), f"{Line(line)} {sound}{QUESTION}")


def Initial(letter):
    """The word is only heard, and a tap doesn't say the letters: the child has to read them."""
    others = [one for one in ReviewedWith(letter) if not SoundAlike(one, letter)][-3:]
    said = f"{Line('first_letter_of')} {BY_NAME[Starting(letter)[-1]].word}"
    return Page(SHOW_WORDS, [Key(Sign(one)) for one in (letter, *others)], Line("first_letter_of_heard"), said=said)


def Others(letter):
    """Words of nearby letters that sound different. No people or parts of them: a person has many names, of which one
    may begin with the sound."""
    apart = [one for one in ORDER if one == letter or not SoundAlike(one, letter)]
    n = apart.index(letter)
    near = [apart[n - back if n >= back else n + back] for back in (1, 2)]
    return [[name for name in Starting(one) if BY_NAME[name].theme not in ("people", "body")][-1] for one in near]


def Enter(name, pages):
    return Inputs("MCQ", [Asked(f"MCQ_{name}", pages)])[0]


for letter in ORDER:
    sound = LETTERS[letter]
    vowels = sound.fatha, sound.damma, sound.kasra
    pictures = [Starting(letter)[0], *Others(letter)]
    steps[letter]["vowels"] = Enter(f"{letter}Vowels", [Hear(vowels, right) for right in vowels])
    steps[letter]["question"] = Enter(f"{letter}First", [Begins(" ".join(pictures), Spelling(pictures[0])[0])])
    if ReviewedBy(letter) == "MCQ":
        Enter(f"{letter}Test", [Initial(letter)])

FEW = [LETTERS[letter] for letter in ("ba", "mim", "sin", "dal")]
for name, long, short in (("longA", "long_a", "fatha"), ("longU", "long_u", "damma"), ("longI", "long_i", "kasra")):
    known = FEW if name != "longA" else FEW[:2] * 2  # longA is taught so early that only two letters are known
    pairs = [(getattr(sound, long), getattr(sound, short)) for sound in known]
    Enter(name, [Hear(pair, pair[n // 2]) for n, pair in enumerate(pairs)])
moon, sun = [[Key(Definite(name)) for name in names.split()] for names in ("moon book door", "sun star fish")]
article = [(moon[0], sun[1:], "heard"), (sun[0], moon[1:], "silent"), (moon[1], sun[:2], "heard"), (sun[2], moon[:2], "silent")]
Enter("syllables", [Begins(names, BY_NAME[names.split()[0]].syllables.split("|")[0], "which_begins_with_syllable") for names in ("mum fish lion", "tongue lion tiger", "tiger fish lion")])
Enter("articleWords", [HearWord(pair, pair[n % 2]) for n, pair in enumerate((Definite(name), BY_NAME[name].word) for name in ("door", "moon", "house"))])
Enter("tanwinWords", [HearWord([BY_NAME["pencil"].word + mark for mark in (DAMMATAN, FATHATAN + ALEF, KASRATAN)], BY_NAME["pencil"].word + right) for right in (KASRATAN, DAMMATAN, FATHATAN + ALEF)])
Enter("article", [Page(WITH_AUDIO[SHOW_WORDS], [right, *wrong], Line(f"where_lam_is_{how}")) for right, wrong, how in article])
Enter("tanwin", [Hear([sound.sign + mark, sound.sign + KASRATAN if mark != KASRATAN else sound.kasra, sound.damma], sound.sign + mark) for sound, mark in zip(FEW, (DAMMATAN, KASRATAN, FATHATAN + ALEF))])
