// A puzzle file consists of numbers and pictures. A number has four bytes, the lowest first. A picture is a PNG file
// with its length in front. The file contains, in this order:
// - the version, the columns, the rows, and the width and height of a cell
// - the whole picture, the picture with a hole for each socket, and the whole picture in grey
// - four pictures that contain only tabs: one for each side to which tabs point, in the order of StoredSides
// - the number of joint shapes, and a picture of each shape
// - for each piece: its id, its number of joints, and the type, width, height and side of each joint
#include "activities/jigsaw/cutting/puzzle_piece_maker.h"
#include "engine/storage/files.h"
#include <climits>
#include <stdexcept>

namespace jigsaw {

using enum EJointPosition;

namespace {
constexpr int Version = 6640331;
constexpr EJointPosition StoredSides[] = {Top, Bottom, Left, Right};
constexpr int MostPiecesInLine = 100, MostShapes = 32, LongestSide = 4096, LongestShapeSide = 1024;

class Writer {
public:
    void Numbers(std::initializer_list<int> numbers)
    {
        for (const int number : numbers)
            for (int shift = 0; shift < 32; shift += 8)
                _bytes += char(number >> shift);
    }
    void Png(const PixelBox& picture)
    {
        const std::string png = WritePng(picture._width, picture._height, picture._rgba.data());
        Numbers({int(png.size())});
        _bytes += png;
    }
    std::string _bytes;
};

/// Trusts nothing in the file: throws if anything is out of bounds.
class Reader {
public:
    explicit Reader(std::string_view bytes) : _rest(bytes) {}

    int Number(const char* what, int least, int most)
    {
        uint32_t bits = 0;
        const std::string_view bytes = Take(4);
        for (int i = 0; i < 4; ++i)
            bits |= uint32_t(uint8_t(bytes[i])) << 8 * i;
        Require(int(bits) >= least && int(bits) <= most, what);
        return int(bits);
    }
    PixelBox Png(int longestSide)
    {
        const std::string_view png = Take(Number("picture length", 1, INT_MAX));
        int width = 0, height = 0;
        Require(ReadPictureSize(png, width, height) && width <= longestSide && height <= longestSide, "picture size");
        PixelBox picture;
        Require(ReadPicture(png, picture), "picture");
        return picture;
    }
    PixelBox PngAsLargeAs(const PixelBox& other)
    {
        PixelBox picture = Png(LongestSide);
        Require(picture._width == other._width && picture._height == other._height, "layer size");
        return picture;
    }
    SPieceInfo Piece(int id)
    {
        SPieceInfo piece(Number("piece id", id, id));
        for (int joints = Number("joint count", 0, 4); joints > 0; --joints) {
            SJointInfo joint;
            joint._jointType = EJointType(Number("joint type", 0, 1));
            joint._jointWidth = Number("joint width", 0, LongestSide);
            joint._jointHeight = Number("joint height", 0, LongestSide);
            joint._jointPosition = EJointPosition(Number("joint position", 0, 3));
            piece.AddJoint(joint);
        }
        return piece;
    }
    static void Require(bool holds, const char* what)
    {
        if (!holds)
            throw std::runtime_error(std::string("Exception in load data 2: impossible ") + what);
    }

private:
    std::string_view Take(size_t count)
    {
        Require(count <= _rest.size(), "length: the file ends too soon");
        const std::string_view taken = _rest.substr(0, count);
        _rest.remove_prefix(count);
        return taken;
    }
    std::string_view _rest;
};
}

bool PuzzlePieceMaker::SaveData(std::string_view filePath) const
{
    if (_pieces.empty()) {
        LogError("Error saving data class may into be created properly");
        return false;
    }
    Writer file;
    file.Numbers({Version, _columns, _rows, _cell._x, _cell._y});
    for (const PixelBox* picture : {&_original, &_image, &_background})
        file.Png(*picture);
    for (const EJointPosition side : StoredSides)
        file.Png(JointsMaskImage(side));
    file.Numbers({int(_jointMask.size())});
    for (const PixelBox& shape : _jointMask)
        file.Png(shape);
    for (const SPieceInfo& piece : _pieces) {
        file.Numbers({piece.ID(), piece.TotalJoints()});
        for (const SJointInfo& joint : piece.GetJoints())
            file.Numbers({int(joint._jointType), joint._jointWidth, joint._jointHeight, int(joint._jointPosition)});
    }
    return Files::Write(filePath, file._bytes);
}

std::string PuzzlePieceMaker::PackedPath(std::string_view filePath)
{
    const std::string_view name = filePath.substr(filePath.find_last_of("/\\") + 1);
    return std::string(PackedFolder) + "StreamingAssets/" + std::string(name);
}

PuzzlePieceMaker PuzzlePieceMaker::LoadData(std::string_view filePath)
{
    const std::string path = PackedPath(filePath);
    Log("Loading file from {}", path);
    std::string bytes;
    if (!Files::Read(path, bytes))
        throw std::runtime_error(path + " can't be read");
    return LoadStreamData(bytes);
}

PuzzlePieceMaker PuzzlePieceMaker::LoadStreamData(std::string_view bytes)
{
    PuzzlePieceMaker maker;
    maker.Read(bytes);
    return maker;
}

void PuzzlePieceMaker::Read(std::string_view bytes)
{
    Reader file(bytes);
    if (file.Number("version", INT_MIN, INT_MAX) != Version)
        return LogError("Error reading file. Make sure this file is created with the current version");

    _columns = file.Number("number of columns", 2, MostPiecesInLine);
    _rows = file.Number("number of rows", 2, MostPiecesInLine);
    _cell = {file.Number("piece width", 1, LongestSide), file.Number("piece height", 1, LongestSide)};
    _original = file.Png(LongestSide);
    Reader::Require(_cell._x == _original._width / _columns && _cell._y == _original._height / _rows, "piece size");
    _image = file.PngAsLargeAs(_original);
    _background = file.PngAsLargeAs(_original);
    for (const EJointPosition side : StoredSides)
        _tabs[size_t(side)] = file.PngAsLargeAs(_original);
    for (int shapes = file.Number("number of joint shapes", 1, MostShapes); shapes > 0; --shapes)
        _jointMask.push_back(file.Png(LongestShapeSide));
    for (int id = 0; id < _columns * _rows; ++id)
        _pieces.push_back(file.Piece(id));
}

}
