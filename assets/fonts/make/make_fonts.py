#!/usr/bin/python3 -B
"""Makes the app's fonts and their tables anew: make_fonts.py

Needs python3-fonttools, libharfbuzz-bin and npm, which fetches the source fonts. The results are kept in the
repository, so ordinary builds don't run this.
"""

import subprocess
import sys
import tarfile
import tempfile
from pathlib import Path

from app_font import AppFont
from other_letters import save_other_letters

ASSETS = Path(__file__).resolve().parents[2]

# Name: (package, version, file). The lesson font is for what children read to learn; it must be bold.
FONTS = {
    "lesson": ("@expo-google-fonts/noto-naskh-arabic", "0.4.5", "700Bold/NotoNaskhArabic_700Bold.ttf"),
    "story": ("@expo-google-fonts/noto-naskh-arabic", "0.4.5", "500Medium/NotoNaskhArabic_500Medium.ttf"),
    "title": ("@expo-google-fonts/lemonada", "0.4.2", "600SemiBold/Lemonada_600SemiBold.ttf"),
}
# This font has the Greek, Cyrillic and Latin letters that those above lack. The letters of Persian, Urdu and Kurdish
# come from the lesson font's source.
OTHER_LETTERS = ("@expo-google-fonts/comfortaa", "0.4.2", "700Bold/Comfortaa_700Bold.ttf")


def fetch(package, version, folder):
    target = folder / package.replace("/", "-")
    if not target.exists():
        command = ["npm", "pack", "--silent", f"{package}@{version}"]
        run = subprocess.run(command, cwd=folder, capture_output=True, text=True, check=True)
        with tarfile.open(folder / run.stdout.split()[-1]) as archive:
            archive.extractall(target)
    return target / "package"


def keep_licence(package, source):
    licence = package.split("/")[1] + "-licence.txt"
    (ASSETS / "fonts" / licence).write_bytes((source / "LICENSE_FONT").read_bytes())


def main():
    with tempfile.TemporaryDirectory() as temporary:
        files = {}
        for name, (package, version, file) in (FONTS | {"others": OTHER_LETTERS}).items():
            source = fetch(package, version, Path(temporary))
            files[name] = str(source / file)
            keep_licence(package, source)
        for name in FONTS:
            font = AppFont(files[name], has_stray_shaddas=name == "title")
            font.write_marks(ASSETS / "fonts" / f"{name}-marks.txt")
            font.write_offsets(ASSETS / "FontOffsets" / f"{name}.json")
            font.save(str(ASSETS / "fonts" / f"{name}.ttf"), name)
            print(name, "done")
        own = ASSETS / "fonts" / "lesson.ttf"
        save_other_letters([files["others"], files["lesson"]], own, ASSETS / "fonts" / "others.ttf")


if __name__ == "__main__":
    sys.exit(main())
