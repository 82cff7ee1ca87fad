#pragma once
#include "engine/core.h"
#include "engine/scene/needed_or_own.h"

namespace engine {
class LayoutGroup;
}

namespace emphasis {

/// Belongs on every object that takes a card: each letter of the word, the dotted circle above it, the circle's ring.
class EmphasisAlphabetHolder final : public Component {
public:
    static constexpr int AnyLetter = -1;

    // Call these on the circle's holder. For some words, the circles' places are set by hand.
    void SetProperties(std::string_view wordKey);
    void setAlignmentOfDottedCircles(LayoutGroup& layout, std::string_view wordKey, int index);
    void SetHardCodedPositionsForDottedCircle(std::string_view wordKey, int index);

    NeededOrOwn<Object> _dottedCircle;

private:
    bool isAlignLeft = false;

    DESCRIBE(EmphasisAlphabetHolder, Component, _dottedCircle, isAlignLeft)
};

}
