#include "activities/page/sorting/picture_puzzle/puzzle_drag_template.h"
#include "activities/page/common/shell/shuffles.h"
#include "engine/ui/image.h"

namespace picture_puzzle {

COMPONENT(DraggedPiece);
COMPONENT(PuzzlePageTemplate);
COMPONENT(PuzzleDragTemplate);

// ---- a piece ----

void DraggedPiece::Land()
{
    DraggedObject::Land();
    Get<Image>()->_takesTouches = false;
}

Routine DraggedPiece::GoToNextPage()
{
    OnAllSuccess.Raise(Owner().Parent()->Child(0).WorldPosition());
    Page<PuzzleDragTemplate>().PlayDoneSFX();
    co_await Seconds(0.5f);
    Page<PuzzlePageTemplate>().PlayVO();
    Page<PuzzlePageTemplate>().OriginalPic->Show();
    co_await Seconds(2.5f);
    Page<PuzzleDragTemplate>().Celebrate();
    co_await Seconds(1);
    LoadNextPage();
}

// ---- a picture ----

void PuzzlePageTemplate::OnStart()
{
    if (isTwoHalves)
        Tween::MoveX(Owner(), Owner().Position()._x + 15, 0.03f).ThereAndBack(10);
    else
        SwapWithAny(PiecesPos);
    Start(SetPosition(isTwoHalves ? PlacesOfHalves() : PiecesPos));
}

/// The two halves never fly to the same side.
std::vector<Ref<Object>> PuzzlePageTemplate::PlacesOfHalves() const
{
    const auto onSide = [this](int side) { return PiecesPos.at(size_t(2 * side + Random::Whole(0, 2))); };
    const int side = Random::Whole(0, 2);
    return {onSide(side), onSide(1 - side)};
}

Routine PuzzlePageTemplate::SetPosition(std::vector<Ref<Object>> places)
{
    co_await Seconds(1.1f);
    for (size_t i = 0; i < Pieces.size(); ++i) {
        Pieces[i]->SetTarget(places.at(i));
        Pieces[i]->TweenToTargetTransform();
    }
}

// ---- the pages ----

void PuzzleDragTemplate::PageDone(size_t page)
{
    constexpr size_t PagesForStar[] = {1, 5, 10};
    currentPage->Destroy();
    for (int star = 0; star < 3; ++star)
        if (_isLpContent && page + 1 == PagesForStar[star])
            _stars->Light(star);
}

}
