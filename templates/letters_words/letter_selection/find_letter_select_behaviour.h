#pragma once
#include "engine/core.h"
#include "engine/scene/values.h"

namespace letter_selection {

class FindLetterSelectBehaviour;

/// What all tiles of a word share.
struct CharDisplayDataHandler {
    Colour _incorrectColor, _correctColor;
    Function<void(FindLetterSelectBehaviour&)> _touchDownHandler;
    DESCRIBE_RECORD(CharDisplayDataHandler, _incorrectColor, _correctColor)
};

/// Lets the child tap a glyph of the word.
class FindLetterSelectBehaviour final : public Component {
public:
    void Initialize(const CharDisplayDataHandler& displayHandler, int index);
    void MarkCorrect();
    void MarkIncorrect(); // for a moment
    int Index() const { return _index; }

private:
    void Mark(Colour colour, bool takesTouches);

    CharDisplayDataHandler _displayHandler;
    int _index = 0; // from the left

    DESCRIBE(FindLetterSelectBehaviour, Component)
};

}
