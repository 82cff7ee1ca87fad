#pragma once
#include "content/activity/options/text_option.h"
#include "engine/scene/needed.h"

/// A card whose letter and frame have one colour.
class LetterShapeOption : public TextOption {
public:
    using TextOption::Populate;
    using TextOption::PopulateFromKey;
    void Populate(std::string_view text, Colour colour); // without its marks
    void PopulateFromKey(std::string_view key, Colour colour);
    void PlayCorrectState() override;

private:
    void Paint(Colour colour);

    Needed<Graphic> _bgImage;

    DESCRIBE(LetterShapeOption, TextOption, _bgImage)
};
