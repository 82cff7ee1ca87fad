#pragma once
#include "engine/core.h"
#include "engine/scene/needed_or_own.h"

namespace engine {
class LayoutGroup;
}

namespace emphasis {

/// Every object on which the child can drop a card needs this component: each letter of the word, the dotted circle
/// above the letter, and the ring inside this circle.
class EmphasisAlphabetHolder final : public Component {
public:
    static constexpr int AnyLetter = -1;

    // Call these functions only if this component's object is a dotted circle. The first two align the ring inside the
    // circle. The third moves the circle up a little. Some words have values of their own, which are in the .cpp file.
    void SetProperties(std::string_view wordKey);
    void setAlignmentOfDottedCircles(LayoutGroup& layout, std::string_view wordKey, int index);
    void SetHardCodedPositionsForDottedCircle(std::string_view wordKey, int index);

    NeededOrOwn<Object> _dottedCircle;

private:
    bool isAlignLeft = false;

    DESCRIBE(EmphasisAlphabetHolder, Component, _dottedCircle, isAlignLeft)
};

}
