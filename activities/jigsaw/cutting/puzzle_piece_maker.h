#pragma once
#include "activities/jigsaw/cutting/piece_info.h"
#include "activities/jigsaw/cutting/pixels.h"
#include <array>

namespace jigsaw {

/// Cuts a picture into a grid of puzzle pieces with tabs and sockets, or reads such pieces from a puzzle file. The
/// lowest row is row 0.
///
/// Pieces() is empty if the picture can't be cut, or if the puzzle file was written by another version of the app. The
/// log then says why.
class PuzzlePieceMaker {
public:
    /// Cuts the picture at once. `jointMaskImage` contains the shapes that tabs can have. Each shape is a square
    /// picture of a black tab on white. The tab has to start at the right edge and point to the left.
    PuzzlePieceMaker(PixelBox image, std::vector<PixelBox> jointMaskImage, int noOfPiecesInRow, int noOfPiecesInCol);

    // A puzzle file contains a picture that was cut in advance. The two functions that read it throw an exception if
    // the file is missing or damaged.
    static PuzzlePieceMaker LoadData(std::string_view filePath);
    static PuzzlePieceMaker LoadStreamData(std::string_view bytes);
    [[nodiscard]] bool SaveData(std::string_view filePath) const;
    /// Returns the path of the puzzle file in the app's folder StreamingAssets. Only the file's name is taken from
    /// `filePath`; folders in it are ignored.
    static std::string PackedPath(std::string_view filePath);
#ifdef __EMSCRIPTEN__
    /// A web page can't read puzzle files directly: it has to fetch them.
    static inline bool IsPMFileSupportedPlatform = false;
#else
    static inline bool IsPMFileSupportedPlatform = true;
#endif

    const std::vector<SPieceInfo>& Pieces() const { return _pieces; } // in the order of their ids
    int NoOfPiecesInRow() const { return _columns; }
    int NoOfPiecesInCol() const { return _rows; }
    int PieceWidthWithoutJoint() const { return _cell._x; }
    int PieceHeightWithoutJoint() const { return _cell._y; }

    const PixelBox& PuzzleOriginalImage() const { return _original; }
    const PixelBox& PuzzleImage() const { return _image; } // the picture with a transparent hole for each socket
    /// Returns a picture that contains only the tabs that point to this side. The rest is transparent.
    const PixelBox& JointsMaskImage(EJointPosition side) const { return _tabs[size_t(side)]; }
    const PixelBox& CreatedBackgroundImage() const { return _background; }
    const std::vector<PixelBox>& JointMasks() const { return _jointMask; }

    /// Returns a picture of one piece with its tabs. The middle of the picture is the middle of the piece's cell. The
    /// piece is drawn a pixel too large on all sides, so that no gap shows between neighbouring pieces.
    PixelBox PictureOfPiece(int id) const;

private:
    struct Tab {
        /// The shape of the tab, scaled for this picture and turned to each of the four sides. The index is an
        /// EJointPosition.
        std::array<PixelBox, 4> _pointing;
        Pixel _recordedSize;
    };

    PuzzlePieceMaker() = default;
    void GenerateJigsawPieces();
    Pixel TabSize(const PixelBox& shape) const;
    Tab Prepare(const PixelBox& shape) const;
    void CutOut(const PixelBox& tab, int id, EJointPosition side);
    Pixel CornerOf(int id) const { return {id % _columns * _cell._x, id / _columns * _cell._y}; }
    Pixel Margin() const;
    std::vector<uint8_t> ShapeOf(int id, Pixel corner, Pixel size) const;
    void Read(std::string_view bytes);

    std::vector<SPieceInfo> _pieces;
    std::vector<PixelBox> _jointMask;
    int _columns = 0, _rows = 0;
    Pixel _cell;
    PixelBox _original, _image, _background;
    std::array<PixelBox, 4> _tabs; // the index is an EJointPosition
};

}
