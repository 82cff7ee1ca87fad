#include "templates/letters_words/diacritics/taskheel_drop_container.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "templates/letters_words/diacritics/taskheel_alphabet_holder.h"
#include "templates/letters_words/diacritics/taskheel_template_behaviour.h"

namespace diacritics {

COMPONENT(TaskheelDropContainer);

TaskheelAlphabetHolder& TaskheelDropContainer::Letter() const { return *Owner().GetAbove<TaskheelAlphabetHolder>(); }

void TaskheelDropContainer::ShowMark(int mark, Colour colour)
{
    _taskheelImage->SetPicture(Letter().Template().PictureOf(mark));
    _taskheelImage->SetTint(colour);
    _taskheelImage->Owner().Show();
}

void TaskheelDropContainer::SetTaskheelData(int mark)
{
    _isDropped = true;
    Letter().TakeMarks(false);
    _indexOfDroppedTaskheelImage = mark;
    ShowMark(mark, _droppedIconColor);
    Tween::Punch(Owner());
}

bool TaskheelDropContainer::IsSuccess() const
{
    return _isDropped && _indexOfDroppedTaskheelImage == Letter().CorrectMark();
}

void TaskheelDropContainer::Correct()
{
    _image->SetTint(_rightColour);
    ShowMark(Letter().CorrectMark(), _rightColour);
    Tween::Punch(Owner());
}

void TaskheelDropContainer::Reset()
{
    if (_isDropped)
        Start(ResetTransition());
}

/// The letter takes no new mark before this has ended.
Routine TaskheelDropContainer::ResetTransition()
{
    const Colour before = _image->Tint();
    _image->SetTint(_wrongColour);
    _taskheelImage->SetTint(_wrongColour);
    Tween::Shake(Owner(), 12);
    co_await Seconds(0.75f);
    co_await Tween::FadeTo(_taskheelImage->Owner(), 0, 0.25f);
    _taskheelImage->Owner().Hide();
    _image->SetTint(before);
    _isDropped = false;
    Letter().TakeMarks(true);
}

}
