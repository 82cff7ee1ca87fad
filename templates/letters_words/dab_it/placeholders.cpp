#include "templates/letters_words/dab_it/placeholders.h"
#include "engine/motion/animator.h"
#include "engine/text/text.h"
#include "templates/letters_words/dab_it/dabit_question_behavior.h"

namespace dab_it {

COMPONENT(DabitAnswers);
COMPONENT(DabitQuestions);
COMPONENT(OptionBehavior);

void DabitAnswers::OnCreate()
{
    for (int i = 0; i < 5; ++i)
        Copy(*_answerPrefab, &Owner()).Show();
    Copy(*_answerHintPrefab, &Owner()).Show();
}

void DabitQuestions::OnCreate()
{
    const size_t count = totalOptions >= 6 && totalOptions <= 10 ? size_t(totalOptions) : 5;
    const size_t share = FirstRowShare(count);
    _firstRow->Show();
    _secondRow->SetShown(share < count);
    for (size_t i = 0; i < count; ++i)
        Copy(*_questionObject, (i < share ? _firstRow : _secondRow).Get()).Show();
}

// ---- a word to tap ----

void OptionBehavior::OnStart() { _defaultColor = _text->Tint(); }

void OptionBehavior::Populate(const DabitOption& option)
{
    _option = option;
    _text->SetText(option._optionText());
}

void OptionBehavior::UpdateOption(const DabitOption& option)
{
    Populate(option);
    _text->SetTint(_defaultColor);
    _text->_takesTouches = true;
}

void OptionBehavior::UpdateOptionWithDelay(DabitOption option, float delay)
{
    After(delay, [this, option = std::move(option)] { UpdateOption(option); });
}

void OptionBehavior::AttemptStatus(bool isRight)
{
    _text->SetTint(isRight ? _successColor : _failureColor);
    _text->_takesTouches = false;
}

void OptionBehavior::Animate(float delay)
{
    Get<Animator>()->SetBool("animate", true);
    After(delay, [this] { Get<Animator>()->SetBool("animate", false); });
}

void OptionBehavior::OnClick()
{
    if (_clickAction)
        _clickAction(*this);
    else
        Log("No action attached on clikc event");
}

}
