#include "games/adventure/play/adventure_tutorial.h"
#include "engine/scene/time.h"
#include "engine/sound/speech.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"
#include "games/adventure/base/global_value.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/game_manager.h"
#include "games/host/sound/audio_controller.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace adventure {

COMPONENT(AdventureTutorial);

static AdventureTutorial* Lesson()
{
    return dynamic_cast<AdventureTutorial*>(MiniGameTutorialManager::_instance.Get());
}
static bool IsFirstLayout() { return GlobalValue::Run->levelPlaying == 1; }

/// There it is no longer the way that matters.
static bool IsInArena()
{
    constexpr float Half = 8;
    const Object* goal = LevelMapType::Instance->levelType == LEVELTYPE::BossFight ? FindTagged("Finish") : nullptr;
    return goal && std::abs(goal->WorldPosition()._x - PlaceOf(Hero())._x) < Half;
}

void AdventureTutorial::Did(Step step)
{
    if (AdventureTutorial* lesson = Lesson(); lesson && lesson->CurrentTutorialCount == step)
        lesson->IncreaseCount();
}

void AdventureTutorial::NoteWell()
{
    if (AdventureTutorial* lesson = Lesson())
        lesson->_atWell = Time::Now();
}

float AdventureTutorial::RoomToRun()
{
    constexpr double AndLonger = 1; // second
    AdventureTutorial* lesson = Lesson();
    if (!lesson || Time::Now() > lesson->_led + AndLonger)
        return INFINITY;
    const WayAhead& ahead = lesson->_isInAir ? lesson->_ahead : lesson->Ahead();
    if (ahead._kind <= WayAhead::Hurry)
        return INFINITY;
    return std::max((lesson->_isInAir ? ahead._landsBy : ahead._jumpsFrom) - PlaceOf(Hero())._x, 0.0f);
}

/// Also after a conversation, which hides the pad.
void AdventureTutorial::OnEnable()
{
    Show(Nothing);
    _moved = _gained = Time::Now();
    _led = -1;
}

void AdventureTutorial::OnFrame()
{
    using enum GameManager::GameState;
    const GameManager::GameState state = GameManager::Instance->State;
    if (state != Playing)
        return Show(state == Menu && IsFirstLayout() ? Right : Nothing); // a thumb may be there early
    if (Time::Frame() == 0)
        return;
    WatchHero();
    const bool leaps = _isInAir && Hero().isGrounded(); // or a mushroom throws him
    if (!_isInAir || (leaps && _shown == Nothing))      // a jump isn't judged before it ends
        Show(Chosen());
    else if (_shown != Nothing)
        _led = Time::Now();
    if (leaps) {
        _ahead = WayAhead::Look();
        _leapt = Time::Now();
    }
    StopWhoRunsTooLate();
    Say();
}

/// Who jumps first and runs later comes down where he was, not in the water.
void AdventureTutorial::StopWhoRunsTooLate()
{
    constexpr double InTime = 0.15; // seconds
    if (_leapt < 0 || Time::Now() < _leapt + InTime)
        return;
    _leapt = -1;
    if (_ahead._kind == WayAhead::Brink && Hero().input._x <= 0)
        _ahead._landsBy = PlaceOf(Hero())._x;
}

void AdventureTutorial::IOnRespawn()
{
    _fellAt = PlaceOf(Hero())._x;
    _jumpsInVain = 0;
}

// ---- does he need a hand? ----

void AdventureTutorial::WatchHero()
{
    constexpr float Bit = 1.5f;
    const Point at = PlaceOf(Hero());
    const bool touches = Hero().isGrounded() || Hero().wallSliding; // a mushroom throws him, but leads nowhere
    if (touches && Distance(at, _movedTo) > Bit) {
        _movedTo = at;
        _moved = Time::Now();
    }
    const bool isInAir = Hero().isGrounded() ? Hero().velocity._y > 0 : !Hero().wallSliding;
    const bool lands = std::exchange(_isInAir, isInAir) && !isInAir && Hero().isGrounded();
    if (at._x > _farthest + Bit) {
        _farthest = at._x;
        _gained = Time::Now();
        _jumpsInVain = 0;
    } else if (lands && (_shown == Over || _shown == Climb))
        ++_jumpsInVain;
}

bool AdventureTutorial::Stands() const
{
    constexpr double WhileLed = 5; // seconds
    const double patience = Time::Now() < _led + WhileLed ? 0.7 : IsFirstLayout() ? 2 : 6;
    return (IsFirstLayout() && CurrentTutorialCount == Right) || Time::Now() >= _moved + patience;
}

/// He has fallen here, or doesn't get any farther: he is shown how to jump, though he runs. But not away from there.
bool AdventureTutorial::IsAtLoss() const
{
    constexpr float Before = 5;
    constexpr double Longest = 20; // seconds
    const float untilTheFall = _fellAt - PlaceOf(Hero())._x;
    return Hero().input._x >= 0 && ((untilTheFall > 0 && untilTheFall < Before) || Time::Now() >= _gained + Longest);
}

/// Then he goes on without it. But nobody stops on ground that falls.
bool AdventureTutorial::HasFollowed()
{
    constexpr double Longest = 5; // seconds: there may be no room to the left
    const float enough = _shown != Right ? 1 : CurrentTutorialCount > Jump ? 7 : 2.5f;
    if (_shown == Right && Ahead()._kind == WayAhead::Hurry)
        return false;
    return std::abs(PlaceOf(Hero())._x - _cameAt) > enough || (_shown == Left && Time::Now() > _came + Longest);
}

// ---- which one? ----

const WayAhead& AdventureTutorial::Ahead()
{
    constexpr double Blink = 0.1; // seconds
    if (Time::Now() > _looked + Blink) {
        _looked = Time::Now();
        _ahead = WayAhead::Look();
    }
    return _ahead;
}

AdventureTutorial::Step AdventureTutorial::Needed()
{
    constexpr int Tries = 3;
    constexpr double Moment = 0.1;
    if (Time::Now() < _atWell + Moment)
        return Down;
    if (_jumpsInVain >= Tries)
        return Left;
    const WayAhead::Kind kind = Ahead()._kind;
    if (kind <= WayAhead::Hurry)
        return Right;
    CurrentTutorialCount = std::max(CurrentTutorialCount, int(Over)); // now he needs them all
    if (Ahead()._isClosed)
        return Nothing;
    return kind == WayAhead::HighWall || (kind == WayAhead::Wall && _shown == Climb) ? Climb : Over;
}

AdventureTutorial::Step AdventureTutorial::Chosen()
{
    if (IsInArena() || (_shown == Nothing ? !Stands() && !IsAtLoss() : HasFollowed()))
        return Nothing;
    const Step needed = Needed();
    if (needed != Right)
        return needed;
    if (Hero().input._x != 0 || !Stands()) // he is on his way
        return _shown < Over ? _shown : Nothing;
    return IsFirstLayout() && CurrentTutorialCount <= Jump ? Step(CurrentTutorialCount) : Right;
}

void AdventureTutorial::Show(Step step)
{
    if (step != Nothing || _shown != Nothing)
        _led = Time::Now();
    if (step == _shown)
        return;
    if (_shown == Left)
        _jumpsInVain = 0;
    _shown = step;
    _came = Time::Now();
    _cameAt = PlaceOf(Hero())._x;
    for (int i = 0; i < int(_hints.size()); ++i)
        _hints.at(size_t(i))->SetShown(i == step);
}

/// Who does nothing hears it ever later, and then no more; the hand stays.
void AdventureTutorial::Say()
{
    constexpr double Again = 12; // seconds
    constexpr int Times = 3;
    if (AnyFingerActs() || Input::AnythingWentDown())
        _unheard = 0;
    if (_shown == Nothing || _unheard == Times || DoesAnybodySpeak())
        return;
    const double last = _unheard > 0 ? *std::ranges::max_element(_said) : _said.at(_shown);
    if (last > 0 && Time::Now() < last + Again * std::max(_unheard, 1))
        return;
    ++_unheard;
    _said.at(_shown) = Time::Now();
    AudioController::Current().PlayTutorialAudio(_shown);
}

/// Around a well that leads on.
class AdventurePipeTutorial final : public Component, public HearsTrigger {
    void HearTriggerStay(const Contact& contact) override
    {
        if (IsHero(contact._object))
            AdventureTutorial::NoteWell();
    }

    DESCRIBE(AdventurePipeTutorial, Component)
};
COMPONENT(AdventurePipeTutorial);

}
