#pragma once
#include "activities/page/common/dragging/dragged_object.h"
#include "activities/page/common/shell/activity_page.h"
#include "activities/page/common/shell/page_stars.h"
#include "activities/page/common/shell/paged_activity.h"
#include "engine/scene/needed.h"

namespace heavy_light {

/// A thing that the child puts on a pan of the balance. Its target is an object on the pan. The thing becomes a child
/// object of the target, and therefore moves with the pan. This works only if the target has no other child objects.
class DraggedObject_Weight final : public DraggedObject {
private:
    bool IsOnTarget() const override;
    void Refuse() override;
    void Land() override;
    void OnTweenEndOnCorrectAns() override;
    Routine GoToNextPage() override;

    DESCRIBE(DraggedObject_Weight, DraggedObject)
};

/// A page with a balance. The scene calls HeavyWeight() when the child has put the heavy thing on its pan, and
/// LightWeight() when the child has put the light thing on the other pan.
class HeavyLightPageTemplate final : public ActivityPage {
public:
    void HeavyWeight(bool onLeftHand);
    void LightWeight() { _lightOn = true; }
    void LightJump(); // lets the light thing jump up, as the heavy one is heavier

    std::vector<Ref<Object>> _hands; // the two pans, at the ends of the beam

private:
    Needed<Object> _stick; // the beam
    Needed<Object> _lightObj;
    bool _lightOn = false;

    DESCRIBE(HeavyLightPageTemplate, ActivityPage, _stick, _hands, _lightObj, HeavyWeight, LightWeight, LightJump)
};

/// On each page the child puts a heavy and a light thing on a balance, and earns a star.
class HeavyLightTemplate final : public PagedActivity {
public:
    void PlayDoneSFX();
    Clip wrongSfx;

private:
    void OnStart() override;
    size_t PageCount() const override { return Pages.size(); }
    const Object& PageTemplate(size_t page) const override { return Pages.at(page)->Owner(); }
    void PageDone(size_t page) override;

    std::vector<Ref<HeavyLightPageTemplate>> Pages;
    Clip _doneSFX;
    Needed<PageStars> _stars;

    DESCRIBE(HeavyLightTemplate, PagedActivity, Pages, wrongSfx, _doneSFX, _stars, PlayDoneSFX)
};

}
