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
    /// Remembers where the piece is now. After a wrong drop, the piece flies back there.
    void SetOrginalPos() { startPos = Owner().Anchored(); }

private:
    bool IsOnTarget() const override { return Intersects(Owner(), Target->Owner()); }
    void Land() override;
    Routine GoToNextPage() override;

    posEvent OnAllSuccess; // raised when the last piece is in its place

    DESCRIBE(DraggedPiece, DraggedObject, OnAllSuccess, SetOrginalPos)
};

/// A page with a picture that is whole for a moment. Then its pieces fly apart, and the child puts them together.
class PuzzlePageTemplate final : public ActivityPage {
public:
    void PlayVO() { Get<Speaker>()->Play(); }
    Needed<Object> OriginalPic; // the picture without cuts; covers the pieces once the child has put them together

private:
    void OnStart() override;
    std::vector<Ref<Object>> PlacesOfHalves() const;
    Routine SetPosition(std::vector<Ref<Object>> places);

    std::vector<Ref<TransformTweener>> Pieces;
    /// The places to which the pieces fly, one for each piece. The page shuffles the places. If isTwoHalves is true,
    /// there are four places instead: two on one side of the picture, then two on the other side.
    std::vector<Ref<Object>> PiecesPos;
    bool isTwoHalves = false; // true: the picture has only two pieces, which fly to different sides

    DESCRIBE(PuzzlePageTemplate, ActivityPage, OriginalPic, Pieces, PiecesPos, isTwoHalves, PlayVO)
};

/// On each page the child puts a picture together. The Speaker on this component's object plays the celebration.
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
    bool _isLpContent = false; // true: a star lights up after the first, the fifth and the tenth page; false: no stars
    Ref<PageStars> _stars;

    DESCRIBE(PuzzleDragTemplate, PagedActivity, Pages, DoneSFX, _isLpContent, _stars, PlayDoneSFX)
};

}
