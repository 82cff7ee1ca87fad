"""Stories as films that stop for an exercise."""
import math
from itertools import accumulate

import media
from catalogue import Content, Cover, Inputs
from lists import Line
from stories import NAMES, Story
from story_pictures import PICTURES
from voices import WordTimes
from word_bank import Key

FRAMES = 12  # a second


def Texts(story):
    """The texts of the cover and of each page."""
    return [Story(story)[0].title] + [row.text for row in Story(story)]


def Lengths(story):
    """How many frames each picture stays: as long as its voice, and half a second before and after it."""
    return [math.ceil((WordTimes(text)[-1] + 1) * FRAMES) for text in Texts(story)]


def Film(story):
    """The camera moves slowly towards each picture while its page is read."""
    name = NAMES[story]
    scenes = [
        (f"ImagesLibrary/Books/{name}/{n or 'cover'}.png", f"Qirelora-VO/WORDS-MP3/{Key(text)}.mp3", frames)
        for n, (text, frames) in enumerate(zip(Texts(story), Lengths(story)))
    ]

    def Make(path):
        inputs, graph, parts = [], "", ""
        for i, (picture, voice, frames) in enumerate(scenes):
            inputs += ["-i", media.FILES / picture, "-i", media.FILES / voice]
            graph += f"[{2 * i}:v]zoompan=z='1+on/1500':x='(iw-iw/zoom)/2':y='(ih-ih/zoom)/2':d={frames}"
            graph += f":s=960x720:fps={FRAMES},format=yuv420p[v{i}];"
            graph += f"[{2 * i + 1}:a]aresample=44100,adelay=500:all=1,apad,atrim=0:{frames / FRAMES}[a{i}];"
            parts += f"[v{i}][a{i}]"
        graph += f"{parts}concat=n={len(scenes)}:v=1:a=1[v][a]"
        coding = "-map [v] -map [a] -c:v libx264 -preset veryfast -crf 28 -threads 1 -c:a aac -b:a 64k -movflags +faststart"
        media.Run("ffmpeg", "-v", "error", "-y", *inputs, "-filter_complex", graph, *coding.split(), path)

    file = f"videos/{name}.mp4"
    media.File(file, f"story film 3 {FRAMES} {scenes} {PICTURES[name][0]()}", Make, last=True)
    return file


def Interactive(story, stops, adaptive=""):
    """`stops`: for each stop the page after which the film waits, the activity, and the place of its icon."""
    title, picture = Story(story)[0].title, Story(story)[0].pictures.split()[0]
    film = Content(f"FILM_{NAMES[story].upper()}", "Video", title, picture, stream=Film(story), adaptive=adaptive)
    ends = list(accumulate(Lengths(story)))
    record = {
        "_videoId": film,
        "_iconText": [Line("lets_go")] + ["0"] * (len(stops) - 1),
        "_contentIds": [activity for _, activity, _ in stops],
        "_positions": [place for _, _, place in stops],
        "_triggerTime": [round(ends[page] / FRAMES - 0.3, 2) for page, _, _ in stops],  # after the page has been read
    }
    Cover(*Inputs("InteractiveVideoTemplate", [record]), title, picture)


Interactive(2, [(1, "MCQ_Sun", 3), (4, "Sorting_Question", 0), (7, "MCQ_6", 4)])
Interactive(3, [(2, "MCQ_Sun", 3), (6, "MCQ_7", 0)], adaptive="https://vimeo.com/100005")
Interactive(0, [(3, "MemoryPun_1", 3), (6, "MCQ_4", 1)])
