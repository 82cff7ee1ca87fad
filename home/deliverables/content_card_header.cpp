#include "home/deliverables/content_card_header.h"
#include "engine/motion/tween.h"
#include "home/rewards/reward_system_listener.h"

COMPONENT(ContentCardHeader);

using BackendResponse::DeliverableDTO;

static Object& FullOf(Object& star) { return *star.Find("Full"); }

/// An earned star always shows, even beyond the maximum that the school names.
static void Fill(Object& star, bool isEarned)
{
    if (isEarned)
        star.Show();
    FullOf(star).SetShown(isEarned);
}

void ContentCardHeader::OnCreate()
{
    auto rewards = RewardSystemListener::instance();
    if (!rewards)
        return;
    rewards->_contentCardUpdateStarEvent.Add(this, [this](int count) {
        for (int i = 0; IsCelebrated() && i < count && i < int(_stars.size()); ++i)
            Fill(*_stars[i], true);
    });
    rewards->_contentCardAnimateStarEvent.Add(this, [this](int index) {
        if (IsCelebrated() && index < int(_stars.size())) {
            Fill(*_stars[index], true);
            Arrive(FullOf(*_stars[index]));
        }
    });
    rewards->_contentCardUpdateEneStarEvent.Add(this, [this](const DeliverableDTO& now) {
        if (IsCelebrated())
            FullOf(*_eneStar).SetShown(now._eneStars == 1);
    });
    rewards->_contentCardAnimateEneStarEvent.Add(this, [this] {
        if (IsCelebrated())
            Arrive(FullOf(*_eneStar));
    });
}

bool ContentCardHeader::IsCelebrated() const
{
    const auto rewards = RewardSystemListener::instance();
    const DeliverableDTO* before = rewards ? rewards->PreviousLessonDeliverable() : nullptr;
    return before && before->IsSameWork(_deliverable);
}

void ContentCardHeader::Populate(const DeliverableDTO& deliverable)
{
    _deliverable = deliverable;
    const int most = deliverable._maxStarsScore;
    for (int i = 0; i < int(_stars.size()); ++i)
        _stars[i]->SetShown(i < most && most <= int(_stars.size()));
    _eneStar->SetShown(deliverable._eneAvailable);
    const DeliverableDTO& shown =
        IsCelebrated() ? *RewardSystemListener::instance()->PreviousLessonDeliverable() : deliverable;
    ShowStars(shown._starsScored, shown._eneStars == 1);
}

void ContentCardHeader::ShowStars(int earned, bool withEneStar)
{
    for (int i = 0; i < int(_stars.size()); ++i)
        Fill(*_stars[i], i < earned);
    FullOf(*_eneStar).SetShown(withEneStar);
}

void ContentCardHeader::Arrive(Object& star)
{
    star.Show();
    Tween::StopAll(star);
    star.SetScale(1);
    Tween::FadeTo(star, 0, 0);
    Tween::FadeTo(star, 1, 0.2f);
    Tween::ScaleTo(star, 1.2f, 0.3f).Then([star = Ref<Object>(&star)] { Tween::ScaleTo(*star, 1, 0.2f); });
}
