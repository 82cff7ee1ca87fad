"""Voices, pictures, films, worksheets and bundles. What is there already and unchanged is not made again."""
import base64
import json
import os
import shutil
import subprocess
import tempfile
import zipfile
from concurrent.futures import ThreadPoolExecutor
from hashlib import md5
from pathlib import Path

from lists import ASSETS, PROJECT
from voices import Speak, WriteMp3

FILES = PROJECT / "school/files"
PICTURES = ASSETS / "pictures"


def Run(*command, into=None):
    return subprocess.run([str(word) for word in command], input=into, capture_output=True, check=True).stdout


class Made:
    """Remembers what each file was made from."""

    def __init__(self):
        self._list = FILES / "made.json"
        self._before = json.loads(self._list.read_text()) if self._list.exists() else {}
        self._now = {}
        self._pool = ThreadPoolExecutor(os.cpu_count())
        self._jobs = []

    def File(self, name, source, make):
        """make(path) writes the file, if its source is another one than before."""
        path = FILES / name
        source = md5(source.encode() if isinstance(source, str) else source).hexdigest()
        self._now[name] = source
        if self._before.get(name) == source and path.exists():
            return
        path.parent.mkdir(parents=True, exist_ok=True)
        self._jobs.append(self._pool.submit(make, path))

    def Wait(self):
        for job in self._jobs:
            job.result()

    def Finish(self):
        self.Wait()
        for name in self._before.keys() - self._now.keys():
            (FILES / name).unlink(missing_ok=True)
        self._list.write_text(json.dumps(self._now, indent=0, sort_keys=True))
        return len(self._jobs)


# ---- voices ----


def Voices(made, spoken):
    for file, text in spoken.items():
        made.File(file, "voice 2 " + text, lambda path, text=text: Speak(text, path))
    made.File("Qirelora-VO/WORDS-MP3/BLANK.mp3", "silence", lambda path: WriteMp3(bytes(22050), 22050, path))


# ---- pictures ----


def Embedded(name, x, y, size, more=""):
    data = base64.b64encode((PICTURES / f"{name}.png").read_bytes()).decode()
    return f'<image x="{x}" y="{y}" width="{size}" height="{size}" href="data:image/png;base64,{data}" {more}/>'


def Svg(made, name, width, height, body, kind="png"):
    svg = f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}">{body}</svg>'
    made.File(name, svg, lambda path: Run("rsvg-convert", "-f", kind, "-o", path, into=svg.encode()))


def Copy(made, picture, name):
    source = PICTURES / f"{picture}.png"
    made.File(name, source.read_bytes(), lambda path: shutil.copyfile(source, path))


def Pdf(made, name, pages):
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

    made.File(name, b"".join(page.read_bytes() for page in pages), Make)


GREY = '<filter id="grey"><feColorMatrix type="saturate" values="0"/></filter>'


def GameIcon(made, picture, name, isOpen):
    colour, more = ("#FFC93C", "") if isOpen else ("#BEC7CE", 'filter="url(#grey)" opacity="0.6"')
    Svg(
        made,
        name,
        320,
        320,
        GREY + f'<circle cx="160" cy="160" r="156" fill="{colour}"/><circle cx="160" cy="152" r="136" fill="white" '
        f'opacity="0.85"/>' + Embedded(picture, 68, 58, 184, more),
    )


HILLS = (
    '<defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="#8AD4FF"/><stop offset="1" stop-color="white"/></linearGradient></defs>'
    '<rect width="1024" height="1024" fill="url(#sky)"/><circle cx="840" cy="150" r="80" fill="#FFE27A"/>'
    '<path d="M0 620 Q260 540 560 610 T1024 570 V1024 H0Z" fill="#8FDDA5"/><path d="M0 720 Q320 640 620 710 T1024 690 V1024 H0Z" fill="#63C98D"/>'
)
PAPER = '<rect x="40" y="724" width="944" height="264" rx="44" fill="white"/>'


def BookPage(made, pictures, name, hasText=True):
    """A scene with the figures of the page and room for its text."""
    size = 420 if len(pictures) < 3 else 300
    figures = "".join(
        Embedded(picture, 512 - size * len(pictures) / 2 + size * i, 640 - size, size)
        for i, picture in enumerate(pictures)
    )
    Svg(made, name, 1024, 1024, HILLS + figures + (PAPER if hasText else ""))


# ---- films ----


def Film(made, name, scenes):
    """Each picture grows while its word is said. scenes: (picture, voice file) one after the other."""

    def Make(path):
        inputs, filters, parts = [], [], ""
        for i, (picture, voice) in enumerate(scenes):
            inputs += ["-loop", "1", "-t", "3", "-i", PICTURES / f"{picture}.png", "-i", FILES / voice]
            filters.append(
                f"color=c=0xBDEBFF:s=960x540:d=3:r=25[b{i}];[{2 * i}:v]format=rgba,scale=w='300+20*t':h=-1:eval=frame[p{i}];"
                f"[b{i}][p{i}]overlay=x='(W-w)/2':y='(H-h)/2':shortest=1,format=yuv420p[v{i}];"
                f"[{2 * i + 1}:a]aresample=44100,adelay=500:all=1,apad,atrim=0:3[a{i}]"
            )
            parts += f"[v{i}][a{i}]"
        graph = ";".join(filters) + f";{parts}concat=n={len(scenes)}:v=1:a=1[v][a]"
        Run(
            "ffmpeg",
            "-v",
            "error",
            "-y",
            *inputs,
            "-filter_complex",
            graph,
            "-map",
            "[v]",
            "-map",
            "[a]",
            "-c:v",
            "libx264",
            "-preset",
            "veryfast",
            "-crf",
            "28",
            "-threads",
            "1",
            "-fflags",
            "+bitexact",
            "-flags:v",
            "+bitexact",
            "-c:a",
            "aac",
            "-b:a",
            "64k",
            "-movflags",
            "+faststart",
            path,
        )

    made.File(name, f"film 1 {scenes}", Make)


# ---- bundles ----


def Bundle(made, name, files):
    """A zip file; its object named like the bundle is the one that plays. Returns the bundle's version."""
    path = FILES / f"{name}.new"
    path.parent.mkdir(parents=True, exist_ok=True)
    with zipfile.ZipFile(path, "w") as archive:
        for file, content in sorted(files.items()):
            archive.writestr(zipfile.ZipInfo(file), content)  # of 1980: the same bytes every time
    data = path.read_bytes()
    path.unlink()
    made.File(name, data, lambda path: path.write_bytes(data))
    return md5(data).hexdigest()
