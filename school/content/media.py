"""Voices, pictures, films, worksheets and bundles. What is there already and unchanged is not made again."""
import base64
import html
import io
import json
import math
import os
import shutil
import subprocess
import tempfile
import zipfile
from concurrent.futures import ThreadPoolExecutor
from hashlib import md5
from pathlib import Path

from lists import ASSETS, PROJECT, Counted
from recordings import RECORDED, Level, Trim
from voices import AsHeard, Speak, WordTimes, WriteMp3

FILES = PROJECT / "school/files"
PICTURES = ASSETS / "pictures"
CACHE = Path(os.environ.get("XDG_CACHE_HOME") or Path.home() / ".cache") / "school-content"
CACHE.mkdir(parents=True, exist_ok=True)


def Run(*command, into=None):
    return subprocess.run([str(word) for word in command], input=into, capture_output=True, check=True).stdout


class Made:
    """Remembers what each file was made from. Names are relative to the school's storage, unless they are whole
    paths. The list contains children's codes, so it isn't in the storage, which everybody reads."""

    def __init__(self):
        self._list = PROJECT / "school/made/made.json"
        self._list.parent.mkdir(exist_ok=True)
        if (FILES / "made.json").exists():  # its former place
            (FILES / "made.json").rename(self._list)
        self._before = json.loads(self._list.read_text()) if self._list.exists() else {}
        self._now = {}
        self._jobs = []
        self._last = []

    def IsNew(self, name, source):
        name = os.path.relpath(FILES / name, FILES)
        isKnown = name in self._now
        assert not isKnown or self._now[name] == source, f"{name} is to be made twice, from different sources"
        self._now[name] = source
        (FILES / name).parent.mkdir(parents=True, exist_ok=True)
        return not isKnown and not (self._before.get(name) == source and (FILES / name).exists())

    def Later(self, job, last):
        (self._last if last else self._jobs).append(job)

    def Finish(self):
        """Does all jobs. The first job that fails, as on a full disk, ends the run."""
        count = len(self._jobs) + len(self._last)
        with ThreadPoolExecutor(os.cpu_count()) as pool:
            jobs = (done for jobs in (self._jobs, self._last) for done in pool.map(lambda job: job(), jobs))
            for _ in Counted(jobs, count, "Making pictures, voices and films"):
                pass
        for name in self._before.keys() - self._now.keys():
            (FILES / name).unlink(missing_ok=True)
        self._list.write_text(json.dumps(self._now, indent=0, sort_keys=True))
        return count


made = Made()


def Digest(source):
    return md5(source.encode() if isinstance(source, str) else source).hexdigest()


def Packed(name):
    """For a file that comes with the app: Svg(Packed("Games/fisher/made/lake.png"), ...). Git ignores folders "made"."""
    assert "made" in Path(name).parts, f"{name} must be in a folder called \"made\""
    return ASSETS / name


def File(name, source, make, last=False):
    """make(path) writes the file, unless this machine has ever made one from the same source. So the source must
    contain all that the file depends on. Files with `last` are made after all others."""
    path, digest = FILES / name, Digest(source)

    def Job():
        kept = CACHE / f"{digest}{path.suffix}"
        if not kept.exists():
            with tempfile.TemporaryDirectory(dir=CACHE) as folder:
                make(Path(folder) / path.name)
                (Path(folder) / path.name).rename(kept)
        shutil.copyfile(kept, path)

    if made.IsNew(name, digest):
        made.Later(Job, last)


def Bytes(name, data):
    if made.IsNew(name, Digest(data)):
        (FILES / name).write_bytes(data)


def Json(name, value):
    Bytes(name, json.dumps(value, ensure_ascii=False).encode())


# ---- voices ----

saidInApp = {}  # packed voice file -> what is said in it


def Voice(name, text):
    if text in RECORDED:
        return File(name, "child 2 " + text, lambda path: Trim(RECORDED[text], path))
    File(name, "voice 4 " + AsHeard(text), lambda path: Speak(text, path))


def PackedVoice(name, text):
    """Returns the name that data files have for it: PackedVoice("Games/fisher/made/hello", Line("hello"))."""
    saidInApp[name] = text
    Voice(Packed(f"{name}.mp3"), text)
    return name


def Recording(name, file):
    File(name, b"recording 1 " + file.read_bytes(), lambda path: Level(file, path))


def Silence(name):
    File(name, "silence 2", lambda path: WriteMp3(bytes(22050), 22050, path))


# ---- pictures ----


def Embedded(name, x, y, size, more=""):
    data = base64.b64encode((PICTURES / f"{name}.png").read_bytes()).decode()
    return f'<image x="{x}" y="{y}" width="{size}" height="{size}" href="data:image/png;base64,{data}" {more}/>'


def Svg(name, width, height, body, kind="png"):
    svg = f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}">{body}</svg>'
    File(name, svg, lambda path: Run("rsvg-convert", "-f", kind, "-o", path, into=svg.encode()))


def Copy(picture, name):
    Bytes(name, (PICTURES / f"{picture}.png").read_bytes())


def Pdf(name, pages):
    """One page for each picture."""

    def Make(path):
        with tempfile.TemporaryDirectory() as folder:
            for i, page in enumerate(pages):
                data = base64.b64encode(page.read_bytes()).decode()
                (Path(folder) / f"{i}.svg").write_text(
                    '<svg xmlns="http://www.w3.org/2000/svg" width="576" height="768" viewBox="0 0 576 768">'
                    f'<image width="576" height="768" href="data:image/png;base64,{data}"/></svg>'
                )
            Run("rsvg-convert", "-f", "pdf", "-o", path, *sorted(Path(folder).iterdir()))

    File(name, b"".join(page.read_bytes() for page in pages), Make)


GREY = '<filter id="grey"><feColorMatrix type="saturate" values="0"/></filter>'


def GameIcon(picture, name, isOpen):
    colour, more = ("#FFC93C", "") if isOpen else ("#BEC7CE", 'filter="url(#grey)" opacity="0.6"')
    Svg(
        name,
        320,
        320,
        GREY + f'<circle cx="160" cy="160" r="156" fill="{colour}"/><circle cx="160" cy="152" r="136" fill="white" '
        f'opacity="0.85"/>' + Embedded(picture, 68, 58, 184, more),
    )


# ---- films ----


def Caption(text, path):
    """Writes a text as a picture. Pango joins the letters, and gets to see only the app's own font."""
    fonts = path.with_suffix(".conf")
    fonts.write_text(f"<fontconfig><dir>{html.escape(str(ASSETS / 'fonts'))}</dir><cachedir>{path.parent}</cachedir></fontconfig>")
    words = f'<text x="480" y="130" text-anchor="middle" font-family="lesson" font-size="104" fill="#23305C">{text}</text>'
    svg = f'<svg xmlns="http://www.w3.org/2000/svg" width="960" height="200">{words}</svg>'
    Run("env", f"FONTCONFIG_FILE={fonts}", "rsvg-convert", "-o", path, into=svg.encode())
    return path


def Film(name, scenes):
    """Each picture grows above its word while the word is said. `scenes` are (picture, word, voice file), in order."""
    seconds = max(3, *(math.ceil(WordTimes(word)[-1] + 1) for _, word, _ in scenes))

    def Make(path):
        inputs, filters, parts = [], [], ""
        for i, (picture, word, voice) in enumerate(scenes):
            caption = Caption(word, path.with_name(f"word{i}.png"))
            inputs += ["-loop", "1", "-t", seconds, "-i", PICTURES / f"{picture}.png", "-i", FILES / voice, "-i", caption]
            filters.append(
                f"color=c=0xBDEBFF:s=960x540:d={seconds}:r=25[c{i}];[c{i}][{3 * i + 2}:v]overlay=y=290[b{i}];"
                f"[{3 * i}:v]format=rgba,scale=w='240+14*t':h=-1:eval=frame[p{i}];"
                f"[b{i}][p{i}]overlay=x='(W-w)/2':y='165-h/2':shortest=1,format=yuv420p[v{i}];"
                f"[{3 * i + 1}:a]aresample=44100,adelay=500:all=1,apad,atrim=0:{seconds}[a{i}]"
            )
            parts += f"[v{i}][a{i}]"
        graph = ";".join(filters) + f";{parts}concat=n={len(scenes)}:v=1:a=1[v][a]"
        coding = "-c:v libx264 -preset veryfast -crf 28 -threads 1 -fflags +bitexact -flags:v +bitexact -c:a aac -b:a 64k -movflags +faststart"
        Run("ffmpeg", "-v", "error", "-y", *inputs, "-filter_complex", graph, "-map", "[v]", "-map", "[a]", *coding.split(), path)

    File(name, f"film 2 {scenes}", Make, last=True)


# ---- bundles ----


def Bundle(name, packed):
    """A zip file; its object named like the bundle is the one that plays. Returns the bundle's version."""
    data = io.BytesIO()
    with zipfile.ZipFile(data, "w") as archive:
        file = zipfile.ZipInfo(f"{Path(name).name}.json")  # of 1980: the same bytes every time
        archive.writestr(file, json.dumps({"use": packed}))
    Bytes(name, data.getvalue())
    return Digest(data.getvalue())
