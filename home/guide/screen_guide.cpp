#include "home/guide/screen_guide.h"
#include "content/hints/choices.h"
#include "engine/draw/graphic.h"
#include "engine/sound/speaker.h"
#include "engine/sound/speech.h"
#include "engine/ui/control.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/input.h"
#include "engine/ui/lists/scroll_view.h"
#include "engine/ui/pointer.h"
#include "shell/header/app_header_new.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>
#include <utility>

COMPONENT(ScreenGuide);

constexpr float Glance = 0.5f; // seconds between two looks at the screen

void ScreenGuide::OnCreate() { Owner().Add<Reminder>(); }

void ScreenGuide::OnStart()
{
    _step = CurrentStep();
    if (_greetsAlways)
        std::erase(*_told, Line());
    Every(Glance, [this] { LookAtScreen(); });
}

void ScreenGuide::OnFrame()
{
    bool isScrolled = Input::Wheel() != Point{};
    for (const ScrollView& list : All<ScrollView>())
        isScrolled |= list.IsDragged();
    if (isScrolled)
        _scrolled = Time::Now();
}

bool ScreenGuide::IsQuiet() const { return IsWaitingForChild() && !IsAnyPlaying(); }

void ScreenGuide::LookAtScreen()
{
    const int step = CurrentStep();
    const bool isOther = std::exchange(_step, step) != step;
    if (isOther) {
        Stop(_greeting);
        _scrolled = -INFINITY;
    }
    if (isOther || !IsWaitingForChild())
        Get<Speaker>()->Stop();
    if (!_greeting && IsQuiet())
        Greet();
}

/// Stays silent if the child heard the same greeting last. In that case, the child has just come back from an exercise
/// or a game.
void ScreenGuide::Greet()
{
    const Clip line = Line();
    if (!_told->empty() && _told->back() == line)
        return;
    const bool isKnown = std::erase(*_told, line);
    _told->push_back(line);
    _greeting = Start(SayToEnd(isKnown && Open()->_brief ? Open()->_brief : line));
}

/// Says the greeting. If a popup interrupts the greeting, says it again when the popup has closed.
Routine ScreenGuide::SayToEnd(Clip greeting)
{
    do {
        co_await Until([this] { return IsQuiet(); });
        PlayAnyway(*Get<Speaker>(), greeting);
        co_await Until([this] { return !Get<Speaker>()->IsPlaying(); });
        co_await Seconds(Glance);
    } while (!IsWaitingForChild());
}

static bool IsNow(const Object& sign)
{
    const Control* control = sign.Get<Control>();
    return sign.IsShown() && (!control || control->IsUsable());
}

const ScreenGuide::Way* ScreenGuide::Open() const
{
    const auto open = std::ranges::find_if(_ways, [](const Way& way) { return !way._while || IsNow(*way._while); });
    return open == _ways.end() ? nullptr : &*open;
}

int ScreenGuide::CurrentStep() const { return Open() ? int(Open() - _ways.data()) : -1; }
Clip ScreenGuide::Line() const { return Open()->_says ? Open()->_says : Get<Speaker>()->GetClip(); }

void ScreenGuide::SayTask() { PlayAnyway(*Get<Speaker>(), Line()); }

bool ScreenGuide::IsWaitingForChild() const { return IsShown() && Open() && !Hand::IsCovered(Owner()); }

/// The ring marks what the child should tap next.
static const Object* Ringed(const Object& screen)
{
    for (const Graphic* ring : screen.GetAllBelow<Graphic>())
        if (ring->Owner().Tag() == Name("Ring") && Hand::CanReach(*ring->Owner().Parent()))
            return ring->Owner().Parent();
    return nullptr;
}

HintSequence ScreenGuide::FindHints() const
{
    const Object* there = Open() ? Open()->_there.Get() : nullptr;
    if (there && !there->Get<HearsClick>())
        return PointAtChoices(*there);
    const Object* button = there ? there : Ringed(Owner());
    return button ? HintSequence().Add(Hint::FromComponent(*button)) : HintSequence();
}

/// Returns true for a minute after the child has scrolled, because the child may be reading or choosing. Returns false
/// if the child's last taps had no effect: then the child needs help.
bool ScreenGuide::IsLookingElsewhere() const
{
    constexpr double Longest = 60; // seconds
    return Time::Now() < _scrolled + Longest && !Get<Reminder>()->IsLost();
}

/// If there is nothing to do here, the hand points at the header's ways to other screens.
HintSequence ScreenGuide::GetHints()
{
    if (FindHints()._hints.empty()) {
        if (IsLookingElsewhere())
            return {};
        _outOfSight.Raise();
    }
    const HintSequence here = FindHints();
    const AppHeaderNew* header = UIManager::GetUI<AppHeaderNew>();
    if (!here._hints.empty() || !header)
        return here;
    return HintSequence().Add(Hint::PointingAt(header->WaysFromHere()));
}
