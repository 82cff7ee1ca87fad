#pragma once
#include "activities/jigsaw/cutting/puzzle_piece_maker.h"
#include "engine/draw/texture.h"

namespace jigsaw {

/// The board. It fills its rectangle with the picture in grey, and makes a copy of its child "Piece" for each cell.
class JigsawPuzzleCreator : public Component {
public:
    void HideAllPieces();
    void ShowAllPieces();

    const std::vector<Ref<Object>>& Pieces() const { return _puzzlePieces; } // by their cells; none if it failed
    Point CellSize() const;
    Point MiddleOfCell(int cell) const; // seen from the board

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
    bool UseFilePath = false; // it has been cut in advance
    std::string PMFilePath;
    std::vector<Picture> JointMaskImage;
    int PiecesInRow = 3, PiecesInCol = 3; // a file brings its own
    bool DisplayCompletedImage = true;

    std::optional<PuzzlePieceMaker> _puzzlePieceMaker;
    std::vector<Ref<Object>> _puzzlePieces;

    DESCRIBE(JigsawPuzzleCreator, Component, PuzzleImage, UseFilePath, PMFilePath, JointMaskImage, PiecesInRow,
             PiecesInCol, DisplayCompletedImage, HideAllPieces, ShowAllPieces)
};

}
