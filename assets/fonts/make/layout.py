"""Asks an ordinary layout engine where a font puts its letters and marks."""

import json
import subprocess
from typing import NamedTuple

from fontTools.pens.boundsPen import BoundsPen


class Box(NamedTuple):
    left: float
    bottom: float
    right: float
    top: float

    def centre(self):
        return (self.left + self.right) / 2, (self.bottom + self.top) / 2

    def size(self):
        return self.right - self.left, self.top - self.bottom

    def moved(self, x, y):
        return Box(self.left + x, self.bottom + y, self.right + x, self.top + y)


def around(boxes):
    boxes = [box for box in boxes if box]
    if not boxes:
        return None
    left, bottom, right, top = zip(*boxes)
    return Box(min(left), min(bottom), max(right), max(top))


class Job(NamedTuple):
    """A letter, or lam with alef, with marks on one of them. The text before and after determines its shape."""

    before: str
    letters: str
    marks: str
    after: str
    carrier: int = 0

    def text(self):
        marked = self.carrier + 1
        return self.before + self.letters[:marked] + self.marks + self.letters[marked:] + self.after


class Part(NamedTuple):
    glyph: str
    x: float
    y: float


class Result(NamedTuple):
    marks: list
    letters: list
    advance: float


class Layout:
    def __init__(self, path, font):
        self.path, self.order, self.glyphs = path, font.getGlyphOrder(), font.getGlyphSet()
        self.boxes, self.known = {}, {}

    def box(self, glyph):
        if glyph not in self.boxes:
            pen = BoundsPen(self.glyphs)
            self.glyphs[glyph].draw(pen)
            self.boxes[glyph] = pen.bounds and Box(*pen.bounds)
        return self.boxes[glyph]

    def ink(self, parts):
        return around(self.box(part.glyph).moved(part.x, part.y) for part in parts)

    def ask(self, jobs):
        """Asks for all jobs at once, which is quick. The answers are in `known`."""
        jobs = [job for job in dict.fromkeys(jobs) if job not in self.known]
        run = subprocess.run(
            ["hb-shape", self.path, "--text-file=-", "--output-format=json", "--no-glyph-names", "--cluster-level=2",
             "--direction=rtl", "--script=arab", "--language=ar"],
            input="\n".join(job.text() for job in jobs) + "\n", capture_output=True, text=True, check=True,
        )  # fmt: skip
        for job, line in zip(jobs, run.stdout.splitlines(), strict=True):
            self.known[job] = self.read(job, json.loads(line))

    def read(self, job, glyphs):
        """Positions are relative to the left edge of the letter's cell. A cluster, "cl", names the character."""
        first = len(job.before)
        last = first + len(job.letters) + len(job.marks)
        first_mark = first + job.carrier + 1
        pen, start, end, marks, letters = 0, None, 0, [], []
        for glyph in glyphs:
            if first <= glyph["cl"] < last:
                start = pen if start is None else start
                name = self.order[glyph["g"]]
                if self.box(name):
                    is_mark = first_mark <= glyph["cl"] < first_mark + len(job.marks)
                    part = Part(name, pen - start + glyph.get("dx", 0), glyph.get("dy", 0))
                    (marks if is_mark else letters).append(part)
                end = pen + glyph["ax"] - start
            pen += glyph["ax"]
        return Result(marks, letters, end)
