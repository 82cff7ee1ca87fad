#pragma once
#include "engine/core.h"
#include "engine/scene/needed_or_own.h"

namespace engine {
class LayoutGroup;
}

namespace emphasis {

/// On each letter of the word, on the dotted circle above it and on that circle's ring: all three take a card.
class EmphasisAlphabetHolder final : public Component {
public:
    static constexpr int AnyLetter = -1;

    // For the circle's own holder. Some words of the word bank have their circles placed by hand.
    void SetProperties(std::string_view wordKey);
    void setAlignmentOfDottedCircles(LayoutGroup& layout, std::string_view wordKey, int index);
    void SetHardCodedPositionsForDottedCircle(std::string_view wordKey, int index);

    NeededOrOwn<Object> _dottedCircle;

private:
    bool isAlignLeft = false;

    DESCRIBE(EmphasisAlphabetHolder, Component, _dottedCircle, isAlignLeft)
};

}
