#include "activities/page/common/shell/page_activity.h"
#include "activities/page/common/shell/quit_button.h"
#include "activities/page/common/shell/stuck_watch.h"
#include "content/engines/common_game_handler.h"
#include "content/hints/choices.h"
#include "content/hints/hint_manager.h"
#include "content/play/trouble.h"
#include "core/extensions/delays.h"
#include "engine/draw/graphic.h"
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "engine/sound/speaker.h"
#include "engine/sound/speech.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/devices/hand.h"
#include <algorithm>
#include <utility>

namespace {
constexpr float WinScreenSeconds = 2.5f;
constexpr int Stars = 3;
constexpr float SmallestCanvas = 200;

}

void PageActivity::FindMistakes(std::vector<std::string>& mistakes) const
{
    MustBeOn::FindMistakes(mistakes);
    const Canvas* canvas = Owner().GetAbove<Canvas>();
    if (!canvas || !canvas->IsOn() || std::min(canvas->_reference._x, canvas->_reference._y) < SmallestCanvas)
        mistakes.push_back("it must be below a Canvas that is switched on and large enough to see");
    if (WinScreen.Get() == &Owner())
        mistakes.push_back("WinScreen must be another object, not the component's own");
}

void PageActivity::OnCreate()
{
    Instance = this;
    const CommonGameHandler* host = CommonGameHandler::instance();
    if (_locksBack && host && host->_backButton && !host->_backButton->Get<QuitButton>())
        host->_backButton->Owner().Add<QuitButton>();

    _speaker = Copy(*Packed("Activities/Kit/TaskButton"), &Owner()).Get<Button>();
    if (WinScreen)
        _speaker->Owner().SetIndex(WinScreen->Index());
    _voice = _speaker->Find<Speaker>("Voice");
    _speaker->_click.Add(this, [this] {
        Get<StuckWatch>()->NoteTaskRepeated();
        SayTask();
    });
    Owner().Add<Reminder>();
    auto& watch = Owner().Add<StuckWatch>();
    watch.Begin([this] { return HasWayOn(); }, _voice);
    watch._isStuck.Add(this, [this] {
        LogError("{}: nothing that is left there counts, and it hasn't ended", PathOf(&Owner()));
        GiveUp();
    });
}

// ---- what to do ----

void PageActivity::SayTask()
{
    Stop(_telling);
    _telling = Start(TellTask());
}

Routine PageActivity::TellTask() { return Tell(_task); }

Routine PageActivity::Tell(Clip line)
{
    PlayAnyway(*_voice, line);
    co_await Until([this] { return !_voice->IsPlaying(); });
}

bool PageActivity::IsWaitingForChild() const { return !_hasWon && Hand::CanReach(_speaker->Owner()); }

HintSequence PageActivity::GetHints()
{
    for (const KnowsItsStep* thing : Owner().GetAllBelow<KnowsItsStep>())
        if (Hint step = thing->Step(); !step._points.empty())
            return HintSequence().Add(std::move(step));
    return PointAtChoices(Owner());
}

/// Returns true if the child can still do something to go on: take a correct step, such as a drag to the right target,
/// or touch something else that reacts. The buttons that repeat the task or print don't count.
bool PageActivity::HasWayOn() const
{
    for (const KnowsItsStep* thing : Owner().GetAllBelow<KnowsItsStep>())
        if (dynamic_cast<const Component&>(*thing).IsOn() && !thing->Step()._points.empty())
            return true;
    return std::ranges::any_of(Owner().GetAllBelow<Graphic>(), [this](const Graphic* graphic) {
        const Object& thing = graphic->Owner();
        return graphic->_takesTouches && HearsTouch(thing) && !thing.GetAbove<KnowsItsStep>() &&
               thing.GetAbove<Button>() != _speaker.Get() && thing.NameText() != "PrintButton" && Hand::CanReach(thing);
    });
}

void PageActivity::PlayHint()
{
    if (HintManager* hints = HintManager::instance())
        hints->Play();
}

void PageActivity::PlayHintSoon() { PerformActionWithDelay(*this, 1, PlayHint); }

// ---- the end ----

void PageActivity::Solved()
{
    if (gameplayProgress == GameplayProgress::Running && !Get<StuckWatch>()->HasSeenChild()) {
        LogError("{}: it is won before a child has touched anything", PathOf(&Owner()));
        GiveUp();
    }
    CommonGameHandler* host = CommonGameHandler::instance();
    if (host && gameplayProgress != GameplayProgress::Quit)
        host->KeepStars(Stars);
}

bool PageActivity::Win()
{
    if (std::exchange(_hasWon, true))
        return false;
    Solved();
    if (gameplayProgress == GameplayProgress::Quit)
        return false;
    if (WinScreen)
        WinScreen->Show();
    QuitButton::IsPauseEnabled.Raise(false);
    return true;
}

void PageActivity::ShowWinScreen()
{
    if (Win())
        After(WinScreenSeconds, [this] { ExitGame(); });
}

void PageActivity::ExitGame()
{
    Solved();
    if (gameplayProgress != GameplayProgress::Running)
        return;
    gameplayProgress = GameplayProgress::Complete;
    if (CommonGameHandler* host = CommonGameHandler::instance())
        host->GameFinished(Stars);
}

void PageActivity::GiveUp()
{
    gameplayProgress = GameplayProgress::Quit;
    ContentPlayer::GiveUp([] {
        if (CommonGameHandler* host = CommonGameHandler::instance())
            host->onQuit();
    });
}
