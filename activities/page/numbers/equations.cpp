#include "activities/page/numbers/equations.h"
#include "engine/motion/tween.h"
#include "engine/scene/tried.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include <stdexcept>

namespace numbers {

COMPONENT(EquationsPageTemplate);
COMPONENT(EquationsTemplate);

void EquationsPageTemplate::Init(int rightAnswerIndex)
{
    if (size_t(rightAnswerIndex) >= _keyPad.size())
        throw std::out_of_range("rightAnswerIndex: there is no such key in keyPad");
    _rightAnswerIndex = rightAnswerIndex;
    for (size_t key = 0; key < _keyPad.size(); ++key)
        _keyPad[key]->_click.Add(this, [this, key] { Choose(int(key)); });
}

void EquationsPageTemplate::Choose(int key)
{
    if (selected)
        return;
    if (key != _rightAnswerIndex) {
        HelpAfterFailures(&_keyPad.at(size_t(_rightAnswerIndex))->Owner());
        return Refuse();
    }
    selected = true;
    CountRightAnswer();
    _answer->SetNumber(key + 1);
    Tween::Punch(_answer->Owner(), 0.3f);
    Start(LoadNextPage(key + 1));
}

Routine EquationsPageTemplate::LoadNextPage(int result)
{
    co_await Tried(SayResult(result));
    co_await Seconds(1);
    Owner().GetAbove<PagedActivity>()->LoadShapePage();
}

void EquationsTemplate::OnStart()
{
    PagedActivity::OnStart();
    PlayHintSoon();
}

void EquationsTemplate::FillPage(Object& page, size_t number)
{
    const PageData& data = PagesData.at(number);
    auto& task = *page.Get<EquationsPageTemplate>();
    task.ShowTask(data.paramater1, data.operation, data.paramater2);
    task.Init(data.rightAnswerIndex);
}

}
