#include "activities/discovery/under_water.h"
#include "activities/discovery/bubbles.h"
#include "activities/page/common/shell/page_sounds.h"
#include "core/audio/audio_manager.h"
#include "core/extensions/collections.h"
#include "engine/motion/animation.h"
#include "engine/motion/tween.h"
#include "engine/scene/screen.h"
#include "engine/ui/input.h"
#include <algorithm>

namespace under_water {

COMPONENT(OnPressUnderWaterObjects);
COMPONENT(UnderWaterGameManager);
COMPONENT(FishController);

void OnPressUnderWaterObjects::HearDown(const PointerEvent&)
{
    if (isObjectClicked || AudioManager::instance()->IsVoPlaying())
        return;
    isObjectClicked = true;
    PageSounds::Say(_voice);
    if (Owner().GetAbove<UnderWaterGameManager>()->CountIfHidden(*this))
        Get<Animation>()->PlayClip("UnderWaterObjectEffect");
}

// ---- the scene ----

void UnderWaterGameManager::FindMistakes(std::vector<std::string>& mistakes) const
{
    PageActivity::FindMistakes(mistakes);
    if (_currentLevel < 1 || size_t(_currentLevel) > hiddenObjects.size())
        mistakes.push_back("currentLevel must be at least 1, and at most the number of hiddenObjects");
}

void UnderWaterGameManager::OnStart()
{
    AwardStar();
    After(2, [this] {
        if (!AudioManager::instance()->IsVoPlaying())
            PageSounds::Say(InitialNarration);
    });
    Start(WiggleInTurn());
}

/// One hiding place at a time, so that a child knows where to look.
Routine UnderWaterGameManager::WiggleInTurn()
{
    constexpr float Pause = 3;
    for (;;) {
        co_await Seconds(Pause);
        for (size_t tried = 0; tried < hiddenObjects.size(); ++tried) {
            _wiggling = PlaceInTurn(hiddenObjects, _wiggling + 1);
            if (!hiddenObjects.at(_wiggling)->isObjectClicked)
                break;
        }
        if (!hiddenObjects.at(_wiggling)->isObjectClicked)
            co_await Tween::ShakeTurn(*_covers.at(_wiggling), 8, 0.9f);
    }
}

HintSequence UnderWaterGameManager::GetHints()
{
    return HintSequence().Add(Hint::FromComponent(hiddenObjects.at(_wiggling)->Owner()));
}

/// Makes bubbles under the finger, with a short pause each time. Without the pauses, a finger that stays down would
/// soon use up the limited number of bubbles.
void UnderWaterGameManager::OnFrame()
{
    constexpr float Pause = 0.1f;
    const PointerState& finger = Input::Pointer();
    if (!finger._isDown || finger._position._y >= Screen::Height() * 0.9f || Time::Now() < _nextBubbles)
        return;
    _nextBubbles = Time::Now() + Pause;
    _bubbles->CreateBubbles(finger._position);
}

void UnderWaterGameManager::Splash() { PageSounds::Effect(WaterSplash); }

bool UnderWaterGameManager::CountIfHidden(const OnPressUnderWaterObjects& thing)
{
    if (std::ranges::none_of(hiddenObjects, [&](const auto& hidden) { return hidden.Get() == &thing; }))
        return false;
    ++_found;
    AwardStar();
    if (_found == _currentLevel) {
        Solved();
        _win = After(2, [this] { ShowWinScreen(); });
    }
    return true;
}

void UnderWaterGameManager::AwardStar()
{
    // There is one row for each number of things to find, from 2 to 6. The row says after how many finds each of the
    // three stars lights up.
    constexpr int FindsOfStars[][3] = {{0, 1, 2}, {1, 2, 3}, {1, 3, 4}, {1, 3, 5}, {2, 4, 6}};
    if (_currentLevel < 2 || _currentLevel > 6)
        return;
    for (int star = 0; star < 3; ++star)
        if (FindsOfStars[_currentLevel - 2][star] == _found)
            Star->Light(star);
}

void UnderWaterGameManager::OnPressResetButton()
{
    if (HasWon())
        return;
    Stop(_win);
    _found = 0;
    for (const Ref<OnPressUnderWaterObjects>& thing : hiddenObjects) {
        thing->isObjectClicked = false;
        thing->Get<Animation>()->PlayClip("Hidden");
    }
    Star->PutOut();
    AwardStar();
}

Routine FishController::MoveFish()
{
    const float home = Owner().Position()._x;
    for (float side = _beginsToTheRight ? 1 : -1;; side = -side) {
        Owner().SetScale({-side, 1, 1});
        co_await Tween::MoveX(Owner(), home + side * Screen::Width(), 1).Speed(_speed).Ease(Ease::Linear);
    }
}

}
