#pragma once
#include "engine/text/text.h"

/// Shows the typed code with one character in each box, to match the slots drawn behind it.
class StudentCodeText final : public engine::Text {
    TextLayout MakeLayout() const override;
    std::vector<LetterPlace> LetterPlaces() override;

    int _columns = 6;
    int _rows = 2;

    DESCRIBE(StudentCodeText, Text, _columns, _rows)
};
