#include "activities/page/numbers/calculator.h"
#include "activities/page/common/effects/jolts.h"
#include "activities/page/common/shell/page_sounds.h"
#include "activities/page/common/shell/page_stars.h"
#include "content/hints/way_on.h"
#include "core/extensions/collections.h"
#include "engine/motion/tween.h"
#include "engine/scene/tried.h"
#include "engine/text/text.h"
#include <algorithm>

namespace numbers {

COMPONENT(CalculatorGadget);
COMPONENT(CalculatorSumTemplate);
COMPONENT(CalculatorSubTemplate);

void CalculatorGadget::OnStart() { Pulse(*_body, 1.02f, 0.5f, -1); }

bool CalculatorGadget::IsRight() const { return _answer->Written() == std::to_string(_correctAnswer); }

void CalculatorGadget::WriteResult(std::string_view digit)
{
    if (_isEntered)
        return;
    PageSounds::Effect(tapSfx);
    Pulse(*_body, 1, 0, 0);
    const std::string typed(_answer->Written() == "0" ? "" : _answer->Written());
    if (typed.size() < 2)
        _answer->SetText(typed + std::string(digit));
    Pulse(*_enterResultBtn, 1.15f, 0.25f, IsRight() ? -1 : 0);
    WayOn::SetOpen(*_enterResultBtn, IsRight());
}

void CalculatorGadget::ClearText()
{
    if (_isEntered)
        return;
    _answer->SetText("");
    Pulse(*_enterResultBtn, 1, 0, 0);
    WayOn::SetOpen(*_enterResultBtn, false);
}

void CalculatorGadget::EnterResult()
{
    if (_isEntered)
        return;
    _isEntered = true;
    Pulse(*_enterResultBtn, 1, 0, 0);
    Start(IsRight() ? LoadNextPage() : ShakeOff());
}

Routine CalculatorGadget::LoadNextPage()
{
    CountRightAnswer();
    PageSounds::Effect(_passSFX);
    Owner().GetAbove<CalculatorTemplate>()->ShowStars();
    co_await Seconds(_passSFX.Seconds() / 2);
    co_await Tried(SayResult(_correctAnswer));
    co_await Seconds(1.5f);
    Owner().GetAbove<CalculatorTemplate>()->LoadShapePage();
}

Routine CalculatorGadget::ShakeOff()
{
    Refuse();
    HelpAfterFailures([this] { Start(SayNumber(_correctAnswer)); });
    Object& digits = _answer->Owner();
    co_await Tween::MoveX(digits, digits.Position()._x + 15, 0.05f).ThereAndBack(4);
    _isEntered = false;
    ClearText();
}

// ---- the tasks ----

void CalculatorTemplate::OnStart()
{
    constexpr int TooLong = 100; // only two digits can be typed
    const Range firsts = FirstOperands();
    for (int first = firsts._from; first < firsts._below; ++first)
        if (const Range seconds = SecondOperands(first);
            seconds._from < seconds._below &&
            std::max(Result(first, seconds._from), Result(first, seconds._below - 1)) < TooLong)
            _answers.push_back(first);
    Shuffle(_answers);
    PagesData.resize(std::min(PagesData.size(), _answers.size()));
    PagedActivity::OnStart();
}

void CalculatorTemplate::FillPage(Object& page, size_t number)
{
    const int first = _answers[number];
    const Range seconds = SecondOperands(first);
    const int second = Random::Whole(seconds._from, seconds._below);
    auto& gadget = *page.Get<CalculatorGadget>();
    gadget.ShowTask(std::to_string(first), PagesData.at(number).operation, std::to_string(second));
    gadget._correctAnswer = Result(first, second);
}

HintSequence CalculatorTemplate::GetHints() { return HintSequence().Add(Hint::PointingAt({&*StartHint, &*EndHint})); }

void CalculatorTemplate::ShowStars()
{
    constexpr int PageOfStar[] = {1, 4, 8};
    for (int star = 0; star < int(std::size(PageOfStar)); ++star)
        if (PageOfStar[star] == pageNum)
            _stars->Light(star);
}

void CalculatorSumTemplate::OnStart()
{
    CalculatorTemplate::OnStart();
    PlayHintSoon();
}

CalculatorTemplate::Range CalculatorSumTemplate::SecondOperands(int first) const
{
    return {std::max(_min, _min - first), std::min(_max, _max - first + 1)};
}

void CalculatorSubTemplate::FillPage(Object& page, size_t number)
{
    CalculatorTemplate::FillPage(page, number);
    PlayHintSoon();
}

CalculatorTemplate::Range CalculatorSubTemplate::SecondOperands(int first) const
{
    return {_par2min, std::min(_par2max, first)};
}

}
