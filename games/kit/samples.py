"""What the games' splashes and popups say, and the sounds and solid figures that many games need."""
import figures
import media
import sounds
from lists import Read
from sounds import Glide, Hum, Knock, Mix, Notes, Rush

for game in Read("games"):
    media.PackedVoice(f"Games/Kit/made/{game.game}", f"{game.name}. {game.goal}")

TEXTS = {row.key: row.arabic for row in Read("dictionary")}
for name, key in (("leave", "EXIT_MSG"), ("ready", "READY_MSG"), ("over", "OVER_MSG"), ("won", "WON_MSG"), ("next", "GO_ON_MSG"), ("paused", "PAUSED"), ("resume", "RESUME"), ("level", "CHOOSE_LEVEL")):
    media.PackedVoice(f"Games/Kit/made/{name}", TEXTS[f"KEY_GAME_{key}"])


def Whistle(*blows):
    """Each of `blows` is (start, length), in seconds. Ears hear this pitch best, so it is softer than other sounds."""
    tones = ((at, Glide(hertz, hertz + 100, long)) for at, long in blows for hertz in (1900, 1935))
    return [0.4 * value for value in Mix(*tones)]


for name, sound in {
    "jump": lambda: Glide(280, 720, 0.16),
    "fall": lambda: Glide(700, 180, 0.45),
    "shot": lambda: Glide(1100, 420, 0.12),
    "bump": lambda: Mix(Knock(170, 0.18), Rush(0.15, 0.1, 0)),
    "unlock": lambda: Notes(72, 76, 79, 84),
    "kick": lambda: Mix(Knock(140, 0.14), Knock(420, 0.05)),
    "whistle": lambda: Whistle((0, 0.45)),
    "last_whistle": lambda: Whistle((0, 0.2), (0.28, 0.2), (0.56, 0.7)),
    "motor": lambda: Hum(70, 14),
}.items():
    sounds.Save(f"Games/Kit/made/{name}", sound)

EARS = figures.Pair(figures.Box("Ear", (0.15, 1.12, 0.05), (0.14, 0.42, 0.1), "White"))
figures.Save("Games/Kit/made/Rabbit", figures.Animal("White", EARS, figures.Ball("Nose", (0, 0.68, 0.36), 0.09, "Coral"), feet="White"))
figures.Save("Games/Kit/made/Car", figures.Car("Coral"))
figures.Save("Games/Kit/made/Tree", figures.Tree())
