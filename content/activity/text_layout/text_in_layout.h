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

/// The box around all that the element draws, relative to its pivot; marks are placed just above or below it.
Rectangle InkOf(Text& element);

/// A word with a text element for each letter and its marks, so that single letters can be hidden, coloured or
/// decorated. Its object lays its children out in a row. Ranges on the screen count elements from the left, so the last
/// letter is 0, and exclude their end.
class TextInLayout final : public Component {
public:
    void ShowTxtInLayout(std::string_view txt);
    /// Shows a dotted line in place of these letters. The range is in reading order and includes both ends.
    void ShowTxtInLayout(std::string_view txt, IntPair intPair);
    void ResetLayout();

    void HideTxtAtIndexes(IntPair intPair, bool showDottedLine); // a range on the screen
    void HideTxtAtHiddenIndexes(); // hides the same letters again, after a theme has coloured all of them
    void ShowHiddenTxt();
    void ShowHiddenTxtWithColorTweek(Colour color);
    void ForceSetText(std::string_view text); // in place of all hidden letters

    const std::vector<Ref<RtlText>>& Letters() const { return _instantiatedTxtList; } // from the left

private:
    std::vector<RtlText*> HiddenLetters() const;
    void ShowDottedLine(int startIndex, int endIndex);

    Needed<RtlText> _textPrefab; // hidden; its first child is the dotted line
    std::vector<Ref<RtlText>> _instantiatedTxtList;
    IntPair _hiddenTxtIndexes;

    DESCRIBE(TextInLayout, Component, _textPrefab, ShowHiddenTxt, HideTxtAtHiddenIndexes, ResetLayout)
};

/// Put it beside a row or column, to scale its children to its length: down if they are too long, as in a long word,
/// and up, to _largest at most, if they leave space free.
class ShrinkToFit final : public Component, public NeedsBeside<LayoutGroup> {
public:
    void Shrink(); // at once, for code that needs the places before the frame ends

    float _largest = 1;

private:
    void OnLateFrame() override { Shrink(); }
    DESCRIBE(ShrinkToFit, Component)
};
