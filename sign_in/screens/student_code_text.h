#pragma once
#include "engine/text/text.h"

/// Shows the typed student code, with each character in the middle of its own square. The squares themselves are other
/// objects, behind this text.
class StudentCodeText final : public engine::Text {
    TextLayout MakeLayout() const override;
    std::vector<LetterPlace> LetterPlaces() override;

    int _columns = 6;
    int _rows = 2;

    DESCRIBE(StudentCodeText, Text, _columns, _rows)
};
