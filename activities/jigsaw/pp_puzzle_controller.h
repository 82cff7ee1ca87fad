#pragma once
#include "activities/jigsaw/user_controlled_jigsaw_puzzle.h"
#include "content/hints/hint.h"
#include "engine/motion/animator.h"
#include "engine/scene/must_be_on.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/ui/image.h"

namespace jigsaw {

class ObjectsVerticalSlider;

enum class EPieceDisplayMode { ShowOnePieceAtATime, LeftSliderWithPieces, AroundPieces };
DESCRIBE_ENUM(EPieceDisplayMode, ShowOnePieceAtATime, LeftSliderWithPieces, AroundPieces)

/// The game on a puzzle's board. It offers the pieces to the child. When a piece reaches its own cell, the piece stays
/// there, and the child can't move it any more. After the last piece the activity ends.
class PPPuzzleController final : public UserControlledJigsawPuzzle, public HintProvider, public MustBeOn {
public:
    void PiecePlaceFound(int cell);  // call it when the piece that the child holds has reached its own cell
    void RefusePiece(Object& piece); // call it when a piece is on a wrong cell: the piece blinks
    bool HasLoosePiece() const;      // true if the child can still move a piece
    int NoOfPiecesPlaced() const { return _placed; }
    HintSequence GetHints() override;

    // The scene's buttons call these.
    void Reset();
    void ShufflePiecesInPlace();
    void MoveSliderUp();
    void MoveSliderDown();
    void PlayWrongPlacementSound();
    void ToggleActualImageOnPuzzleComplete(bool value) { ActualImageOnPuzzleComplete = value; }

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnCreate() override;
    Routine Build() override;
    void PickUp(Object& piece);
    void LetGo(Object& piece) override;
    void Loosen(Object& piece);
    void Fix(Object& piece, int cell);
    Routine SetPosition();
    void ShowAnotherPiece();
    void Complete();
    Routine GoToNextPage();
    bool CanSlide() const;

    EPieceDisplayMode PiecesDisplayMode{};
    bool ShufflePieces = true;
    /// True: shows the whole picture at the end, then the win screen; false: a listener of OnPuzzleComplete has to end
    /// the game.
    bool ActualImageOnPuzzleComplete = true;
    bool AnimateColorOnWrongPiece = true;
    Colour WrongPieceAnimationColor{1, 0, 0, 1};
    float BlinkSpeed = 0.1f;
    int NoOfTimesToBlink = 2;
    Clip PiecePlacedSound, WrongPlacementSound, PiecePickupSound, PuzzleCompletionSound;
    Event<> OnPuzzleComplete, OnPiecePlaced;
    Ref<Object> PositionHolder; // its child objects mark the places around the board where the pieces wait
    Needed<Image> ActualImage;
    Ref<Animator> CameraAnimator; // moves the camera at the end, while the child sees the whole picture
    float _waitingScale = 1;      // the scale of a piece that isn't placed yet
    Colour _rim;                  // the colour of the outline around a piece that isn't placed yet
    Point _rimWidth;

    Ref<ObjectsVerticalSlider> _slider;
    int _placed = 0;
    Ref<Job> _scattering, _ending;

    DESCRIBE(PPPuzzleController, UserControlledJigsawPuzzle, PiecesDisplayMode, ShufflePieces,
             ActualImageOnPuzzleComplete, AnimateColorOnWrongPiece, WrongPieceAnimationColor, BlinkSpeed,
             NoOfTimesToBlink, PiecePlacedSound, WrongPlacementSound, PiecePickupSound, PuzzleCompletionSound,
             OnPuzzleComplete, OnPiecePlaced, PositionHolder, ActualImage, CameraAnimator, _waitingScale, _rim,
             _rimWidth, Reset, ShufflePiecesInPlace, MoveSliderUp, MoveSliderDown, PlayWrongPlacementSound,
             ToggleActualImageOnPuzzleComplete)
};

}
