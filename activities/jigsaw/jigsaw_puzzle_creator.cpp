#include "activities/jigsaw/jigsaw_puzzle_creator.h"
#include "activities/jigsaw/cutting/web_pm_file_loader.h"
#include "activities/page/common/shell/page_activity.h"
#include "engine/ui/image.h"
#include <algorithm>
#include <stdexcept>

namespace jigsaw {

namespace {
PixelBox PixelsOf(Picture picture)
{
    const Texture texture = Texture::Of(picture);
    return texture ? PixelBox{texture.Width(), texture.Height(), texture.Pixels()} : PixelBox{};
}

Texture TextureOf(const PixelBox& picture)
{
    return Texture::FromPixels(picture._width, picture._height, picture._rgba.data());
}

void GiveUp()
{
    if (PageActivity::Instance)
        PageActivity::Instance->GiveUp();
}
}

Routine JigsawPuzzleCreator::Build()
{
    if (UseFilePath)
        co_await ReadFile();
    else
        Cut();
    if (!_puzzlePieceMaker || _puzzlePieceMaker->Pieces().empty())
        co_return GiveUp();

    PiecesInRow = _puzzlePieceMaker->NoOfPiecesInRow();
    PiecesInCol = _puzzlePieceMaker->NoOfPiecesInCol();
    Get<Image>()->SetTexture(TextureOf(_puzzlePieceMaker->CreatedBackgroundImage()));
    ShowGuide(true);
    const Object& original = *Find("Piece");
    for (const SPieceInfo& piece : _puzzlePieceMaker->Pieces())
        _puzzlePieces.push_back(&MakePiece(original, piece.ID()));
}

void JigsawPuzzleCreator::Cut()
{
    std::vector<PixelBox> shapes;
    for (const Picture& shape : JointMaskImage)
        shapes.push_back(PixelsOf(shape));
    _puzzlePieceMaker.emplace(PixelsOf(PuzzleImage), std::move(shapes), PiecesInRow, PiecesInCol);
}

Routine JigsawPuzzleCreator::ReadFile()
{
    const bool isDirect = PuzzlePieceMaker::IsPMFileSupportedPlatform;
    const Ref<WebPmFileLoader> loader = Get<WebPmFileLoader>();
    if (!isDirect) {
        if (!loader)
            co_return LogError("Prefab not set correctly");
        co_await loader->LoadFileToStream(PMFilePath);
        if (!loader->PMFileStream)
            co_return LogError("File loading failed");
    }
    try {
        _puzzlePieceMaker =
            isDirect ? PuzzlePieceMaker::LoadData(PMFilePath) : PuzzlePieceMaker::LoadStreamData(*loader->PMFileStream);
    } catch (const std::runtime_error& error) {
        LogError("Please check if you have provided correct file path : {}", error.what());
        GiveUp();
        Destroy();
    }
}

/// The piece is as large as its cell; its child "Face" also has room for the tabs.
Object& JigsawPuzzleCreator::MakePiece(const Object& original, int cell)
{
    const PixelBox picture = _puzzlePieceMaker->PictureOfPiece(cell);
    const Point cells{float(picture._width) / float(_puzzlePieceMaker->PieceWidthWithoutJoint()),
                      float(picture._height) / float(_puzzlePieceMaker->PieceHeightWithoutJoint())};
    Object& piece = Copy(original, &Owner());
    piece._name = Name("Piece" + std::to_string(cell));
    piece.SetSize(CellSize());
    Image& face = *piece.Find<Image>("Face");
    face.Owner().SetSize(CellSize() * cells);
    face.SetTexture(TextureOf(picture));
    piece.Show();
    return piece;
}

Point JigsawPuzzleCreator::CellSize() const
{
    return {Owner().Size()._x / float(PiecesInRow), Owner().Size()._y / float(PiecesInCol)};
}

Point JigsawPuzzleCreator::MiddleOfCell(int cell) const
{
    const Point place{float(cell % std::max(PiecesInRow, 1)) + 0.5f, float(cell / std::max(PiecesInRow, 1)) + 0.5f};
    return place * CellSize() - Owner().Size() / 2;
}

void JigsawPuzzleCreator::ShowGuide(bool shown) { Get<Image>()->SwitchOn(shown && DisplayCompletedImage); }

Texture JigsawPuzzleCreator::WholePicture() const { return TextureOf(_puzzlePieceMaker->PuzzleOriginalImage()); }

void JigsawPuzzleCreator::HideAllPieces()
{
    for (const Ref<Object>& piece : _puzzlePieces)
        piece->Hide();
}

void JigsawPuzzleCreator::ShowAllPieces()
{
    for (const Ref<Object>& piece : _puzzlePieces)
        piece->Show();
}

}
