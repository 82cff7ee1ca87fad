#include "content/activity/text_layout/text_in_layout.h"
#include "core/arabic/rtl_text.h"
#include "core/arabic/tashkeel.h"
#include "engine/text/utf16.h"
#include "engine/ui/groups.h"
#include <algorithm>
#include <cmath>

COMPONENT(TextInLayout);
COMPONENT(ShrinkToFit);

Rectangle InkOf(Text& element)
{
    Point low{INFINITY, INFINITY}, high{-INFINITY, -INFINITY};
    for (const TextQuad& quad : element.Layout()._quads) {
        const Rectangle& box = quad._box;
        low = {std::min(low._x, box._x), std::min(low._y, box._y)};
        high = {std::max(high._x, box._x + box._width), std::max(high._y, box._y + box._height)};
    }
    return low._x > high._x ? Rectangle{} : Rectangle{low._x, low._y, high._x - low._x, high._y - low._y};
}

void ShrinkToFit::Shrink()
{
    const bool isColumn = Get<Column>();
    const float room = isColumn ? Owner().Size()._y : Owner().Size()._x;
    const float wanted = Get<LayoutGroup>()->Wanted(isColumn ? Axis::Upright : Axis::Across);
    const float scale = wanted > 0 ? std::min(room / wanted, _largest) : 1;
    if (scale != Owner().Scale()._x)
        Owner().SetScale(scale);
}

void TextInLayout::ShowTxtInLayout(std::string_view txt)
{
    ResetLayout();
    _textPrefab->SetText(txt);
    for (std::u16string letter : ToRtlSubstrings(*_textPrefab)) {
        if (std::erase(letter, u'\n') && letter.empty())
            continue;
        // ToRtlSubstrings() puts the marks before their letter, but SetText() needs them after the letter.
        std::ranges::reverse(letter);
        Object& made = Copy(_textPrefab->Owner(), &Owner());
        made.Show();
        made.Get<RtlText>()->SetText(Utf8(letter));
        _instantiatedTxtList.push_back(made.Get<RtlText>());
    }
    _textPrefab->SetText("");
}

void TextInLayout::ShowTxtInLayout(std::string_view txt, IntPair intPair)
{
    ShowTxtInLayout(txt);
    HideTxtAtIndexes(intPair.InvertedPairForArabic(int32_t(_instantiatedTxtList.size())), true);
}

void TextInLayout::ResetLayout()
{
    for (const Ref<RtlText>& letter : _instantiatedTxtList)
        if (letter)
            letter->Destroy();
    _instantiatedTxtList.clear();
}

// ---- hiding ----

std::vector<RtlText*> TextInLayout::HiddenLetters() const
{
    std::vector<RtlText*> letters;
    const int end = std::min(_hiddenTxtIndexes._val1, int(_instantiatedTxtList.size()));
    for (int i = std::max(_hiddenTxtIndexes._val0, 0); i < end; ++i)
        if (RtlText* letter = _instantiatedTxtList[size_t(i)].Get())
            letters.push_back(letter);
    return letters;
}

static void SetDottedLine(const RtlText& letter, bool shown)
{
    if (letter.Owner().ChildCount())
        letter.Owner().Child(0).SetShown(shown);
}

void TextInLayout::HideTxtAtIndexes(IntPair intPair, bool showDottedLine)
{
    _hiddenTxtIndexes = intPair;
    HideTxtAtHiddenIndexes();
    if (showDottedLine)
        ShowDottedLine(intPair._val0, std::min(intPair._val1, int(_instantiatedTxtList.size())));
}

void TextInLayout::HideTxtAtHiddenIndexes()
{
    for (RtlText* letter : HiddenLetters())
        letter->SetOpacity(0);
}

void TextInLayout::ShowHiddenTxt()
{
    for (RtlText* letter : HiddenLetters()) {
        letter->SetOpacity(1);
        SetDottedLine(*letter, false);
    }
}

void TextInLayout::ShowHiddenTxtWithColorTweek(Colour color)
{
    ShowHiddenTxt();
    for (RtlText* letter : HiddenLetters())
        letter->SetTint(color);
}

void TextInLayout::ForceSetText(std::string_view text)
{
    const std::vector<RtlText*> letters = HiddenLetters();
    for (RtlText* letter : letters) {
        letter->SetText(letter == letters.front() ? text : "");
        SetDottedLine(*letter, false);
    }
    if (!letters.empty())
        letters.front()->SetOpacity(1);
}

/// A narrow letter at an end of the word gets a longer line, which extends beyond the word.
void TextInLayout::ShowDottedLine(int startIndex, int endIndex)
{
    constexpr float Shortest = 120, Thickness = 5, Below = -60, Outwards = 20;
    const int count = int(_instantiatedTxtList.size());
    const bool endsWord = startIndex == 0, beginsWord = endIndex == count;
    LayoutGroup::LayOutNow(Owner());
    for (RtlText* letter : HiddenLetters()) {
        SetDottedLine(*letter, true);
        if (!letter->Owner().ChildCount())
            continue;
        Object& line = letter->Owner().Child(0);
        const float width = letter->Owner().Size()._x;
        const float length = endsWord || beginsWord ? std::max(width, Shortest) : width;
        line.SetSize({length, Thickness});
        const float overhang = width / 2 - length / 2;
        if (beginsWord)
            line.SetAnchored({std::abs(overhang) + Outwards, Below});
        else if (endsWord)
            line.SetAnchored({overhang - Outwards, Below});
    }
}
