#include "content/designed_page/fitted_text.h"
#include "core/arabic/rtl_text.h"
#include "core/arabic/tashkeel.h"
#include "engine/text/utf16.h"
#include <algorithm>

COMPONENT(FittedTextRow);
COMPONENT(FittedText);

// ---- a row ----

void FittedTextRow::Init(FittedText& owner, float width, int index)
{
    fittedText = &owner;
    maxWidth = width;
    rowIndex = index;
}

std::vector<std::u16string> FittedTextRow::UnitsOf(std::string_view word) const
{
    _textPrefab->SetText(word);
    std::vector<std::u16string> units = ToRtlSubstrings(*_textPrefab);
    _textPrefab->SetText("");
    return units;
}

bool FittedTextRow::AddWord(std::string_view word)
{
    const size_t before = TxtsList.size();
    int childPosition = 0;
    for (const std::u16string& letter : UnitsOf(word))
        AddCharacter(letter, childPosition++);
    if (before == 0 || OccupiedWidth() < maxWidth)
        return true;

    fittedText->TotalFittedStringsCount -= int(TxtsList.size() - before);
    Erase(before);
    return false;
}

void FittedTextRow::Erase(size_t from)
{
    for (; TxtsList.size() > from; TxtsList.pop_back())
        TxtsList.back()->Destroy();
}

void FittedTextRow::AddSpaceCharacter() { AddCharacter(u" ", 0); }

void FittedTextRow::AddCharacter(std::u16string characters, int childPosition)
{
    std::ranges::reverse(characters); // on the screen marks come before their letter, in written text after it
    Object& unit = Copy(_textPrefab->Owner(), &Owner());
    unit.SetIndex(childPosition);
    unit._name = Name(std::to_string(rowIndex) + "-" + std::to_string(TxtsList.size()) + "-" +
                      std::to_string(fittedText->TotalFittedStringsCount++));
    unit.Show();
    RtlText& text = *TxtsList.emplace_back(unit.Get<RtlText>());
    text.SetText(Utf8(characters));
    // An Arabic text mirrors its brackets. If this is a bracket, it has been mirrored twice: in its word, and now
    // alone. Mirroring it once more makes it right.
    if (characters.size() == 1 && characters != u" ")
        text.SetText(text.GetText());
}

float FittedTextRow::OccupiedWidth() const
{
    float width = 0;
    for (const Ref<RtlText>& unit : TxtsList)
        width += unit->NaturalSize()._x;
    return width;
}

// ---- the text ----

void FittedText::Populate(std::string_view text, float width)
{
    Reset();
    FittedTextRow* row = &InstantiateTxtRow(width);
    for (size_t from = 0, to = 0; from <= text.size(); from = to + 1) {
        to = std::min(text.find_first_of(" \n", from), text.size());
        while (!row->AddWord(text.substr(from, to - from)))
            row = &InstantiateTxtRow(width);
        row->AddSpaceCharacter();
        if (to < text.size() && text[to] == '\n')
            row = &InstantiateTxtRow(width);
    }
}

void FittedText::SetFontSize(float size) { txtRowPrefab->TextPrefab().SetSize(size); }

void FittedText::Reset()
{
    for (const Ref<FittedTextRow>& row : instantiateTxtRows)
        row->Destroy();
    instantiateTxtRows.clear();
    TotalFittedStringsCount = 0;
}

FittedTextRow& FittedText::InstantiateTxtRow(float width)
{
    const int index = int(instantiateTxtRows.size());
    Object& made = Copy(txtRowPrefab->Owner(), &Owner());
    made._name = Name("Row" + std::to_string(index));
    made.Show();
    FittedTextRow& row = *instantiateTxtRows.emplace_back(made.Get<FittedTextRow>());
    row.Init(*this, width, index);
    return row;
}
