#include "templates/questions/multiple_choice/answer_slot.h"
#include "engine/motion/tween.h"

namespace multiple_choice {

COMPONENT(AnswerSlot);

AnswerSlot* AnswerSlot::Of(Object& underFinger)
{
    return underFinger.Tag() == Name("DropTarget") ? underFinger.Get<AnswerSlot>() : nullptr;
}

void AnswerSlot::Fill(std::string_view key)
{
    _filled.Raise();
    Get<IActivityOption>()->PopulateFromKey(key);
    Tween::Punch(Owner());
}

void AnswerSlot::ShowRight()
{
    Get<IActivityOption>()->PlayCorrectState();
    _right.Raise();
}

}
