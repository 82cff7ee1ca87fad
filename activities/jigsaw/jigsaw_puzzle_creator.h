#pragma once
#include "activities/jigsaw/cutting/puzzle_piece_maker.h"
#include "engine/draw/texture.h"

namespace jigsaw {

/// The board. It fills its rectangle with the picture in grey, and makes a copy of its child "Piece" for each cell.
class JigsawPuzzleCreator : public Component {
public:
    void HideAllPieces();
    void ShowAllPieces();

    const std::vector<Ref<Object>>& Pieces() const { return _puzzlePieces; } // in cell order; empty if cutting failed
    Point CellSize() const;
    Point MiddleOfCell(int cell) const; // relative to the board

protected:
    void OnStart() override { Start(Build()); }
    virtual Routine Build();
    void ShowGuide(bool shown);
    Texture WholePicture() const;

private:
    Routine ReadFile();
    void Cut();
    Object& MakePiece(const Object& original, int cell);

    Picture PuzzleImage;
    bool UseFilePath = false; // the puzzle was cut in advance, and is in PMFilePath
    std::string PMFilePath;
    std::vector<Picture> JointMaskImage;
    int PiecesInRow = 3, PiecesInCol = 3; // a puzzle file brings its own numbers
    bool DisplayCompletedImage = true;

    std::optional<PuzzlePieceMaker> _puzzlePieceMaker;
    std::vector<Ref<Object>> _puzzlePieces;

    DESCRIBE(JigsawPuzzleCreator, Component, PuzzleImage, UseFilePath, PMFilePath, JointMaskImage, PiecesInRow,
             PiecesInCol, DisplayCompletedImage, HideAllPieces, ShowAllPieces)
};

}
