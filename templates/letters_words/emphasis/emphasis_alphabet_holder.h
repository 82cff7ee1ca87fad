#pragma once
#include "engine/core.h"
#include "engine/scene/needed_or_own.h"

namespace engine {
class LayoutGroup;
}

namespace emphasis {

/// Put this on every object on which the child can drop a vowel mark: on each letter, on the dotted circle above the
/// letter, and on the circle's child object, which draws the dotted line.
class EmphasisAlphabetHolder final : public Component {
public:
    static constexpr int AnyLetter = -1;

    // These functions move the dotted circle a little. Call them on the circle's component, not on the letter's. The
    // .cpp file lists the words whose circles have special places.
    void SetProperties(std::string_view wordKey);
    void setAlignmentOfDottedCircles(LayoutGroup& layout, std::string_view wordKey, int index);
    void SetHardCodedPositionsForDottedCircle(std::string_view wordKey, int index);

    NeededOrOwn<Object> _dottedCircle;

private:
    bool isAlignLeft = false;

    DESCRIBE(EmphasisAlphabetHolder, Component, _dottedCircle, isAlignLeft)
};

}
