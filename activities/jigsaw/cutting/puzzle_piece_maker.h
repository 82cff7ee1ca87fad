#pragma once
#include "activities/jigsaw/cutting/piece_info.h"
#include "activities/jigsaw/cutting/pixels.h"
#include <array>

namespace jigsaw {

/// A picture cut into a grid of pieces with tabs and sockets. Rows count from the bottom. If it can't be cut, or its
/// file is of another version, it logs why and holds no pieces.
class PuzzlePieceMaker {
public:
    /// Cuts the picture at once. Each jointMaskImage is a white square with the shape of one tab in black, which points
    /// left from the right edge.
    PuzzlePieceMaker(PixelBox image, std::vector<PixelBox> jointMaskImage, int noOfPiecesInRow, int noOfPiecesInCol);

    // Puzzle files hold a picture that was cut in advance. Reading throws if one is missing or damaged.
    static PuzzlePieceMaker LoadData(std::string_view filePath);
    static PuzzlePieceMaker LoadStreamData(std::string_view bytes);
    [[nodiscard]] bool SaveData(std::string_view filePath) const;
    static std::string PackedPath(std::string_view filePath); // where the app keeps the file of this name
#ifdef __EMSCRIPTEN__
    static inline bool IsPMFileSupportedPlatform = false; // a web page has to fetch puzzle files
#else
    static inline bool IsPMFileSupportedPlatform = true;
#endif

    const std::vector<SPieceInfo>& Pieces() const { return _pieces; } // in the order of their ids
    int NoOfPiecesInRow() const { return _columns; }
    int NoOfPiecesInCol() const { return _rows; }
    int PieceWidthWithoutJoint() const { return _cell._x; }
    int PieceHeightWithoutJoint() const { return _cell._y; }

    const PixelBox& PuzzleOriginalImage() const { return _original; }
    const PixelBox& PuzzleImage() const { return _image; } // transparent wherever there is a tab
    const PixelBox& JointsMaskImage(EJointPosition side) const { return _tabs[size_t(side)]; } // only that side's tabs
    const PixelBox& CreatedBackgroundImage() const { return _background; }
    const std::vector<PixelBox>& JointMasks() const { return _jointMask; }

    /// One piece with its tabs, its cell in the middle. It overlaps its neighbours by a pixel, so that no seam shows.
    PixelBox PictureOfPiece(int id) const;

private:
    struct Tab {
        std::array<PixelBox, 4> _pointing; // the tab turned to each EJointPosition, in its size on the picture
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
    std::array<PixelBox, 4> _tabs; // by EJointPosition
};

}
