#include "activities/page/me/tooth_manager.h"
#include "activities/page/common/shell/page_progress_bar.h"
#include "activities/page/common/shell/page_sounds.h"
#include "activities/page/me/drag_tooth.h"
#include "activities/page/me/small_behaviours.h"
#include "core/extensions/collections.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/screen.h"
#include "engine/sound/speaker.h"
#include "engine/ui/image.h"
#include <algorithm>

namespace me {

COMPONENT(ToothManager);

static constexpr int LongestStroke = 50; // frames; the greatest value for CounterForGesture

void ToothManager::FindMistakes(std::vector<std::string>& mistakes) const
{
    PageActivity::FindMistakes(mistakes);
    if (_reach <= 0)
        mistakes.push_back("reach must be greater than 0, or no brush touches a tooth");
    if (CounterForGesture > LongestStroke)
        mistakes.push_back("CounterForGesture is too large: nobody brushes one spot for so long");
}

void ToothManager::OnStart()
{
    for (const Ref<Image>& spot : cavityImages)
        cavity.push_back({spot});
    ProgressBar->Set(0);
    GenerateNextTargetGesture();
    Start(StartPlaying());
}

Routine ToothManager::StartPlaying()
{
    for (size_t line = 0; line < VOs.size(); ++line)
        co_await PageSounds::Hear(VOs.at(line), line == 0 ? 0 : 0.5f);
    isFinishing = true;
    if (_progress >= 1)
        ShowWinScreen();
}

HintSequence ToothManager::GetHints()
{
    if (cavity.empty())
        return {};
    Hint way = Hint::FromComponents({&toothBrush->Owner(), &cavity.at(0)._image->Owner()});
    const Point3 spot = way._points.back();
    if (targetGesture == ToothPlayerGesture::RightLeft)
        for (const float side : {-90, 90, -90})
            way._points.push_back(spot + Point3{side, 0, 0});
    return HintSequence().Add(way);
}

void ToothManager::GenerateNextTargetGesture()
{
    const gestureDirStruct& target = GetRandom(spritesGesture);
    targetGesture = target.gesture;
    mainImageGesture->SetPicture(target.sprite);
    mainImageGesture->Get<Animator>()->SetBool("scale", targetGesture != ToothPlayerGesture::Circle);
    Get<Speaker>()->Play();
}

// ---- brushing ----

void ToothManager::OnToothGestureChange(ToothPlayerGesture current)
{
    _reports = current == targetGesture ? _reports + 1 : 0;
    if (_reports < CounterForGesture)
        return;
    _reports = 0;
    toothBrush->ForgetStroke();
    if (!cavity.empty())
        OnSuccessfulGesture();
}

void ToothManager::OnSuccessfulGesture()
{
    if (!StartFade())
        return;
    if (cavity.empty())
        return OnAllDone.Raise();
    GenerateNextTargetGesture();
    if (cavity.size() > 1)
        return;
    toothBrush->Sparkle();
    if (ExtraCavity)
        ExtraCavity->Show();
}

bool ToothManager::StartFade()
{
    const auto squaredDistance = [head = toothBrush->Head()](const Cavity& spot) {
        const float apart = Distance(spot._image->Owner().WorldPosition(), head) / Screen::FingerSize();
        return apart * apart;
    };
    const auto nearest = std::ranges::min_element(cavity, {}, squaredDistance);
    if (nearest == cavity.end() || squaredDistance(*nearest) >= _reach * 0.8f * (nearest->_isDimmed ? 2000 : 5000))
        return false;
    Object& spot = nearest->_image->Owner();
    if (!nearest->_isDimmed) {
        nearest->_isDimmed = true;
        Tween::FadeTo(spot, 0.6f, 0.25f).Ease(Ease::SineOut);
        return false;
    }
    cavity.erase(nearest);
    ClearCavity(spot);
    return true;
}

void ToothManager::ClearCavity(Object& spot)
{
    Tween::FadeTo(spot, 0, 6).Ease(Ease::SineOut);
    Tween::ScaleTo(spot, 1.4f, 0.5f).Ease(Ease::BackInOut);
    Tween::TurnBy(spot, -250, 1).ThereAndBack(20);
    if (MoveCurved* flight = spot.Get<MoveCurved>())
        flight->StartMoving();
    _progress = cavity.empty() ? 1 : std::min(_progress + 0.085f, 1.f); // twelve spots fill it
    ProgressBar->Set(_progress);
    if (_progress < 1)
        return;
    Solved();
    if (isFinishing)
        After(2, [this] { ShowWinScreen(); });
}

// ---- the face ----

void ToothManager::AllDone()
{
    mainImageGesture->Hide();
    toothBrush->Sparkle();
}

void ToothManager::Bounce(Point3 to, int times) const
{
    for (const Ref<Object>& part : InitScale) {
        Tween::StopAll(*part);
        part->SetScale(1);
        Tween::ScaleTo(*part, to, 0.25f).Ease(Ease::SineInOut).ThereAndBack(times);
    }
}

void ToothManager::PlayEyeAnim() const { InitScale.at(0)->Get<Animator>()->SwitchOn(true); }

void ToothManager::StopEyeAnim() const
{
    InitScale.at(0)->Get<Animator>()->PlayFrom(InitScale.at(0)->Get<Animator>()->State(), 0); // so the eyes are open
    InitScale.at(0)->Get<Animator>()->SwitchOn(false);
}

}
