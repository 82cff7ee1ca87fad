#include "activities/page/common/shell/page_activity.h"
#include "activities/page/common/shell/quit_button.h"
#include "content/engines/common_game_handler.h"
#include "content/hints/choices.h"
#include "content/hints/hint_manager.h"
#include "core/extensions/delays.h"
#include "engine/draw/graphic.h"
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "engine/sound/speaker.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "engine/ui/pointer_events.h"
#include "shell/popups/qirel_utility.h"
#include <algorithm>
#include <utility>

namespace {
constexpr float WinScreenSeconds = 2.5f;
constexpr int Stars = 3;
constexpr float SmallestCanvas = 200;

/// Whether anybody plays here. Data that end an activity by themselves give no child its stars.
class Witness final : public Component {
public:
    bool HasSeenChild() const { return _hasSeenChild || IsSeeingChild(); }
    /// Only what is short and follows a touch does so. The rest is a story.
    bool HearsAnswer() const
    {
        for (const Speaker& speaker : All<Speaker>())
            if (speaker.IsPlaying() && !speaker.Loops() && speaker.GetClip().Seconds() > Answer)
                return false;
        return Time::Now() < _answeredUntil;
    }
    void ChildHasAsked() { _answeredUntil = 0; }
    /// Since it was asked before: anything but the task.
    bool HasHeardSomething() { return std::exchange(_hasHeardSomething, false); }

    Ref<Speaker> _task;

    Event<> Touched; // with what has gone down still as it was

private:
    static constexpr float Answer = 3; // seconds

    static bool IsSeeingChild() { return Input::AnythingWentDown() || Input::Pointer()._isDown; }
    bool IsHearingSomething() const
    {
        for (const Speaker& speaker : All<Speaker>())
            if (speaker.IsPlaying() && !speaker.Loops() && &speaker != _task.Get())
                return true;
        return false;
    }
    void OnFrame() override
    {
        _hasHeardSomething = _hasHeardSomething || IsHearingSomething();
        if (!IsSeeingChild())
            return;
        if (Input::AnythingWentDown())
            Touched.Raise();
        _hasSeenChild = true;
        _answeredUntil = Time::Now() + Answer;
    }

    bool _hasSeenChild = false, _hasHeardSomething = false;
    double _answeredUntil = 0;

    DESCRIBE(Witness, Component)
};
COMPONENT(Witness);
}

void PageActivity::FindMistakes(std::vector<std::string>& mistakes) const
{
    MustBeOn::FindMistakes(mistakes);
    const Canvas* canvas = Owner().GetAbove<Canvas>();
    if (!canvas || !canvas->IsOn() || std::min(canvas->_reference._x, canvas->_reference._y) < SmallestCanvas)
        mistakes.push_back("it lies on no canvas that a child could see");
    if (WinScreen.Get() == &Owner())
        mistakes.push_back("WinScreen is its own object");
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
        Get<Witness>()->ChildHasAsked();
        SayTask();
    });
    Owner().Add<Reminder>();
    Owner().Add<Witness>().Touched.Add(this, [this] {
        if (HasWayOn()) // it may close at once, before anybody looks again
            _secondsStuck = 0;
        else if (_secondsStuck == 0 && Get<Reminder>()->IsChildsTurn()) // who is busy is seldom quiet for long
            _secondsStuck = 1;
    });
    Get<Witness>()->_task = _voice;
    Every(1, [this] { LookForWayOn(); });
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
    _voice->PlayClip(line);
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

/// Does a touch do anything? A button that nobody listens to does nothing.
static bool HearsTouch(const Component& component)
{
    if (!component.IsOn())
        return false;
    if (const auto* button = dynamic_cast<const Button*>(&component))
        return button->_click.HasListener();
    if (const auto* events = dynamic_cast<const PointerEvents*>(&component))
        return events->_down.HasListener() || events->_up.HasListener() || events->_click.HasListener() ||
               events->_dragBegin.HasListener() || events->_drag.HasListener() || events->_dragEnd.HasListener();
    return dynamic_cast<const HearsClick*>(&component) || dynamic_cast<const HearsDown*>(&component) ||
           dynamic_cast<const HearsDrag*>(&component);
}

/// The thing itself, or anything above it.
static bool HearsTouch(const Object& thing)
{
    for (int i = 0; const Component* component = thing.GetOf(Described::TypeOf<Component>(), i); ++i)
        if (HearsTouch(*component))
            return true;
    return thing.Parent() && HearsTouch(*thing.Parent());
}

/// No: none of the things to move would count now, nor is there anything else to touch but what tells the task or
/// prints.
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

/// A slip in the data, such as the number of another target, keeps no child in a scene that it can't finish. While
/// somebody speaks it may be only a pause; but once it has been quiet, what answers the child is none. Where there is
/// nothing to move, nothing answers: that is a story, which may have many pauses.
void PageActivity::LookForWayOn()
{
    constexpr int Patience = 20; // longer than any praise or change of pages
    const bool isAnswer = _secondsStuck > 0 && Get<Witness>()->HearsAnswer();
    const bool isStory = Get<Witness>()->HasHeardSomething() && !Owner().GetBelow<KnowsItsStep>();
    if (!IsWaitingForChild() || isStory || HasWayOn())
        _secondsStuck = 0;
    else if ((isAnswer || Get<Reminder>()->IsChildsTurn()) && ++_secondsStuck == Patience) {
        LogError("{}: nothing that is left there counts, and it hasn't ended", PathOf(&Owner()));
        GiveUp();
    }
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
    if (gameplayProgress == GameplayProgress::Running && !Get<Witness>()->HasSeenChild()) {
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
    QirelUtility::ShowOneButtonPopup("KEY_DATA_ISSUE", "KEY_OK", [] {
        if (CommonGameHandler* host = CommonGameHandler::instance())
            host->onQuit();
    });
}
