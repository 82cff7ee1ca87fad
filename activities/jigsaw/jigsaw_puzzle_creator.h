#pragma once
#include "activities/jigsaw/cutting/puzzle_piece_maker.h"
#include "engine/draw/texture.h"

namespace jigsaw {

/// The board of a jigsaw puzzle. It shows the whole picture in grey, and makes a puzzle piece for each cell. Every
/// piece is a copy of the board's child object "Piece".
class JigsawPuzzleCreator : public Component {
public:
    void HideAllPieces();
    void ShowAllPieces();

    /// In the order of the cells; empty if the picture couldn't be cut.
    const std::vector<Ref<Object>>& Pieces() const { return _puzzlePieces; }
    Point CellSize() const;
    Point MiddleOfCell(int cell) const; // a position relative to the board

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
    bool UseFilePath = false; // true: the puzzle was cut in advance, and is in the file PMFilePath
    std::string PMFilePath;
    std::vector<Picture> JointMaskImage;
    int PiecesInRow = 3, PiecesInCol = 3; // replaced by the numbers in the puzzle file, if there is one
    bool DisplayCompletedImage = true;

    std::optional<PuzzlePieceMaker> _puzzlePieceMaker;
    std::vector<Ref<Object>> _puzzlePieces;

    DESCRIBE(JigsawPuzzleCreator, Component, PuzzleImage, UseFilePath, PMFilePath, JointMaskImage, PiecesInRow,
             PiecesInCol, DisplayCompletedImage, HideAllPieces, ShowAllPieces)
};

}
