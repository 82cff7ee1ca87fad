#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/activity/nudge.h"
#include "content/inputs/letters_words_inputs.h"
#include "engine/scene/needed.h"
#include "templates/letters_words/dash/splitable_input_field.h"

class DragHandler;

namespace dash {

/// Shows a word with a gap, and several parts of words. The child drags parts onto the word until the right part fills
/// the gap.
class DashTemplate final : public AbstractTemplateBehaviour<DashInput> {
public:
    void OnSoundButtonClick() { PlayWordAudio(Page()._questionText); }
    void OnToggleViewButton(); // for authors: switches between making a page and playing it
    void OnSaveButton();
    const DashInput& SavedInput() const { return _inputToReflect; }

private:
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    Routine PlayPage() override;

    const DashInputItem& Page() const { return ActivityInput()._inputs.at(PageIndex()); }
    void PrepareAnswers(const std::vector<std::string>& letters);
    void LayParts(size_t count);
    void OnDropOption(DragHandler& part, Object& over);

    Needed<Object> _imageContainer, _partsContainer;
    Ref<Object> _dragZone;
    Point _partGap;
    Needed<SplitableInputField> _questionCharListHandler;
    std::vector<Needed<SplitableInputField>> _answerCharListHandlers;
    bool _isDashShort = false; // true in exercises on short vowels: the parts are shown with their vowel marks
    Ref<IActivityOption> _picture;
    int _rightField = 0;
    bool _isSolved = false;
    Nudge _nudge;
    DashInput _inputToReflect; // what an author has saved

    DESCRIBE(DashTemplate, AbstractTemplateBehaviour<DashInput>, _imageContainer, _partsContainer, _dragZone, _partGap,
             _questionCharListHandler, _answerCharListHandlers, _isDashShort, OnSoundButtonClick, OnToggleViewButton,
             OnSaveButton)
};

}
