#pragma once
#include "engine/core.h"
#include "engine/scene/values.h"

namespace letter_selection {

class FindLetterSelectBehaviour;

/// Settings that are the same for all letters of a word.
struct CharDisplayDataHandler {
    Colour _incorrectColor, _correctColor;
    Function<void(FindLetterSelectBehaviour&)> _touchDownHandler;
    DESCRIBE_RECORD(CharDisplayDataHandler, _incorrectColor, _correctColor)
};

/// Lets the child tap one letter of the word.
class FindLetterSelectBehaviour final : public Component {
public:
    void Initialize(const CharDisplayDataHandler& displayHandler, int index);
    void MarkCorrect();
    void MarkIncorrect(); // shows the letter in _incorrectColor for a moment
    int Index() const { return _index; }

private:
    void Mark(Colour colour, bool takesTouches);

    CharDisplayDataHandler _displayHandler;
    /// The letter's index in the word, counted from the left. Arabic is read from the right, so 0 is the last letter.
    int _index = 0;

    DESCRIBE(FindLetterSelectBehaviour, Component)
};

}
