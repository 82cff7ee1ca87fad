#pragma once
#include "engine/core.h"
#include "engine/scene/needed_or_own.h"

namespace engine {
class LayoutGroup;
}

namespace emphasis {

/// Every object that takes a card needs this component: each letter of the word, the dotted circle above the letter,
/// and the circle's ring.
class EmphasisAlphabetHolder final : public Component {
public:
    static constexpr int AnyLetter = -1;

    // Call these on a dotted circle's own component: they put the circle into its place. For some words, the source
    // file has places that were chosen by hand.
    void SetProperties(std::string_view wordKey);
    void setAlignmentOfDottedCircles(LayoutGroup& layout, std::string_view wordKey, int index);
    void SetHardCodedPositionsForDottedCircle(std::string_view wordKey, int index);

    NeededOrOwn<Object> _dottedCircle;

private:
    bool isAlignLeft = false;

    DESCRIBE(EmphasisAlphabetHolder, Component, _dottedCircle, isAlignLeft)
};

}
