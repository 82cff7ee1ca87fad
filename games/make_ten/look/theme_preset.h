#pragma once
#include "games/make_ten/rules/boosters.h"

namespace make_ten {

enum class LabelType { Text, Sprite };
DESCRIBE_ENUM(LabelType, Text, Sprite)

/// How bricks show their numbers: written, or as pictures of one, two, three … things.
struct Label {
    LabelType labelType{};
    std::vector<Picture> collection;
    DESCRIBE_RECORD(Label, labelType, collection)
};

/// A theme: the colours of the whole game. Each theme has a JSON file of its own (a data asset). Don't rename these
/// files, because saved games refer to them by name.
class ThemePreset final : public Component {
public:
    make_ten::Price price;
    Label label;
    std::vector<Colour> labelColors; // for the numbers 1, 2, 3 …; higher numbers get the last colour
    std::vector<Colour> spriteColors;
    std::vector<Colour> buttonColors;
    Colour emptyColor; // of free cells
    Colour fieldColor;
    Colour text;
    Colour backgroundColor;
    Ref<Object> backgroundSprite;

private:
    DESCRIBE(ThemePreset, Component, price, label, labelColors, spriteColors, buttonColors, emptyColor, fieldColor,
             text, backgroundColor, backgroundSprite)
};

/// Returns the element at this index. If the index is too small or too large, returns the first or last element.
template <class T>
T AtNearest(const std::vector<T>& things, int index)
{
    if (things.empty())
        return {};
    return things.at(size_t(std::max(0, std::min(index, int(things.size()) - 1))));
}

}
