#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

class FittedText;
class RtlText;

/// One row of a FittedText. The row has a child object for each letter with its marks, and for each space. These child
/// objects are called units. They are ordered from left to right, as on the screen. After them comes the hidden
/// _textPrefab, which is copied for each unit.
///
/// A unit's name consists of three numbers, counted from 0. For example, "1-4-23" means row 1, index 4 in the row's
/// TxtsList, and number 23 in the whole text.
class FittedTextRow final : public Component {
public:
    void Init(FittedText& owner, float width, int index);
    bool AddWord(std::string_view word); // returns false if the word doesn't fit; a row's first word always fits
    std::vector<std::u16string> UnitsOf(std::string_view word) const;
    void AddSpaceCharacter();
    void Erase(size_t from = 0); // keeps the first `from` units of TxtsList and destroys all others
    float OccupiedWidth() const;
    RtlText& TextPrefab() const { return *_textPrefab; }

    /// The row's units. The words are in reading order, but the letters of each word are ordered from left to right: an
    /// Arabic word begins with its last letter. Stored pages rely on this order.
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
///
/// Every word is followed by a space, even at the end of a row. Otherwise, a letter's number in the whole text would
/// depend on the width of the rows. Stored pages contain these numbers: see TextElementData::TextRange.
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
