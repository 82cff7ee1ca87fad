#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

class FittedText;
class RtlText;

/// One row of a FittedText. A row consists of units: a unit is a letter with its marks, or a space. Each unit is a
/// child object of the row.
///
/// The child objects are ordered from left to right, as on the screen. Arabic is read from right to left, so the first
/// child object is the end of the row. The last child object is the hidden _textPrefab, which is copied for each unit.
///
/// Units have names such as "1-4-23": row 1, index 4 in the row's TxtsList, number 23 in the whole text. All three
/// numbers count from 0.
class FittedTextRow final : public Component {
public:
    void Init(FittedText& owner, float width, int index);
    bool AddWord(std::string_view word); // returns false if the word doesn't fit; a row's first word always fits
    std::vector<std::u16string> UnitsOf(std::string_view word) const;
    void AddSpaceCharacter();
    void Erase(size_t from = 0); // keeps the first `from` units of TxtsList and destroys all others
    float OccupiedWidth() const;
    RtlText& TextPrefab() const { return *_textPrefab; }

    /// The row's units. The words are in reading order, but the letters of each word are ordered from left to right.
    /// TextElementData::TextRange explains this order.
    std::vector<Ref<RtlText>> TxtsList;

private:
    void AddCharacter(std::u16string characters, int childPosition);

    Needed<RtlText> _textPrefab; // its child objects are the underline and the strike-through bar
    Ref<FittedText> fittedText;
    float maxWidth = 0;
    int rowIndex = 0;

    DESCRIBE(FittedTextRow, Component, _textPrefab)
};

/// Breaks an Arabic text into rows, and makes each letter and each space an object of its own.
/// Stored pages refer to letters by their numbers in the whole text: see TextElementData::TextRange. These numbers must
/// not depend on the width of the rows. Therefore every word is followed by a space, even at the end of a row.
class FittedText final : public Component {
public:
    void Populate(std::string_view text, float width);
    void SetFontSize(float size); // takes effect at the next Populate()
    void Reset();

    std::vector<Ref<FittedTextRow>> instantiateTxtRows;
    int TotalFittedStringsCount = 0;

private:
    FittedTextRow& InstantiateTxtRow(float width);

    Needed<FittedTextRow> txtRowPrefab;

    DESCRIBE(FittedText, Component, txtRowPrefab)
};
