#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

class FittedText;
class RtlText;

/// One row of a FittedText. A row consists of units. A unit is a letter with its marks, or a space, and has a child
/// object of its own.
/// The child objects are in the order in which you see them, from left to right. Arabic is read from the right, so the
/// row's last word comes first. After all units there is one more child object: the hidden _textPrefab, which is copied
/// for each unit.
/// A unit's object has a name such as "1-4-23". This unit is in row 1, has index 4 in the row's TxtsList, and is number
/// 23 in the whole text. All three numbers count from 0.
class FittedTextRow final : public Component {
public:
    void Init(FittedText& owner, float width, int index);
    bool AddWord(std::string_view word); // returns false if the word doesn't fit; a row's first word always fits
    std::vector<std::u16string> UnitsOf(std::string_view word) const;
    void AddSpaceCharacter();
    void Erase(size_t from = 0); // erases the units from this place in TxtsList on
    float OccupiedWidth() const;
    RtlText& TextPrefab() const { return *_textPrefab; }

    std::vector<Ref<RtlText>> TxtsList; // the row's units, in the order of their indexes

private:
    void AddCharacter(std::u16string characters, int childPosition);

    Needed<RtlText> _textPrefab; // its child objects are the underline and the strike-through bar
    Ref<FittedText> fittedText;
    float maxWidth = 0;
    int rowIndex = 0;

    DESCRIBE(FittedTextRow, Component, _textPrefab)
};

/// Breaks an Arabic text into rows in which every letter is a text element of its own.
/// The units have numbers in the whole text: first come the units of the first word, then those of the second word, and
/// so on. Within a word, the unit on the left comes first, although Arabic is read from the right. Every word is
/// followed by a space, even at the end of a row, so that these numbers don't depend on the width.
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
