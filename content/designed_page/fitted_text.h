#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

class FittedText;
class RtlText;

/// One row of a FittedText. It consists of units: a unit is a letter with its marks, or a space. The children are laid
/// out from left to right, so the word that was added last comes first. The last child is the hidden _textPrefab, which
/// is copied for each unit. A unit's object is named "row-place-index": its row, its place in TxtsList, its index in
/// the whole text.
class FittedTextRow final : public Component {
public:
    void Init(FittedText& owner, float width, int index);
    bool AddWord(std::string_view word); // returns false if it doesn't fit; the first word of a row is always taken
    std::vector<std::u16string> UnitsOf(std::string_view word) const;
    void AddSpaceCharacter();
    void Erase(size_t from = 0); // erases the units from this place in TxtsList on
    float OccupiedWidth() const;
    RtlText& TextPrefab() const { return *_textPrefab; }

    std::vector<Ref<RtlText>> TxtsList; // the row's units, in the order of their indexes

private:
    void AddCharacter(std::u16string characters, int childPosition);

    Needed<RtlText> _textPrefab; // its children are the underline and the strike-through bar
    Ref<FittedText> fittedText;
    float maxWidth = 0;
    int rowIndex = 0;

    DESCRIBE(FittedTextRow, Component, _textPrefab)
};

/// Breaks an Arabic text into rows in which every letter is an element of its own. An index counts the letters and
/// spaces of the whole text: word by word in reading order, but within a word from the left. A space follows each word,
/// even at a line break in the text, so that an index doesn't depend on the width.
class FittedText final : public Component {
public:
    void Populate(std::string_view text, float width);
    void SetFontSize(float size); // for the next layout
    void Reset();

    std::vector<Ref<FittedTextRow>> instantiateTxtRows;
    int TotalFittedStringsCount = 0;

private:
    FittedTextRow& InstantiateTxtRow(float width);

    Needed<FittedTextRow> txtRowPrefab;

    DESCRIBE(FittedText, Component, txtRowPrefab)
};
