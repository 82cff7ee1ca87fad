#include "home/rewards/reward_system_listener.h"
#include "core/audio/audio_manager.h"
#include "engine/scene/data.h"
#include "home/rewards/deliverable_listener.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/app_common_data.h"

COMPONENT(RewardSystemListener);

void RewardSystemListener::OnStart()
{
    if (auto deliverables = DeliverableListener::instance())
        deliverables->_dataReady.Add(this, [this] { OnDeliverablesDataReceived(); });
    QirelUtility::_studentForgotten.Add(this, [this] { ClearData(); });
}

void RewardSystemListener::ClearData()
{
    StopAll();
    _before.reset();
    if (auto deliverables = DeliverableListener::instance())
        deliverables->ClearData();
}

void RewardSystemListener::OnDeliverablesDataReceived()
{
    if (RewardingProgress())
        return;
    DeliverableListener& deliverables = *DeliverableListener::instance();
    if (!deliverables.IsChangeAvailable())
        return deliverables._rewardsComplete.Raise();
    // Celebrate only the first newly finished lesson. After a day without internet, there can be several.
    _before = deliverables.GetPreviousContentstate().front();
    Start(Reward(*_before, deliverables.GetCurrentContentstate().front()));
}

Routine RewardSystemListener::Reward(DeliverableDTO before, DeliverableDTO now)
{
    constexpr float BeforeFirstStar = 1, AfterStar = 1, StarAppears = 0.2f;

    if (now._starsScored != before._starsScored) {
        _contentCardUpdateStarEvent.Raise(before._starsScored);
        co_await Seconds(BeforeFirstStar);
        for (int star = 0; star < now._starsScored; ++star) {
            _contentCardAnimateStarEvent.Raise(star);
            StarUp();
            co_await Seconds(AfterStar + StarAppears);
        }
        co_await Seconds(AfterStar);
    }
    if (now._eneStars != before._eneStars) {
        co_await Seconds(BeforeFirstStar);
        _contentCardAnimateEneStarEvent.Raise();
        StarUp();
        co_await Seconds(AfterStar);
        co_await Seconds(AfterStar);
    }

    _contentCardUpdateStarEvent.Raise(now._starsScored);
    _contentCardUpdateEneStarEvent.Raise(now);
    _before.reset();
    _updateUIEvent.Raise();
    DeliverableListener::instance()->_rewardsComplete.Raise();
}

void RewardSystemListener::StarUp()
{
    const auto* common = Packed<AppCommonData>("Settings/AppCommonData");
    if (auto audio = AudioManager::instance(); audio && common)
        audio->PlaySequentialSFX(nullptr, {Clip(common->_starUp)});
    _starUpEvent.Raise();
}
