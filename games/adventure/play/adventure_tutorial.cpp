#include "games/adventure/play/adventure_tutorial.h"
#include "engine/scene/time.h"
#include "engine/sound/speech.h"
#include "games/adventure/base/global_value.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/game_manager.h"
#include "games/adventure/play/way_ahead.h"
#include "games/host/sound/audio_controller.h"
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

void AdventureTutorial::IsAtWell()
{
    if (AdventureTutorial* lesson = Lesson())
        lesson->_atWell = Time::Now();
}

bool AdventureTutorial::HoldsHeroBack()
{
    constexpr double AndLonger = 1;
    const AdventureTutorial* lesson = Lesson();
    if (!lesson || Time::Now() > lesson->_led + AndLonger)
        return false;
    const WayAhead ahead = WayAhead::Look();
    return (ahead._kind == WayAhead::Brink && ahead._distance < 0.5f) ||
           (ahead._kind == WayAhead::Danger && ahead._distance < 2.6f);
}

/// Also after a conversation, which hides the pad.
void AdventureTutorial::OnEnable()
{
    Show(Nothing);
    _moved = _gained = Time::Now();
    _led = -1;
}

void AdventureTutorial::IOnRespawn() { _fellAt = PlaceOf(Hero()); }

void AdventureTutorial::OnFrame()
{
    using enum GameManager::GameState;
    const GameManager::GameState state = GameManager::Instance->State;
    if (state != Playing)
        return Show(state == Menu && IsFirstLayout() ? Right : Nothing); // a thumb may be there early
    if (Time::Frame() == 0)
        return;
    WatchHero();
    if (Hero().isGrounded() || Hero().wallSliding) // a jump isn't judged before it ends
        Show(Chosen());
    Say();
}

AdventureTutorial::Step AdventureTutorial::Chosen()
{
    if (IsInArena() || (_shown == Nothing ? IsGettingOn() : HasFollowed()))
        return Nothing;
    const Step needed = Needed();
    if (needed != Right)
        return needed;
    if (Hero().input._x != 0) // he is on his way
        return _shown < Over ? _shown : Nothing;
    return IsFirstLayout() && CurrentTutorialCount <= Jump ? Step(CurrentTutorialCount) : Right;
}

void AdventureTutorial::WatchHero()
{
    constexpr float Step = 1.5f;
    const Point at = PlaceOf(Hero());
    if (Distance(at, _wasAt) > Step) {
        _wasAt = at;
        _moved = Time::Now();
    }
    const bool lands = !std::exchange(_wasGrounded, Hero().isGrounded()) && _wasGrounded;
    if (at._x > _farthest + Step) {
        _farthest = at._x;
        _gained = Time::Now();
        _jumpsInVain = 0;
    } else if (lands && _shown == Over)
        ++_jumpsInVain;
}

bool AdventureTutorial::IsGettingOn() const
{
    constexpr float Before = 5;
    constexpr double WhileLed = 5, Longest = 12; // seconds
    const float untilTheFall = _fellAt._x - PlaceOf(Hero())._x;
    if ((IsFirstLayout() && CurrentTutorialCount == Right) || (untilTheFall > 0 && untilTheFall < Before))
        return false;
    const double patience = Time::Now() < _led + WhileLed ? 0.7 : IsFirstLayout() ? 2 : 4;
    return Time::Now() < _moved + patience && Time::Now() < _gained + Longest;
}

/// Then he goes on without the hand.
bool AdventureTutorial::HasFollowed() const
{
    const float enough = _shown == Over ? 1 : _shown == Right && CurrentTutorialCount > Jump ? 7 : 2.5f;
    return std::abs(PlaceOf(Hero())._x - _shownAt._x) > enough;
}

AdventureTutorial::Step AdventureTutorial::Needed()
{
    constexpr int Tries = 3;
    constexpr double Moment = 0.1;
    if (Time::Now() < _atWell + Moment)
        return Down;
    if (_jumpsInVain >= Tries)
        return Left;
    const WayAhead ahead = WayAhead::Look();
    if (ahead._kind == WayAhead::Free)
        return Right;
    CurrentTutorialCount = std::max(CurrentTutorialCount, int(Over)); // now he needs them all
    return ahead._isClosed ? Nothing : Over;
}

void AdventureTutorial::Show(Step step)
{
    if (step != Nothing)
        _led = Time::Now();
    if (step == _shown)
        return;
    if (_shown == Left)
        _jumpsInVain = 0;
    _shown = step;
    _shownAt = PlaceOf(Hero());
    for (int i = 0; i < int(_hints.size()); ++i)
        _hints.at(size_t(i))->SetShown(i == step);
}

void AdventureTutorial::Say()
{
    constexpr double Again = 12; // seconds
    if (_shown == Nothing || DoesAnybodySpeak() || (_said.at(_shown) > 0 && Time::Now() < _said.at(_shown) + Again))
        return;
    _said.at(_shown) = Time::Now();
    AudioController::Current().PlayTutorialAudio(_shown);
}

/// Around the well: here the way leads down.
class AdventurePipeTutorial final : public Component, public HearsTrigger {
    void HearTriggerStay(const Contact& contact) override
    {
        if (IsHero(contact._object))
            AdventureTutorial::IsAtWell();
    }

    DESCRIBE(AdventurePipeTutorial, Component)
};
COMPONENT(AdventurePipeTutorial);

}
