"""A letter of the word gets its marks: shadda with a vowel, or sukun."""
from catalogue import ACTIVITIES, Inputs, Instruct, Shelve
from lists import SHADDA, SUKUN, Line
from word_bank import BY_NAME, Glyphs, Key, Spelling, Word


def Page(name, mark):
    letters = Spelling(name)
    at = next(i for i, letter in enumerate(letters) if mark in letter)
    assert Glyphs(name)[at][0] == letters[at][0], f"Emphasis: {name} has lam-alef before the letter to mark, so the letters can't be counted"
    assert letters[at][1:] not in "".join(letters[:at] + letters[at + 1 :]), f"Emphasis: two letters of {name} have the same marks, so there are two right answers"
    return {"_word": Word(name), "_options": [Key(letters[at][1:])], "_index": str(at)}


ITEMS = [
    (SHADDA, "cat duck basket"),
    (SHADDA, "apple car cap"),
    (SHADDA, "ladder teacher cook"),
    (SUKUN, "school spoon broom ruler"),
    (SUKUN, "four hammer fan orange"),
    (SUKUN, "purse jewel chain pasta"),
    (SHADDA, "farmer parrot firefighter watermelon"),
]
for mark, names in ITEMS:
    [content] = Inputs("Emphasis", [{"_emphasispages": [Page(name, mark) for name in names.split()]}])
    for n, name in enumerate(names.split()):
        question = Line("where_is_shadda" if mark == SHADDA else "where_is_sukun")
        asked = "" if n else f"{question} "  # once; then the word alone
        Instruct(content, n, question, f"{asked}{Line('the_word_is')} {BY_NAME[name].word}")
    Shelve(ACTIVITIES, [content])
