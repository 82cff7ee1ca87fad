"""Words to catch."""
from catalogue import Inputs, bundles
from word_bank import Words


def WordsGames():
    """Catch what belongs together: in the water, in space, on safari."""
    items = [
        ("fish whale shark duck", "car door book chair"),
        ("sun moon star rocket", "bread shoe cat bed"),
        ("lion elephant giraffe monkey", "plate bus pencil lamp"),
    ]
    return [
        {"_wordsGameType": world, "_correctOptions": Words(right), "_wrongOptions": Words(wrong)}
        for world, (right, wrong) in enumerate(items)
    ]


Inputs("WordsGames", WordsGames())
bundles["templates/bundles/1/Android/wordsgamesbundle"] = "Prefabs/Templates/WordsGames/Worlds"
