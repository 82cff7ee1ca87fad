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
/// Returns an item of a pair: the first one if `group` is 0, the second one if `group` is 1.
PairItem ItemOf(const MatchingOptionsInput& input, int pair, int group);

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
