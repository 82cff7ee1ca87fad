#pragma once
#include "templates/letters_words/glyphs/letter_shape_option.h"

namespace compose_words {

/// For looks whose cards are dark: a card that is written in white.
class ComposeCardOptions final : public LetterShapeOption {
public:
    using LetterShapeOption::Show;
    void Show(std::string_view text);

private:
    Colour _color{1, 1, 1, 1};

    DESCRIBE(ComposeCardOptions, LetterShapeOption, _color)
};

}
