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

/// The game on the board: offers the pieces, takes each that comes onto its own cell, and ends the activity.
class PPPuzzleController final : public UserControlledJigsawPuzzle, public HintProvider, public MustBeOn {
public:
    void PiecePlaceFound(int cell); // the held piece has reached its own cell
    void RefusePiece(Object& piece);
    bool HasLoosePiece() const;
    int NoOfPiecesPlaced() const { return _placed; }
    HintSequence GetHints() override;

    // For the scene's buttons.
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
    bool ActualImageOnPuzzleComplete = true; // if false, a listener of OnPuzzleComplete has to end the game
    bool AnimateColorOnWrongPiece = true;
    Colour WrongPieceAnimationColor{1, 0, 0, 1};
    float BlinkSpeed = 0.1f;
    int NoOfTimesToBlink = 2;
    Clip PiecePlacedSound, WrongPlacementSound, PiecePickupSound, PuzzleCompletionSound;
    Event<> OnPuzzleComplete, OnPiecePlaced;
    Ref<Object> PositionHolder; // its children are the places around the board
    Needed<Image> ActualImage;
    Ref<Animator> CameraAnimator; // switched on for the last look at the picture
    float _waitingScale = 1;      // of a piece beside the board
    Colour _rim;                  // of a piece that isn't placed yet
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
