#pragma once
#include "content/inputs/letter_range.h"
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/scene/needs_beside.h"

namespace engine {
class LayoutGroup;
class Text;
}
class RtlText;

/// Around all that the element draws, seen from its pivot: marks belong just above or below it.
Rectangle InkOf(Text& element);

/// A word whose letters stand in elements of their own, each with its marks, so that some can be hidden, coloured or
/// decorated. Its object lays its children out in a row. Ranges on the screen count elements from the left, so the last
/// letter is 0, and their end isn't included.
class TextInLayout final : public Component {
public:
    void ShowTxtInLayout(std::string_view txt);
    /// Letters of this range, in reading order and with both ends, give way to a dotted line.
    void ShowTxtInLayout(std::string_view txt, IntPair intPair);
    void ResetLayout();

    void HideTxtAtIndexes(IntPair intPair, bool showDottedLine); // this range on the screen
    void HideTxtAtHiddenIndexes();                               // again, after a theme has coloured all letters
    void ShowHiddenTxt();
    void ShowHiddenTxtWithColorTweek(Colour color);
    void ForceSetText(std::string_view text); // in place of all that is hidden

    const std::vector<Ref<RtlText>>& Letters() const { return _instantiatedTxtList; } // from the left

private:
    std::vector<RtlText*> HiddenLetters() const;
    void ShowDottedLine(int startIndex, int endIndex);

    Needed<RtlText> _textPrefab; // hidden; its first child is the dotted line
    std::vector<Ref<RtlText>> _instantiatedTxtList;
    IntPair _hiddenTxtIndexes;

    DESCRIBE(TextInLayout, Component, _textPrefab, ShowHiddenTxt, HideTxtAtHiddenIndexes, ResetLayout)
};

/// Beside a row or column: makes it smaller while its children need more than its length, as a long word does, and
/// larger while they leave some of it free, if it may.
class ShrinkToFit final : public Component, public NeedsBeside<LayoutGroup> {
public:
    void Shrink(); // now, for who needs the places before the frame ends

    float _largest = 1;

private:
    void OnLateFrame() override { Shrink(); }
    DESCRIBE(ShrinkToFit, Component)
};
