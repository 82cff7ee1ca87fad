#include "activities/letters/balloons.h"
#include "activities/page/common/shell/page_sounds.h"
#include "activities/page/common/shell/quit_button.h"
#include "content/engines/common_game_handler.h"
#include "core/dates/timer_utility.h"
#include "core/extensions/collections.h"
#include "engine/motion/animation.h"
#include "engine/motion/tween.h"
#include "engine/scene/random.h"
#include "engine/scene/scenes.h"
#include "engine/sound/speaker.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include <algorithm>

namespace letters {

COMPONENT(BaloonGameFramework);

void BaloonGameFramework::FindMistakes(std::vector<std::string>& mistakes) const
{
    PageActivity::FindMistakes(mistakes);
    if (CountDownTimer < 1)
        mistakes.push_back("CountDownTimer must be at least 1, or the activity is won at once");
    if (balloonSpeed <= 0)
        mistakes.push_back("balloonSpeed must be greater than 0, or no balloon falls");
    if (!Get<Speaker>())
        mistakes.push_back("its object also needs Speaker");
    if (letterPerfab && !letterPerfab->GetBelow<Text>(Hidden::Too))
        mistakes.push_back("letterPerfab has no Text for the letter");
    if (burstSfx.empty() || balloonSprites.empty() || lettersSprites.empty())
        mistakes.push_back("burstSfx, balloonSprites, lettersSprites: each needs at least one entry");
}

void BaloonGameFramework::OnStart()
{
    PageSounds::Say(Intro_VO);
    ResetBalloon();
    // The first balloon waits in sight, as the sky would be empty while the guide speaks.
    balloonCurrent->SetAnchored(balloonCurrent->Anchored() - Point{0, balloonCurrent->Size()._y * 0.8f});
    After(std::max(Intro_VO.Seconds() - 2, 0.f), [this] { _isFalling = true; });
}

void BaloonGameFramework::OnFrame()
{
    const CommonGameHandler* host = CommonGameHandler::instance();
    if (HasWon() || (host && host->_gameState != GameplayState::Running))
        return;
    const float way = Owner().Size()._y + balloonCurrent->Size()._y;
    if (_isFalling)
        balloonCurrent->SetAnchored(balloonCurrent->Anchored() - Point{0, way / balloonSpeed * Time::Frame()});
    if (balloonCurrent->Anchored()._y < -way / 2)
        ResetBalloon();
    CountDown();
}

HintSequence BaloonGameFramework::GetHints() { return HintSequence().Add(Hint::Following(*balloonCurrent)); }

/// The time runs from the first letter on, so that it can't be up before the child has begun.
void BaloonGameFramework::CountDown()
{
    if (LetterCounter > 0)
        CountDownTimer -= Time::Frame();
    const int seconds = std::max(int(CountDownTimer), 0);
    TimerText->SetText(TimerUtility::ConvertSecondsToHHSSFormat(seconds));
    if (Animation& pulse = *TimerText->Get<Animation>(); seconds <= 10 && !pulse.IsPlaying())
        pulse.Play();
    if (seconds > 0)
        return;
    balloonCurrent->Hide();
    ShowWinScreen();
}

void BaloonGameFramework::ResetBalloon()
{
    constexpr float Margin = 380;
    const Point half = Owner().Size() * 0.5f;
    const float above = half._y + balloonCurrent->Size()._y / 2;
    balloonCurrent->SetAnchored({Random::Number(Margin - half._x, half._x - Margin), above});
    balloonCurrent->Get<Image>()->SetPicture(GetRandom(balloonSprites));
}

void BaloonGameFramework::Burst()
{
    Get<Speaker>()->PlayOnce(GetRandom(burstSfx));
    ShowBurstEffect(balloonCurrent->Anchored());
    GenerateLetter(balloonCurrent->Anchored());
    ResetBalloon();
    _isFalling = true;
}

void BaloonGameFramework::PlayAnim()
{
    if (GreatText->IsOn())
        return;
    GreatText->Show();
    After(3, [this] { StopAnim(); });
}

void BaloonGameFramework::StopAnim() { GreatText->Hide(); }

void BaloonGameFramework::Restart()
{
    Scenes::Load(0);
    QuitButton::IsPauseEnabled.Raise(true);
}

Object& BaloonGameFramework::CreateObj(const Object& kind, Point at) const
{
    constexpr float InSight = 420; // keeps the object on the screen, even if the balloon was almost outside
    Object& made = Copy(kind, balloonCurrent->Parent());
    made.MoveFirst(); // behind the next balloon
    made.SetAnchored({at._x, std::clamp(at._y, -InSight, InSight)});
    made.Show();
    return made;
}

/// Returns the place nearest to `at` where a new letter covers no other letter. The place is never so high that the
/// clock or the number of letters, at the top of the screen, would cover the new letter.
Point BaloonGameFramework::FreePlaceNear(Point at) const
{
    constexpr float Apart = 440, Highest = 350;
    at._y = std::min(at._y, Highest);
    std::vector<Point> taken;
    const Object& air = *balloonCurrent->Parent();
    for (size_t i = 0; i < air.ChildCount(); ++i)
        if (air.Child(i)._name == letterPerfab->_name && air.Child(i).IsOn())
            taken.push_back(air.Child(i).Anchored());
    const auto isFree = [&](Point place) {
        return std::ranges::all_of(taken, [place](Point other) { return Distance(place, other) >= Apart; });
    };
    Point nearest = at;
    float least = isFree(at) ? 0 : 1e9f;
    for (float x = -800; x <= 800; x += 80)
        for (float y = -400; y <= Highest; y += 80)
            if (const Point place{x, y}; Distance(place, at) < least && isFree(place)) {
                nearest = place;
                least = Distance(place, at);
            }
    return nearest;
}

void BaloonGameFramework::GenerateLetter(Point at)
{
    const LetterData& freed = GetRandom(lettersSprites);
    Object& letter = CreateObj(*letterPerfab, FreePlaceNear(at));
    letter.GetBelow<Text>()->SetText(freed.letter);
    Get<Speaker>()->PlayOnce(freed.audio);
    Tween::ScaleTo(letter, 1.3f, 0.25f).Ease(Ease::SineOut).ThereAndBack();
    letter.DestroyAfter(balloonDestroyTimer);
    LetterCountText->SetNumber(++LetterCounter);
}

void BaloonGameFramework::ShowBurstEffect(Point at)
{
    Object& pop = CreateObj(*balloonPopPerfab, at);
    pop.SetScale(2.2f);
    Tween::ScaleTo(pop, 2.6f, 0.3f).Ease(Ease::SineOut);
    Tween::FadeTo(pop, 0, 0.3f).Ease(Ease::CubicIn);
    pop.DestroyAfter(1);
}

}
