#pragma once
#include "templates/letters_words/glyphs/letter_shape_option.h"

namespace emphasis {

/// A card with vowel marks. In exercises that a school has made, a card can also show a letter.
class EmphasisCardOptions final : public LetterShapeOption {
public:
    using LetterShapeOption::Show;
    void Show(std::string_view text, std::string_view cardKey);
    /// Moves the card's text into the circle, and hides the rest of the card.
    void SetPropertiesWhenDropped(Object& circle, std::string_view wordKey);

    const std::string& Marks() const { return _marks; } // empty if the card shows a letter

private:
    Ref<Object> _topLayer; // the layer with the text
    Ref<Object> _bottomLayer;
    std::string _marks;

    DESCRIBE(EmphasisCardOptions, LetterShapeOption, _topLayer, _bottomLayer)
};

}
