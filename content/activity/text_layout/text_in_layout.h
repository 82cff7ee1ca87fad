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

/// The box around everything that the element draws, relative to its pivot. Templates use it to place a letter's marks
/// just above or below what is drawn of the letter.
Rectangle InkOf(Text& element);

/// A word with a text element for each letter and its marks, so that single letters can be hidden, coloured or
/// decorated. Its object lays its children out in a row. A "range on the screen" counts the elements from the left, so
/// the word's last letter is 0. The range doesn't include its end.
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

/// Scales a row or column so that its children fit its length: smaller if they need more room, as in a long word, and
/// larger, up to _largest, if they leave room. Put it on the same object as the row or column.
class ShrinkToFit final : public Component, public NeedsBeside<LayoutGroup> {
public:
    void Shrink(); // scales at once, for code that needs the children's places before the frame ends

    float _largest = 1;

private:
    void OnLateFrame() override { Shrink(); }
    DESCRIBE(ShrinkToFit, Component)
};
