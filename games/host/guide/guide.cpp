#include "games/host/guide/guide.h"
#include "engine/draw/graphic.h"
#include "engine/scene/data.h"
#include "engine/scene/time.h"
#include "engine/sound/speech.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"
#include "engine/ui/lists/scroll_view.h"
#include "engine/ui/pointer.h"
#include "games/host/sound/audio_controller.h"
#include "games/host/store/game_constants.h"
#include "shell/popups/shrinking_popup.h"

COMPONENT(ShowsHow);
COMPONENT(ShowsAlone);
COMPONENT(ShowsAgain);
COMPONENT(Guide);

static bool DoesAnything()
{
    return AnyFingerActs() || Input::AnythingWentDown() || Input::RawStick() != Point{}; // RawStick: the arrow keys
}

/// True while a popup is open, and until it has shrunk away.
static bool IsPopupOpen() { return bool(FirstInScene<ShrinkingPopup>()); }

void ShowsAlone::OnCreate() { Owner().Add<CanvasGroup>(); }

void ShowsAlone::OnFrame()
{
    const auto guide = FirstInScene<Guide>();
    const bool isBeside = guide && guide->_hand;
    const bool standsStill = Time::Scale == 0 && !Owner().UsesRealTime();
    const bool givesWay = isBeside || standsStill || IsPopupOpen();
    Get<CanvasGroup>()->SetOpacity(givesWay ? 0 : 1);
}

bool HasStopped()
{
    const auto guide = FirstInScene<Guide>();
    return guide && guide->_hasStopped && !DoesAnything();
}

bool HasStoppedAt(int move)
{
    const auto guide = FirstInScene<Guide>();
    if (!guide)
        return false;
    std::optional<int>& at = guide->_stoppedAt;
    if (at && at != move) { // the child has made a move since then
        at.reset();
        guide->_hasStopped = false;
    } else if (HasStopped())
        at = move;
    return at.has_value();
}

void ExpectNothing()
{
    if (const auto guide = FirstInScene<Guide>())
        guide->_idle.Wait();
}

void ShowsAgain::OnFrame()
{
    if (_hand && HasStopped() != _isShown)
        _hand->SetShown(_isShown = !_isShown);
}

void Guide::OnStart()
{
    BeginAnew();
    _lastSeen = Time::UnscaledNow();
    Every(0.25f, [this] { LookForHelp(); });
}

/// Returns true if the hand that shows how to play is drawn in front of the button that leads on. Then the Guide leaves
/// the help to this hand. Otherwise the button's window may cover the hand, and the Guide points at the button.
static bool LiesBelow(const WayOn& way, const Ref<ShowsHow>& lesson)
{
    return lesson && way.Owner().TreeOrder() < lesson->Owner().TreeOrder();
}

/// Looks for a button that leads on, or a hand that shows how to play. If both are gone, the Guide waits two seconds
/// before it reacts, because a touch can hide them for a moment.
void Guide::LookForHelp()
{
    constexpr double Blink = 2; // seconds
    if (DoesAnybodySpeak())
        _idle.Wait();
    Ref<WayOn> way = WayOn::Open();
    Ref<ShowsHow> lesson = FirstInScene<ShowsHow>();
    if (way && LiesBelow(*way, lesson))
        way = {};
    else if (way)
        lesson = {};
    const bool showsAny = way || lesson || _hand;
    if (showsAny)
        _lastSeen = Time::UnscaledNow();
    else if (Time::UnscaledNow() - _lastSeen < Blink)
        return;
    const bool wasAny = _way || _lesson || _hand;
    const bool isOther = way.Get() != _way.Get() || bool(lesson) != bool(_lesson) || (_hand && !way);
    if (wasAny && isOther)
        BeginAnew(showsAny ? EverLater() : _idle); // during play, the waits stay as long as they have become
    _way = way;
    _lesson = lesson;
}

void Guide::BeginAnew(EverLater idle)
{
    _taps.Forget();
    _idle = idle;
    _idle.Wait();
    _hasStopped = false;
    if (_hand)
        _hand->Destroy();
}

/// The button that hears a tap here. One that is switched off lets the tap through.
static const Button* ButtonAt(const Object* place)
{
    for (; place; place = place->Parent())
        if (const Button* button = place->Get<Button>(); button && button->IsOn())
            return button;
    return nullptr;
}

/// Returns true if a tap at the finger's place doesn't help the child. If there is a button that leads on, only taps on
/// usable buttons help. Otherwise, ShowsHow::Kind says which taps are right. While no hand is shown, taps on buttons
/// always are.
bool Guide::IsInVain() const
{
    constexpr float Beside = 250;
    const Object* below = Input::UiBelow();
    const Button* button = ButtonAt(below);
    if (_way)
        return !button || !button->IsUsable();
    if (!_lesson && button)
        return false;
    const auto again = FirstInScene<ShowsAgain>();
    const ShowsHow::Kind shown = _lesson ? _lesson->_kind : again ? again->_kind : ShowsHow::TapsAnywhere;
    return shown == ShowsHow::Otherwise ||
           (shown == ShowsHow::TapsThings && !(below && below->GetAbove<HearsDown>())) ||
           (shown == ShowsHow::TapsThere && _lesson &&
            Distance(Input::Pointer()._position, Hand::Middle(_lesson->Owner())) > Beside);
}

void Guide::OnFrame()
{
    constexpr float Patience = 8;      // seconds
    constexpr double LongestTap = 0.5; // a longer press may be what a hand shows
    const double now = Time::UnscaledNow();
    const PointerState& finger = Input::Pointer();
    if (DoesAnything())
        _idle.Wait();
    if (Time::Scale == 0 || IsPopupOpen()) // or the hand would cover the popup
        return BeginAnew();
    if (now - _pressed > LongestTap)
        _taps.Excuse();
    _taps.Watch([this] { return IsInVain(); });
    if (finger._wentDown) {
        _pressed = now;
        const Object* below = Input::UiBelow();
        if (_way && below && static_cast<WayOn*>(below->GetAbove<WayOn>()) == _way.Get()) {
            _way->SwitchOn(false);
            BeginAnew();
        }
    }
    const bool drivesByKey = DoesAnything() && !AnyFingerActs();
    if (!_way && (drivesByKey || (finger._wentUp && !_taps.IsTouchInVain()))) { // the child plays
        _idle.Return(0, EverLater::Times - 1);
        _hasStopped = false;
    }
    if (_taps.IsTime() || _idle.IsTime(Patience))
        Help();
}

/// Finds the button that leads on, for a child who has stopped because it has forgotten the button or scrolled it out
/// of sight. On a map of levels, this is the last open level.
Ref<WayOn> Guide::FindForgottenWay() const
{
    Ref<WayOn> found;
    for (WayOn& way : All<WayOn>()) {
        const auto map = way.Owner().GetAbove<ScrollView>();
        if (map && !_lesson && way.IsShown() && way.Get<Button>()->IsUsable())
            map->CentreOn(way.Owner());
        if ((map || !found) && way.CanBeTapped() && !LiesBelow(way, _lesson))
            found = &way;
    }
    if (found)
        found->SwitchOn(true);
    return found;
}

void Guide::Help()
{
    if (!_way) {
        _way = FindForgottenWay();
        _hasStopped = !_way && (_hasStopped || !_lesson);
        if (_way)
            _lesson = {};
    }
    if (!DoesAnybodySpeak()) // a voice that speaks now may be telling the child already
        _way && _way->_says ? GameAudio().Say(_way->_says) : AudioController::Current().PlayTitle();
    if (!_way || _hand || !_way->CanBeTapped()) // the button may have gone a moment ago
        return;
    _hand = &Copy(*Packed("Games/Kit/Hands/OnButton"), &Owner());
    _hand->Child(0).SetWorldPosition(_way->Owner().WorldPosition());
}
