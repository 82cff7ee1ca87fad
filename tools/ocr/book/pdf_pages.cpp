#include "tools/ocr/book/pdf_pages.h"
#include "engine/device/pdf.h"
#include "engine/draw/pictures/resize.h"
#include "engine/scene/workers/on_worker.h"
#include "engine/storage/files.h"

namespace ocr {

static constexpr const char* Unfinished = "BookImport";

PixelSize PictureSizeOf(Point points)
{
    constexpr int LeastHeight = 1024;
    if (points._y > 0 && points._y < LeastHeight)
        return {int(double(points._x) * LeastHeight / points._y), LeastHeight};
    return {int(points._x), int(points._y)};
}

static bool Read(const std::string& file, PixelBox& picture)
{
    std::string bytes;
    return Files::Read(file, bytes) && ReadPicture(bytes, picture);
}

static bool Write(const std::string& file, const PixelBox& picture)
{
    return Files::Write(file, WritePng(picture._width, picture._height, picture._rgba.data()));
}

static PixelBox Half(const PixelBox& whole, int firstColumn)
{
    PixelBox half{whole._width / 2, whole._height, {}};
    for (int row = 0; row < whole._height; ++row) {
        const auto from = whole._rgba.begin() + 4 * (ptrdiff_t(row) * whole._width + firstColumn);
        half._rgba.insert(half._rgba.end(), from, from + 4 * half._width);
    }
    return half;
}

/// Cuts the picture of two facing pages in half. `spread` keeps the right page, which comes first in an Arabic book,
/// and `next` gets the left one.
static bool Split(const std::string& spread, const std::string& next)
{
    PixelBox whole;
    return Read(spread, whole) && whole._width > 1 && Write(spread, Half(whole, whole._width / 2)) &&
           Write(next, Half(whole, 0));
}

static bool Copy(const std::string& from, const std::string& to)
{
    std::string bytes;
    return Files::Read(from, bytes) && Files::Write(to, bytes);
}

static Answer<int> RenderAside(std::string pdf, PdfLayout layout, Function<void(float)> progress)
{
    const std::vector<Point> sheets = co_await Pdf::PageSizes(pdf);
    int pictures = 0;
    for (size_t sheet = 0; sheet < sheets.size(); ++sheet) {
        const PixelSize size = PictureSizeOf(sheets[sheet]);
        const std::string file = Files::Join(Unfinished, PictureName(pictures++));
        if (!co_await Pdf::PageToPng(pdf, int(sheet), size.width, size.height, file))
            co_return 0;
        if (layout == PdfLayout::Spreads && sheet > 0 && sheet + 1 < sheets.size()) {
            const std::string next = Files::Join(Unfinished, PictureName(pictures++));
            if (!co_await OnWorker<bool>([file, next] { return Split(file, next); }))
                co_return 0;
        }
        progress(float(sheet + 1) / float(sheets.size()));
    }
    co_return pictures;
}

Answer<int> RenderPdf(std::string pdf, std::string bookName, PdfLayout layout, Function<void(float)> progress)
{
    const Draft draft{bookName};
    if (draft.Folder().empty())
        co_return 0;
    progress(0);
    const int pictures = co_await RenderAside(pdf, layout, progress);
    const std::string copy = Files::Join(Unfinished, "book.pdf");
    bool isWhole = pictures > 0 && co_await OnWorker<bool>([pdf, copy] { return Copy(pdf, copy); });
    // All files are moved in one frame, so that closing the tool can't leave half of them behind.
    for (int page = 0; isWhole && page < pictures; ++page)
        isWhole = Files::Move(Files::Join(Unfinished, PictureName(page)), draft.Picture(page));
    isWhole = isWhole && Files::Move(copy, draft.PdfFile());
    Files::Delete(Unfinished);
    co_return isWhole ? pictures : 0;
}

Answer<bool> IsPicture(std::string file)
{
    co_return co_await OnWorker<bool>([file] {
        PixelBox pixels;
        return Read(file, pixels);
    });
}

Answer<bool> FitPicture(std::string picture, std::string likeThis, std::string to)
{
    co_return co_await OnWorker<bool>([picture, likeThis, to] {
        PixelBox pixels, model;
        if (!Read(picture, pixels))
            return false;
        if (Read(likeThis, model) && (model._width != pixels._width || model._height != pixels._height))
            pixels = Resized(pixels, model._width, model._height);
        return Write(to, pixels);
    });
}

}
