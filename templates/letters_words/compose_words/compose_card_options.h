#pragma once
#include "templates/letters_words/glyphs/letter_shape_option.h"

namespace compose_words {

/// A card with white letters, for designs whose cards are dark.
class ComposeCardOptions final : public LetterShapeOption {
public:
    using LetterShapeOption::Show;
    void Show(std::string_view text);

private:
    Colour _color{1, 1, 1, 1};

    DESCRIBE(ComposeCardOptions, LetterShapeOption, _color)
};

}
