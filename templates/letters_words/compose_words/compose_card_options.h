#pragma once
#include "templates/letters_words/glyphs/letter_shape_option.h"

namespace compose_words {

/// A card whose letter and frame are white. The app's own data files don't use this component, but the schools' data
/// files may.
class ComposeCardOptions final : public LetterShapeOption {
public:
    using LetterShapeOption::Show;
    void Show(std::string_view text);

private:
    Colour _color{1, 1, 1, 1};

    DESCRIBE(ComposeCardOptions, LetterShapeOption, _color)
};

}
