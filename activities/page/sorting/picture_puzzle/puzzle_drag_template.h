#pragma once
#include "activities/page/common/dragging/dragged_object.h"
#include "activities/page/common/shell/activity_page.h"
#include "activities/page/common/shell/page_stars.h"
#include "activities/page/common/shell/paged_activity.h"
#include "activities/page/common/tweener/transform_tweener.h"
#include "engine/scene/needed.h"

namespace picture_puzzle {

class DraggedPiece final : public DraggedObject {
public:
    void SetOrginalPos() { startPos = Owner().Anchored(); } // from now on it flies home to where it is now

private:
    bool IsOnTarget() const override { return Intersects(Owner(), Target->Owner()); }
    void Land() override;
    Routine GoToNextPage() override;

    posEvent OnAllSuccess; // after the last piece

    DESCRIBE(DraggedPiece, DraggedObject, OnAllSuccess, SetOrginalPos)
};

/// A picture that is shown whole for a moment, and then flies apart.
class PuzzlePageTemplate final : public ActivityPage {
public:
    void PlayVO() { Get<Speaker>()->Play(); }
    Needed<Object> OriginalPic; // hidden until the picture is whole again

private:
    void OnStart() override;
    std::vector<Ref<Object>> PlacesOfHalves() const;
    Routine SetPosition(std::vector<Ref<Object>> places);

    std::vector<Ref<TransformTweener>> Pieces;
    std::vector<Ref<Object>> PiecesPos; // for two halves: two places on one side, then two on the other
    bool isTwoHalves = false;

    DESCRIBE(PuzzlePageTemplate, ActivityPage, OriginalPic, Pieces, PiecesPos, isTwoHalves, PlayVO)
};

/// On each page the child puts a picture together. The Speaker on this object plays the celebration.
class PuzzleDragTemplate final : public PagedActivity {
public:
    void PlayDoneSFX() { Get<Speaker>()->PlayOnce(DoneSFX); }
    void Celebrate() { Get<Speaker>()->Play(); }

private:
    size_t PageCount() const override { return Pages.size(); }
    const Object& PageTemplate(size_t page) const override { return *Pages.at(page); }
    void PageDone(size_t page) override;

    std::vector<Ref<Object>> Pages;
    Clip DoneSFX;
    bool _isLpContent = false; // lights a star after some of the pages
    Ref<PageStars> _stars;

    DESCRIBE(PuzzleDragTemplate, PagedActivity, Pages, DoneSFX, _isLpContent, _stars, PlayDoneSFX)
};

}
