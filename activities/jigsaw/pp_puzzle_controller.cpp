#include "activities/jigsaw/pp_puzzle_controller.h"
#include "activities/jigsaw/objects_vertical_slider.h"
#include "activities/jigsaw/piece_behaviours.h"
#include "activities/jigsaw/pp_piece_position_detection.h"
#include "activities/page/common/shell/page_activity.h"
#include "activities/page/common/shell/page_sounds.h"
#include "activities/page/common/shell/quit_button.h"
#include "activities/page/common/shell/shuffles.h"
#include "engine/motion/tween.h"
#include "engine/scene/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/leeway.h"
#include <algorithm>
#include <numeric>

namespace jigsaw {

using enum EPieceDisplayMode;

/// Belongs on the root, and brings the ending that all activities share.
class JigsawActivity final : public PageActivity {
    void OnStart() override { After(2, PlayHint); } // when the pieces have spread
    bool HasWayOn() const override
    {
        const PPPuzzleController* board = Owner().GetBelow<PPPuzzleController>();
        return board && board->HasLoosePiece();
    }
    DESCRIBE(JigsawActivity, PageActivity)
};

COMPONENT(JigsawActivity);
COMPONENT(PPPuzzleController);

namespace {
Image& FaceOf(const Object& piece) { return *piece.Find<Image>("Face"); }
TranslateMgr& FlightOf(const Object& piece) { return *piece.Get<TranslateMgr>(); }
bool IsLoose(const Object& piece) { return piece.Get<CanvasGroup>()->_takesTouches; }

void Grow(Object& piece, float scale)
{
    Tween::StopAll(piece);
    Tween::ScaleTo(piece, scale, 0.15f);
}
}

void PPPuzzleController::FindMistakes(std::vector<std::string>& mistakes) const
{
    MustBeOn::FindMistakes(mistakes);
    constexpr float Smallest = 40; // for a child's finger
    if (_waitingScale <= 0)
        mistakes.push_back("waitingScale must be greater than 0, or nobody sees the pieces");
    if (std::min(CellSize()._x, CellSize()._y) < Smallest)
        mistakes.push_back("PiecesInRow, PiecesInCol: with so many pieces, each is too small for a finger");
    if (!Get<ColorAnimator>() || !Get<ObjectsVerticalSlider>())
        mistakes.push_back("its object also needs ColorAnimator and ObjectsVerticalSlider");
}

bool PPPuzzleController::HasLoosePiece() const
{
    return std::ranges::any_of(Pieces(), [](const Ref<Object>& piece) { return IsLoose(*piece); });
}

// ---- laying out ----

void PPPuzzleController::OnCreate()
{
    _slider = Get<ObjectsVerticalSlider>();
    OnPiecePickup.Add(this, [this](Object* piece) { PickUp(*piece); });
    OnPieceDrop.Add(this, [this](Object* piece) {
        FlightOf(*piece).StartShatter = true;
        Grow(*piece, _waitingScale);
    });
}

Routine PPPuzzleController::Build()
{
    co_await JigsawPuzzleCreator::Build();
    if (Pieces().empty())
        co_return;
    Object& target = *Find("Collider");
    for (int cell = 0; cell < int(Pieces().size()); ++cell)
        Copy(target, &Owner()).Get<PPPiecePositionDetection>()->Watch(*this, cell);
    target.Destroy();
    ActualImage->SetTexture(WholePicture());
    Reset();
}

void PPPuzzleController::Reset()
{
    if (Pieces().empty())
        return;
    Stop(_scattering);
    Stop(_ending);
    if (CameraAnimator) {
        CameraAnimator->SwitchOn(false);
        CameraAnimator->Owner().SetScale(1);
        CameraAnimator->Owner().SetAnchored({});
    }
    QuitButton::IsPauseEnabled.Raise(true);
    UnholdPiece();
    _placed = 0;
    ShowGuide(true);
    ActualImage->Hide();
    _slider->Clear();
    ShowAllPieces();
    if (PiecesDisplayMode == AroundPieces) {
        _scattering = Start(SetPosition());
        return;
    }
    for (const Ref<Object>& piece : Pieces()) {
        Loosen(*piece);
        FlightOf(*piece).JumpTo(_slider->CurrentPosition);
        if (PiecesDisplayMode == LeftSliderWithPieces)
            _slider->Add(*piece);
        else
            piece->SetShown(piece == Pieces().front());
    }
    ShufflePiecesInPlace();
}

/// Shows the picture whole for a moment, then its pieces fly to the places around the board.
Routine PPPuzzleController::SetPosition()
{
    const int count = int(Pieces().size());
    if (!PositionHolder || int(PositionHolder->ChildCount()) < count) {
        LogError("{}: PositionHolder needs a place for each of the {} pieces", PathOf(&Owner()), count);
        co_return PageActivity::Instance->GiveUp();
    }
    for (int cell = 0; cell < count; ++cell)
        Fix(*Pieces()[cell], cell);
    std::vector<size_t> places(count);
    std::iota(places.begin(), places.end(), 0);
    SwapWithAny(places);

    co_await Seconds(1);
    for (int cell = 0; cell < count; ++cell) {
        const Point3 place = Owner().ToLocal(PositionHolder->Child(places[cell]).WorldPosition());
        Loosen(*Pieces()[cell]);
        FlightOf(*Pieces()[cell]).FlyTo({place._x, place._y});
    }
}

void PPPuzzleController::Loosen(Object& piece)
{
    piece.Get<CanvasGroup>()->SetTakesTouches(true);
    FaceOf(piece).SetOutline(_rim, _rimWidth);
    Tween::StopAll(piece);
    piece.SetScale(_waitingScale);
}

void PPPuzzleController::Fix(Object& piece, int cell)
{
    piece.Get<CanvasGroup>()->SetTakesTouches(false);
    FaceOf(piece).ClearOutline();
    Tween::StopAll(piece);
    piece.SetScale(1);
    FlightOf(piece).JumpTo(MiddleOfCell(cell));
}

// ---- the column of waiting pieces ----

bool PPPuzzleController::CanSlide() const { return PiecesDisplayMode == LeftSliderWithPieces && !IsHoldingPiece(); }

void PPPuzzleController::ShufflePiecesInPlace()
{
    if (ShufflePieces && CanSlide())
        _slider->ShuffleObjects();
}

void PPPuzzleController::MoveSliderUp()
{
    if (CanSlide())
        _slider->SlideUp();
}

void PPPuzzleController::MoveSliderDown()
{
    if (CanSlide())
        _slider->SlideDown();
}

// ---- playing ----

HintSequence PPPuzzleController::GetHints()
{
    for (size_t cell = 0; cell < Pieces().size(); ++cell)
        if (const Object& piece = *Pieces()[cell]; piece.IsShown() && IsLoose(piece))
            return HintSequence().Add(
                Hint::FromComponents({&piece, Find("BackgroundCollider" + std::to_string(cell))}));
    return {};
}

void PPPuzzleController::PickUp(Object& piece)
{
    PageSounds::Effect(PiecePickupSound);
    FlightOf(piece).StartShatter = false;
    Grow(piece, 1);
}

/// A piece that is dropped on or beside its cell falls in, unless another free cell or its waiting place is nearer.
void PPPuzzleController::LetGo(Object& piece)
{
    const Point half = CellSize() / 2;
    float nearest = std::min(Leeway::Place(), Distance(piece.Anchored(), FlightOf(piece).TargetPos));
    int meant = -1;
    for (int cell = 0; cell < int(Pieces().size()); ++cell) {
        const Point off = piece.Anchored() - MiddleOfCell(cell);
        const float miss = Distance(off, {Clamp(off._x, -half._x, half._x), Clamp(off._y, -half._y, half._y)});
        if (IsLoose(*Pieces()[cell]) && miss < nearest) {
            nearest = miss;
            meant = cell;
        }
    }
    if (meant >= 0 && Pieces()[meant].Get() == &piece)
        PiecePlaceFound(meant);
}

void PPPuzzleController::RefusePiece(Object& piece)
{
    if (!AnimateColorOnWrongPiece)
        return;
    Get<ColorAnimator>()->StartEffect(&FaceOf(piece), WrongPieceAnimationColor, NoOfTimesToBlink, BlinkSpeed);
    PlayWrongPlacementSound();
}

void PPPuzzleController::PlayWrongPlacementSound() { PageSounds::Effect(WrongPlacementSound); }

void PPPuzzleController::PiecePlaceFound(int cell)
{
    Object* piece = HeldPiece();
    if (!piece || cell < 0 || cell >= int(Pieces().size()))
        return;
    if (PiecesDisplayMode == LeftSliderWithPieces)
        _slider->Remove(*piece);
    else if (PiecesDisplayMode == ShowOnePieceAtATime)
        ShowAnotherPiece();

    Get<ColorAnimator>()->ResetAnimator(); // the piece may still blink from crossing other cells
    Fix(*piece, cell);
    piece->MoveFirst(); // behind the waiting pieces and the next one carried
    Tween::Punch(*piece);
    OnPiecePlaced.Raise();
    UnholdPiece();
    if (++_placed < int(Pieces().size()))
        PageSounds::Effect(PiecePlacedSound);
    else
        Complete();
}

void PPPuzzleController::ShowAnotherPiece()
{
    std::vector<Ref<Object>> hidden = Pieces();
    std::erase_if(hidden, [](Ref<Object> piece) { return piece->IsOn(); });
    if (hidden.empty())
        return;
    Object& next = *hidden[Random::Whole(0, int(hidden.size()))];
    next.Show();
    next.SetScale(0);
    Grow(next, _waitingScale);
}

// ---- the end ----

void PPPuzzleController::Complete()
{
    PageSounds::Effect(PuzzleCompletionSound);
    OnPuzzleComplete.Raise();
    if (!ActualImageOnPuzzleComplete)
        return;
    HideAllPieces();
    ShowGuide(false);
    ActualImage->Owner().SetAnchored({});
    ActualImage->Show();
    _ending = Start(GoToNextPage());
}

Routine PPPuzzleController::GoToNextPage()
{
    QuitButton::IsPauseEnabled.Raise(false); // greys out Back, so that the child gets the stars before leaving
    if (PageActivity::Instance)
        PageActivity::Instance->Solved();
    co_await Seconds(2);
    if (CameraAnimator)
        CameraAnimator->SwitchOn(true);
    co_await Seconds(4);
    if (PageActivity::Instance)
        PageActivity::Instance->ShowWinScreen();
}

}
