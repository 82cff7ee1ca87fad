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

namespace adventure {

COMPONENT(AdventureTutorial);

static AdventureTutorial* Lesson()
{
    return dynamic_cast<AdventureTutorial*>(MiniGameTutorialManager::_instance.Get());
}
static bool IsFirstLayout() { return GlobalValue::Run->levelPlaying == 1; }

/// Returns null until the gate of the boss's arena has closed behind the hero, and then returns the boss. From then on,
/// the tutorial shows how to fight, not how to get to the flag.
static const Object* Rival()
{
    const Object* arena = LevelMapType::Instance->Find("Things/Arena");
    return arena && arena->Find("Gate")->IsShown() ? arena->Find("Boss") : nullptr;
}

/// Returns the next step in the fight: to turn to the boss, or to throw a chestnut. Chestnuts from below don't reach a
/// boss on a rock, so the hero first has to climb up. RoomToRun() then stops him before he touches the boss.
static WayAhead AheadInArena(const Object& rival)
{
    constexpr float High = 1, Apart = 1.3f, Beside = 2;
    const Point at = rival.WorldPosition().Flat(), away = at - PlaceOf(Hero());
    const float floor = FindTagged("Finish")->WorldPosition()._y;
    const bool isOnRock = at._y > floor + High && Physics::At(at - Point{0, High / 2}, {Layer("Ground")});
    if (isOnRock && away._y > High)
        return WayAhead::Look();
    if (std::abs(away._x) > Beside && (away._x > 0) != Hero().isFacingRight())
        return {away._x > 0 ? Step::Right : Step::Left};
    return {Step::Throw, {isOnRock ? at._x - Apart : INFINITY, at._y}};
}

void AdventureTutorial::Did(Step step)
{
    if (AdventureTutorial* lesson = Lesson(); lesson && lesson->CurrentTutorialCount == int(step))
        lesson->IncreaseCount();
}

void AdventureTutorial::NoteWell()
{
    if (AdventureTutorial* lesson = Lesson())
        lesson->_atWell = Time::Now();
}

/// Returns how far the hero may run before he has to jump. While a jump begins, nothing holds him back. Later in the
/// jump it is too late to get across, so he is held back, and lands where he jumped.
float AdventureTutorial::RoomToRun()
{
    constexpr double AndLonger = 1; // he is held back until 1 second after the hands disappear: children react late
    constexpr float Leaps = 11;
    const AdventureTutorial* lesson = Lesson();
    if (!lesson || Time::Now() > lesson->_led + OnHisOwn + AndLonger ||
        (Hero().velocity._y > Leaps && lesson->_ahead._at == lesson->_leftFrom))
        return INFINITY;
    return std::max(lesson->_ahead._at._x - PlaceOf(Hero())._x, 0.0f);
}

/// Also called after each conversation: a conversation hides the buttons on the screen, and this tutorial with them.
void AdventureTutorial::OnEnable()
{
    Show(Nothing);
    _came = Time::Now();
    _led = -OnHisOwn;
}

void AdventureTutorial::OnFrame()
{
    using enum GameManager::GameState;
    const GameManager::GameState state = GameManager::Instance->State;
    if (state != Playing)
        return Show(state == Menu && IsFirstLayout() ? Right : Nothing); // a child may press before play begins
    if (Time::Frame() == 0)
        return;
    const Object* rival = Rival();
    _ahead = rival ? AheadInArena(*rival) : WayAhead::Look();
    if (Hero().isGrounded())
        _leftFrom = _ahead._at;
    if (Hero().isGrounded() || Hero().wallSliding) // a jump isn't judged before it ends
        Show(Needed());
    Say();
}

void AdventureTutorial::IGameOver()
{
    if (Rival())
        GlobalValue::Run->lostInArena = GlobalValue::Run->levelPlaying;
}

void AdventureTutorial::IOnRespawn()
{
    IGameOver(); // a lost life in the arena counts like a lost game
    _fellAt = PlaceOf(Hero())._x;
    _came = Time::Now();
}

/// Returns true while the tutorial's hands help the hero. They appear when he makes no progress, or at a place where he
/// has fallen. They disappear when he has needed no help for a while.
bool AdventureTutorial::IsLed(bool needsMore)
{
    constexpr float Bit = 3, FallsWithin = 5;
    const double patience = IsFirstLayout() ? 2 : 6; // seconds
    const Point at = PlaceOf(Hero());
    if (Hero().input._x != 0 && Distance(at, _cameTo) > Bit) { // being carried by a raft doesn't count
        _cameTo = at;
        _came = Time::Now();
    }
    const float untilTheFall = _fellAt - at._x;
    const bool fellHere = Hero().input._x >= 0 && untilTheFall > 0 && untilTheFall < FallsWithin;
    const auto isLed = [this] { return Time::Now() < _led + OnHisOwn; };
    if (Time::Now() >= _came + patience || (needsMore && (fellHere || isLed())))
        _led = Time::Now();
    return isLed();
}

Step AdventureTutorial::Needed()
{
    constexpr double Moment = 0.1;
    const Step ahead = Time::Now() < _atWell + Moment ? Down : _ahead._hand;
    if (Rival()) {
        if (GlobalValue::Run->lostInArena != GlobalValue::Run->levelPlaying)
            return Nothing;
        _led = Time::Now();
        return _ahead._hand;
    }
    if (!IsLed(ahead != Right || IsOnFallingGround()))
        return IsFirstLayout() && CurrentTutorialCount == int(Right) ? Right : Nothing;
    if (ahead != Right)
        CurrentTutorialCount = std::max(CurrentTutorialCount, int(Over)); // now he needs all buttons
    else if (Hero().input._x != 0 && _shown < Over)
        return _shown; // he is on his way
    return ahead == Right && IsFirstLayout() && CurrentTutorialCount <= int(Jump) ? Step(CurrentTutorialCount) : ahead;
}

void AdventureTutorial::Show(Step step)
{
    if (step == _shown)
        return;
    _shown = step;
    for (int i = 0; i < int(_hints.size()); ++i)
        _hints.at(size_t(i))->SetShown(i == int(step));
}

void AdventureTutorial::Say()
{
    constexpr float Again = 6; // seconds; _idle doubles them, so the voice repeats itself after 12 seconds or later
    if (AnyFingerActs() || Input::AnythingWentDown())
        _idle.Return(1, 1);
    if (_shown == Nothing || DoesAnybodySpeak())
        return;
    bool& isKnown = _isKnown.at(size_t(_shown));
    if (!_idle.IsTime(isKnown ? Again : 0))
        return;
    isKnown = true;
    AudioController::Current().PlayTutorialAudio(int(_shown));
}

/// The area around a well through which the hero gets closer to the flag. While he is here, the tutorial can show him
/// how to go down.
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
