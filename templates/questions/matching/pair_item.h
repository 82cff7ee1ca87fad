#pragma once
#include "content/inputs/questions_inputs.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}
class ImageCache;

namespace matching {

enum class GameType { TEXT, MAZE, TEXT_OR_MAZE };
enum class KeyType { Text, Image };

/// One half of a pair.
struct PairItem {
    std::string _key;
    KeyType _kind = KeyType::Text;
};
PairItem ItemOf(const MatchingOptionsInput& input, int pair, int group); // group 0: the first item; 1: the second

/// Shows an item as its word or as its picture.
class QAData final : public Component {
public:
    void Populate(const PairItem& item);
    const std::string& Key() const { return _key; }

private:
    Needed<Text> _text;
    Needed<ImageCache> _image;
    std::string _key;

    DESCRIBE(QAData, Component, _text, _image)
};

}
