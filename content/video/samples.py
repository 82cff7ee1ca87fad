"""Short films: pictures of words, each while it is said."""
import media
from catalogue import Content
from lists import Line
from word_bank import BY_NAME, Word

FILMS = {
    "Video_1": (Line("film_farm"), "cow horse duck hen sheep"),
    "Video_2": (Line("in_the_sky"), "sun moon star cloud plane"),
    "Video_3": (Line("what_we_eat"), "bread cheese egg carrot apple"),
    "Video_4": (Line("at_home"), "house door chair bed lamp"),
}
AT_A_SERVICE = {  # addresses at film services, for which school/films.json names the files
    "Video_3": {"adaptive": "https://vimeo.com/100003"},
    "Video_4": {"stream": "https://youtu.be/school-home"},
}

for name, (title, words) in FILMS.items():
    words = words.split()
    film = f"videos/{words[0]}.mp4"
    media.Film(film, [(BY_NAME[word].picture, BY_NAME[word].word, f"Qirelora-VO/WORDS-MP3/{Word(word)}.mp3") for word in words])
    Content(name, "Video", title, BY_NAME[words[0]].picture, **{"stream": film} | AT_A_SERVICE.get(name, {}))
