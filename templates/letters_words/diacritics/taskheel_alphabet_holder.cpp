#include "templates/letters_words/diacritics/taskheel_alphabet_holder.h"
#include "engine/draw/graphic.h"
#include "templates/letters_words/diacritics/taskheel_drop_container.h"
#include "templates/letters_words/diacritics/taskheel_template_behaviour.h"

namespace diacritics {

COMPONENT(TaskheelAlphabetHolder);

void TaskheelAlphabetHolder::Populate(TaskheelTemplateBehaviour& templateBehaviour, int correctMark,
                                      std::string_view key, int direction, const DragDropDelegate& listener)
{
    _templateBehaviour = &templateBehaviour;
    _correctTaskheelImageIndex = correctMark;
    _key = key;
    _correctAnswerDirection = direction;
    for (const auto& circle : {_topCircle, _bottomCircle}) {
        circle->Owner().Show();
        circle->Get<TDrop>()->Populate(0, listener);
    }
}

void TaskheelAlphabetHolder::SetPositionForDots(Point topAndBottom)
{
    _topCircle->Owner().SetPosition({0, topAndBottom._x});
    _bottomCircle->Owner().SetPosition({0, topAndBottom._y});
}

TaskheelDropContainer& TaskheelAlphabetHolder::RightCircle() const
{
    return _correctAnswerDirection == Top ? *_topCircle : *_bottomCircle;
}

void TaskheelAlphabetHolder::TakeMarks(bool take)
{
    for (const auto& circle : {_topCircle, _bottomCircle})
        circle->Get<Graphic>()->_takesTouches = take;
}

bool TaskheelAlphabetHolder::HasMark() const { return _topCircle->IsDropped() || _bottomCircle->IsDropped(); }
bool TaskheelAlphabetHolder::IsSuccess() const { return RightCircle().IsSuccess(); }
void TaskheelAlphabetHolder::Correct() { RightCircle().Correct(); }

void TaskheelAlphabetHolder::Reset()
{
    _topCircle->Reset();
    _bottomCircle->Reset();
}

}
