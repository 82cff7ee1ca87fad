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

/// Returns the rectangle around everything that the element draws, relative to the element's pivot. Templates use it to
/// place a letter's marks just above or below the visible letter.
Rectangle InkOf(Text& element);

/// Shows a word with a separate text element for each letter and its marks, so that single letters can be hidden,
/// coloured or decorated. This component's object also has a Row, which puts the letters side by side.
///
/// Some functions take a range of letters in reading order, counted from the right. Others take a range on the screen,
/// counted from the left. See IntPair.
class TextInLayout final : public Component {
public:
    void ShowTxtInLayout(std::string_view txt);
    /// Shows the word with a dotted line in place of some letters. The range `intPair` is in reading order and includes
    /// both ends.
    void ShowTxtInLayout(std::string_view txt, IntPair intPair);
    void ResetLayout();

    void HideTxtAtIndexes(IntPair intPair, bool showDottedLine); // `intPair` is a range on the screen
    /// Makes the hidden letters transparent again. Call this after a theme has coloured the letters, because that makes
    /// all of them visible.
    void HideTxtAtHiddenIndexes();
    void ShowHiddenTxt();
    void ShowHiddenTxtWithColorTweek(Colour color);
    void ForceSetText(std::string_view text); // shows this text in place of all hidden letters

    const std::vector<Ref<RtlText>>& Letters() const { return _instantiatedTxtList; } // from the left

private:
    std::vector<RtlText*> HiddenLetters() const;
    void ShowDottedLine(int startIndex, int endIndex);

    Needed<RtlText> _textPrefab; // hidden; copied for each letter; its first child object is the dotted line
    std::vector<Ref<RtlText>> _instantiatedTxtList;
    IntPair _hiddenTxtIndexes;

    DESCRIBE(TextInLayout, Component, _textPrefab, ShowHiddenTxt, HideTxtAtHiddenIndexes, ResetLayout)
};

/// Scales a row or column down if its child objects need too much room. The letters of a long word, for example, then
/// get smaller. If _largest is more than 1, a row or column with room left is scaled up, at most by this factor. Put
/// this component on the same object as the row or column.
class ShrinkToFit final : public Component, public NeedsBeside<LayoutGroup> {
public:
    void Shrink(); // call it if you need the child objects' places before the frame ends

    float _largest = 1;

private:
    void OnLateFrame() override { Shrink(); }
    DESCRIBE(ShrinkToFit, Component)
};
