"""A booth at the fair: curtains, a night sky of cardboard, three rows of waves, and the targets."""
import media
from drawing import BOTTOM, HIGH, TOP, WIDE, Across, Band, Box, Disc, Draw, Figure, Group, Path, Scattered, Standing, Star, Stroke
from page_scenes import Room
from sounds import Glide, Knock, Mix, Notes, Ring, Rush, Save

MADE = "Games/shooting_gallery/made"
OPENING = 1000  # from the middle to a curtain

stars = [Star(x, y, 30 + x % 30, "#FFE9A0") for x, y in Scattered(26, 560, 240, left=-900, right=900)]
Draw(media.Packed(f"{MADE}/sky.png"), WIDE, HIGH, Band(TOP, BOTTOM, ("#23306E", "#5A56B0")), stars, pixels=0.5)

for row, (crest, water) in enumerate((("#8FA6F0", ("#3F5FC4", "#2F4AA6")), ("#9AD8FA", ("#2F8FDB", "#2476C0")), ("#C9F3FA", ("#3CC0DE", "#27A2C8")))):
    wave = Path("M-1300 -300V230" + "q65 -90 130 0" * 20 + "V-300Z", water, stroke=crest, stroke_width=12)
    ripples = [Stroke(f"M{x} {y}q25 -24 50 0q25 -24 50 0", crest + "70", 7) for x, y in Scattered(12, 120, -40, row, -1200, 1100)]
    Draw(media.Packed(f"{MADE}/waves{row}.png"), 2400, 500, wave, ripples, pixels=0.6)

for name, picture, ring in (("duck", "duck", "#FF6F61"), ("fish", "tropical-fish", "#FFB02E"), ("frog", "frog", "#B06CE8")):
    rings = [Disc(0, 0, size, colour) for size, colour in ((260, "White"), (240, ring), (196, "White"), (176, "Cream"))]
    Draw(media.Packed(f"{MADE}/{name}.png"), 260, 260, rings, Figure(picture, 0, 0, 160, mirrored=True))

curtain = [(Box(x, 0, 100, HIGH, "#D8394B"), Box(x + 36, 0, 26, HIGH, "#A8243C")) for x in range(OPENING + 10, WIDE // 2 + 100, 100)]
prizes = [Standing(x, y, (540, 290), Box(0, -130, 520, 26, "#FFD66B", 13), Figure(one, -130, 0, 250), Figure(other, 130, 0, 230), mirrored=x < 0)
          for y, one, other in ((230, "teddy-bear", "wrapped-gift"), (-190, "trophy", "lollipop")) for x in (-1420, 1420)]
awning = [[Box(x, 720, 160, 160, colour), Disc(x, 640, 160, colour)] for n, x in enumerate(Across(160)) for colour in [("#D8394B", "#FFD98F")[n % 2]]]
counter = Band(-650, BOTTOM, ("#F2B544", "#D9922E")), Band(-630, -670, "#FFE08A"), [Disc(x, -716, 34, "#FFF8D0") for x in Across(130)]
Room(f"{MADE}/booth", curtain, Group(curtain, mirrored=True), awning, counter, prizes, pixels=0.5)

Save(f"{MADE}/throw", lambda: Rush(0.14, 0.4, 0.1))
Save(f"{MADE}/hit", lambda: Mix(Knock(520), Ring([(1568, 0.3), (2349, 0.1)], 0.4)))
Save(f"{MADE}/rise", lambda: Glide(260, 520, 0.18))
Save(f"{MADE}/go", lambda: Notes(67, 67, 79, apart=0.35))
