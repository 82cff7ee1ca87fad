#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/dragging/drag_drop_activity_view.h"
#include "content/inputs/letters_words_inputs.h"
#include "engine/scene/needed.h"

class DragHandler;
class LetterShapeOption;
class TextInLayout;

namespace shape_end_letter {

struct LetterContainView : ActivityCommonView {
    Needed<TextInLayout> _questionTxLayout;
    Colour _highlightColor{0, 1, 0, 1}; // colour of the letters that were missing
    std::vector<Colour> _optionColors;  // the first card gets the first colour, and so on
    DESCRIBE_RECORD(LetterContainView, _questionTxLayout, _highlightColor, _optionColors)
};

/// A letter is missing from a word. Arabic letters change their shape with their place in the word, so the child has to
/// find the shape that fits, and drags it into the gap.
class LetterShapesBehaviour final : public AbstractTemplateBehaviour<LetterShapesInput> {
public:
    void OnSoundButtonClick() { PlayWordAudio(Page()._questionText); }

private:
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    Routine PlayPage() override;

    const LetterShapeItem& Page() const { return ActivityInput()._inputs.at(PageIndex()); }
    bool HasPictures() const { return ActivityInput()._subType == LetterShapesType::WITH_IMAGE; }
    void PopulateInput();
    void PopulateOptions();
    void SetOptionsLayout(size_t count);
    void InstantiateOption();

    void OnOptionClick(IActivityOption& card);
    void OnDragEnd(DragHandler& card, Object& over);
    Routine NextDrop();
    void FillGapWithoutFeedback();
    Routine PlayWithFeedback();
    Routine HighlightTheCorrectAnswer();

    LetterContainView _view;

    std::vector<Ref<LetterShapeOption>> _letterShapeOptions; // the cards; the next page uses them again
    Ref<IActivityOption> _imageOption;
    Ref<LetterShapeOption> _dropped;

    DESCRIBE(LetterShapesBehaviour, AbstractTemplateBehaviour<LetterShapesInput>, _view, OnSoundButtonClick)
};

}
