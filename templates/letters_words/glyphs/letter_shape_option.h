#pragma once
#include "content/activity/options/text_option.h"
#include "engine/scene/needed.h"

/// A card whose letter and frame have the same colour.
class LetterShapeOption : public TextOption {
public:
    using TextOption::Populate;
    using TextOption::PopulateFromKey;
    void Populate(std::string_view text, Colour colour); // shows the text without its vowel marks
    void PopulateFromKey(std::string_view key, Colour colour);
    void PlayCorrectState() override;

private:
    void Paint(Colour colour);

    Needed<Graphic> _bgImage;

    DESCRIBE(LetterShapeOption, TextOption, _bgImage)
};
