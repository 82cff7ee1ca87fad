#include "templates/tracing/drawing/from_to.h"
#include "core/audio/audio_manager.h"
#include "engine/draw/graphic.h"
#include "engine/motion/animator.h"
#include "engine/motion/follow.h"
#include "engine/scene/screen.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer_events.h"
#include "templates/tracing/toolkit/tracing_letters_tutorial.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace tracing {

COMPONENT(CatDragManager);
COMPONENT(FromTo_Template);

// ---- the character ----

static float ReachOf(const Object& object) { return std::abs(2 * object.LocalRect()._x); }

bool CatDragManager::Intersects(const Object& a, const Object& b)
{
    return Distance(Flat(a.WorldPosition()), Flat(b.WorldPosition())) < ReachOf(a);
}

void CatDragManager::Animate(Name trigger) const { Get<Animator>()->SetTrigger(trigger); }

bool CatDragManager::CanBeLed() const
{
    const PointerEvents* touch = Owner().GetBelow<PointerEvents>();
    return Map && Get<Animator>() && touch && touch->IsOn();
}

bool CatDragManager::IsWay() const
{
    return !points.empty() &&
           std::ranges::none_of(points, [this](const Ref<Object>& point) { return !point || point.Get() == &Owner(); });
}

void CatDragManager::StartDrag()
{
    // When the finger has just come down, clickStarted may be set only later in the same frame.
    const bool beginsNow = Input::Pointer()._wentDown && !Map->letterDone;
    if (isLocked || !(Map->clickStarted || beginsNow))
        return;
    vel = {};
    isDragging = true;
    Animate("walk");
}

void CatDragManager::ResetDragParameters()
{
    DoneDragging();
    Animate("stand");
}

/// The character lags behind a quick finger. So it is the finger that passes the waypoints; only at the last one the
/// character must be there, too.
void CatDragManager::Pass(Point finger)
{
    if (size_t(count) >= points.size())
        return;
    const Object& next = *points.at(size_t(count));
    const bool isLast = size_t(count) + 1 == points.size();
    if (Distance(finger, Flat(next.WorldPosition())) >= ReachOf(next) || (isLast && !Intersects(Owner(), next)))
        return;
    ++count;
    if (isLast)
        Map->pathpassed();
}

void CatDragManager::OnFrame()
{
    if (!isDragging || isLocked)
        return;
    const Point finger = Input::Pointer()._position;
    Pass(finger);
    Owner().SetWorldPosition(Glide(Owner().WorldPosition(), Deep(finger), vel, 0.1f, Time::Frame()));
}

void CatDragManager::ReturnToPos()
{
    ShowEffects(Input::Pointer()._position);
    isLocked = true;
    Tween::MoveAnchored(Owner(), startPos, 0.2f).Then([this] { ResetDragParameters(); });
}

void CatDragManager::PutBack()
{
    Owner().SetAnchored(startPos);
    ResetDragParameters();
}

void CatDragManager::ShowEffects(Point screen)
{
    constexpr float Life = 0.5f, Thrown = 60, Gravity = 1500;
    for (int n = 0; n < 10; ++n) {
        Object& drop = Copy(*_splashMini, Owner().Parent());
        const Point away = Random::InDisc(10);
        drop.SetScale(drop.Scale() * 0.9f);
        drop.SetAngle(DegreesOf(-away) + float(Random::Whole(70, 110)));
        drop.SetWorldPosition(Deep(screen + away));
        Graphic& look = *drop.Get<Graphic>();
        look.SetTint({0, 1, 0, 1});
        Tween::Value(look, 0, Life, Life, [&drop, screen, away](float t) {
            drop.SetWorldPosition(Deep(screen + away * (1 + Thrown * t) - Point{0, Gravity * t * t / 2}));
        }).Ease(Ease::Linear);
        Tween::TurnBy(drop, 180, 5);
        Tween::FadeTo(drop, 0, Life).Then([&drop] { drop.Destroy(); });
    }
}

// ---- the maps ----

static Clip Say(const std::vector<Clip>& clips, size_t map)
{
    const Clip clip = map < clips.size() ? clips[map] : Clip();
    AudioManager::instance()->PlayVOSound(clip);
    return clip;
}

void FromTo_Template::FindMistakes(std::vector<std::string>& mistakes) const
{
    FingerActivity::FindMistakes(mistakes);
    if (_targets.size() < _maps.size() || _cat.size() < _maps.size())
        mistakes.push_back("targets and cat each need at least as many entries as maps");
    const CatDragManager* led = _currentCat.Get();
    if (led && !led->CanBeLed())
        mistakes.push_back("currentCat: it needs its Map, an Animator, and PointerEvents that are on");
    for (const Ref<CatDragManager>& way : _cat)
        if (way && !way->IsWay())
            mistakes.push_back("cat: each way needs points, and each point must be an object of its own");
}

void FromTo_Template::OnStart()
{
    AudioManager& audio = *AudioManager::instance();
    _musicVolumeBefore = std::exchange(audio._musicVolume, 0.3f);
    audio.PlayMusic(_bgMusic);
    letterDone = true;
    if (!_maps.empty())
        Start(LoadLetter());
}

void FromTo_Template::OnDestroy()
{
    if (AudioManager* audio = AudioManager::instance(); audio && _musicVolumeBefore)
        audio->_musicVolume = *_musicVolumeBefore;
}

Routine FromTo_Template::LoadLetter()
{
    EraseTraced();
    _maps.at(currentLetterIndex)->Show();
    Object& target = *_targets.at(currentLetterIndex);
    Tween::ScaleTo(target, target.Scale() * 1.1f, 0.5f).ThereAndBack(-1);

    const CatDragManager& start = *_cat.at(currentLetterIndex);
    _currentCat->points = start.points;
    _currentCat->count = 0;
    _currentCat->Owner().SetWorldPosition(start.Owner().WorldPosition());
    _currentCat->SetStartPos();

    co_await Seconds(Say(_lettersVo, currentLetterIndex).Seconds() + 1);
    PlayCorrection();
}

void FromTo_Template::PlayCorrection()
{
    Say(_correctionVo, currentLetterIndex);
    _currentCat->Get<Graphic>()->_takesTouches = true;
    letterDone = false;
    HandsOf(*_maps.at(currentLetterIndex)).TweenNextPart(0);
}

void FromTo_Template::pathpassed()
{
    Tween::StopAll(*_targets.at(currentLetterIndex));
    AudioManager::instance()->PlayPrimarySFXSound(positiveSound);
    letterDone = true;
    if (currentLetterIndex + 1 == _maps.size())
        Solved();
    _currentCat->Get<Graphic>()->_takesTouches = false;
    Start(Arrive());
}

Routine FromTo_Template::Arrive()
{
    co_await Seconds(0.15f);
    _currentCat->ResetDragParameters();
    _currentCat->SetStartPos();
    co_await Seconds(1);
    co_await Seconds(Say(_reachedVo, currentLetterIndex).Seconds());
    currentLineRender = nullptr;
    _stars->Light(int(currentLetterIndex));
    if (currentLetterIndex + 1 == _maps.size()) {
        ShowWinScreen();
        co_return;
    }
    _maps.at(currentLetterIndex++)->Hide();
    co_await LoadLetter();
}

// ---- the finger ----

void FromTo_Template::Press(Object&, Point) { BeginStroke(*_strokeTemplate).SetFixedColor(int(currentLetterIndex)); }

void FromTo_Template::Move(Object& area, Point screen)
{
    const bool isBlock = area.NameText() == "block", isOff = isBlock || IsBackground(area);
    // The finger hasn't moved the character yet. RepositionTheCat() would only lock the character for a moment, and the
    // child couldn't take it.
    if (isOff && !_currentCat->isDragging && !HasDrawn())
        return;
    if (isBlock) {
        Tween::Shake(*_targets.at(currentLetterIndex), 30, 0.6f, 6);
        AudioManager::instance()->PlayPrimarySFXSound(_wiggle);
    }
    if (isOff) {
        clickStarted = false;
        AudioManager::instance()->PlayWrongSound();
        RepositionTheCat();
    } else if (_currentCat->isDragging && !_currentCat->isLocked && currentLineRender) {
        HandsOf(*_maps.at(currentLetterIndex)).StopTweenPart(0);
        currentLineRender->Extend(screen);
        _currentCat->Pass(screen);
    }
}

void FromTo_Template::Release(Object*)
{
    if (!IsWithinScreen(_currentCat->Owner()))
        return RepositionTheCat();
    if (!_currentCat->isDragging || _currentCat->isLocked) // a tap beside the character, or while it flies back
        return DestroyStroke();
    const Point finger = Input::Pointer()._position;
    // The character follows late and cuts corners. Without this, it could stop beside the way.
    _currentCat->Owner().SetWorldPosition(Deep(finger));
    _currentCat->Pass(finger);
    _currentCat->ResetDragParameters();
    _currentCat->SetStartPos();
    currentLineRender = nullptr;
}

void FromTo_Template::TakeBack()
{
    FingerActivity::TakeBack();
    if (_currentCat->isDragging && !_currentCat->isLocked)
        _currentCat->PutBack();
}

bool FromTo_Template::BeginsAt(Point screen) const
{
    return Contains(_currentCat->Owner().LocalRect(), Flat(_currentCat->Owner().ToLocal(Deep(screen))));
}

void FromTo_Template::RepositionTheCat()
{
    DestroyStroke();
    _currentCat->ReturnToPos();
}

bool FromTo_Template::IsWithinScreen(const Object& object)
{
    return Contains({0, 0, Screen::Width(), Screen::Height()}, Flat(object.WorldPosition()));
}

}
