#include "ink.h"
#include "font_file.h"
#include <algorithm>
#include <cmath>

namespace engine {

namespace {

/// The outlines of several letters, in 1/64 pixels. FreeType limits the number of points in an outline, so a long line
/// of text needs several sheets.
class Sheet {
public:
    bool HasRoomFor(const GlyphOutline& outline) const { return _points.size() + outline._points.size() < 30000; }

    void Add(const GlyphOutline& outline, float scale, Point at)
    {
        const auto base = short(_points.size());
        for (const FT_Vector& point : outline._points)
            _points.push_back(
                {std::lround(float(point.x) * scale + at._x), std::lround(float(point.y) * scale + at._y)});
        _tags.insert(_tags.end(), outline._tags.begin(), outline._tags.end());
        for (const short end : outline._ends)
            _ends.push_back(short(end + base));
    }
    void AddBar(float left, float right, float bottom, float top)
    {
        GlyphOutline bar;
        for (const Point corner : {Point{left, bottom}, {left, top}, {right, top}, {right, bottom}})
            bar._points.push_back({std::lround(corner._x), std::lround(corner._y)});
        bar._tags.assign(4, FT_CURVE_TAG_ON);
        bar._ends = {3};
        Add(bar, 1, {});
    }
    FT_Outline Whole()
    {
        FT_Outline outline{};
        outline.n_points = short(_points.size());
        outline.n_contours = short(_ends.size());
        outline.points = _points.data();
        // These casts are for newer versions of FreeType, which declare both arrays with unsigned types.
        outline.tags = reinterpret_cast<decltype(outline.tags)>(_tags.data());
        outline.contours = reinterpret_cast<decltype(outline.contours)>(_ends.data());
        return outline;
    }

private:
    std::vector<FT_Vector> _points;
    std::vector<char> _tags;
    std::vector<short> _ends;
};

void Embolden(FT_Outline& outline, float em)
{
    const auto strength = FT_Pos(em / 24);
    FT_Outline_Embolden(&outline, strength);
    FT_Outline_Translate(&outline, -strength / 2, -strength / 2);
}

std::vector<Sheet> Collect(Typeface& face, const TextQuad* first, const TextQuad* last, Point origin, float em,
                           float pixels)
{
    std::vector<Sheet> sheets(1);
    for (const TextQuad* quad = first; quad != last; ++quad) {
        const GlyphOutline& outline = face.File().Look(quad->_code)._outline;
        if (!sheets.back().HasRoomFor(outline))
            sheets.emplace_back();
        sheets.back().Add(outline, em / OutlineUnits,
                          {(quad->_pen._x - origin._x) * pixels * 64, (quad->_pen._y - origin._y) * pixels * 64});
    }
    return sheets;
}

/// Adds a line below the letters, but above the lower ends of most marks.
void Underline(Sheet& sheet, const TextQuad* first, const TextQuad* last, Point origin, float em, float pixels)
{
    float left = INFINITY, right = -INFINITY;
    for (const TextQuad* quad = first; quad != last; ++quad) {
        left = std::min(left, quad->_box._x);
        right = std::max(right, quad->_box._x + quad->_box._width);
    }
    if (left < right)
        sheet.AddBar((left - origin._x) * pixels * 64, (right - origin._x) * pixels * 64, -0.21f * em, -0.15f * em);
}

/// The outlines in the given style, without empty sheets.
std::vector<FT_Outline> Styled(std::vector<Sheet>& sheets, InkStyle style, float em)
{
    constexpr FT_Matrix Slant{0x10000, 0x3333, 0, 0x10000};
    std::vector<FT_Outline> outlines;
    for (Sheet& sheet : sheets) {
        FT_Outline outline = sheet.Whole();
        if (!outline.n_points)
            continue;
        if (style._bold)
            Embolden(outline, em);
        if (style._italic)
            FT_Outline_Transform(&outline, &Slant);
        outlines.push_back(outline);
    }
    return outlines;
}

FT_BBox BoxAround(const std::vector<FT_Outline>& outlines)
{
    FT_BBox all{INT_MAX, INT_MAX, INT_MIN, INT_MIN};
    for (const FT_Outline& outline : outlines) {
        FT_BBox box;
        FT_Outline_Get_CBox(&outline, &box);
        all = {std::min(all.xMin, box.xMin), std::min(all.yMin, box.yMin), std::max(all.xMax, box.xMax),
               std::max(all.yMax, box.yMax)};
    }
    return all;
}

/// With some 200 letters at once FreeType gives up on the way. Then each half of the picture is drawn by itself.
void Draw(FT_Outline outline, FT_Bitmap bitmap)
{
    if (FT_Outline_Get_Bitmap(Freetype(), &outline, &bitmap) != FT_Err_Raster_Overflow || bitmap.width < 2)
        return;
    const unsigned half = bitmap.width / 2;
    FT_Bitmap left = bitmap, right = bitmap;
    left.width = half, right.width -= half, right.buffer += half;
    Draw(outline, left);
    FT_Outline_Translate(&outline, -FT_Pos(half) * 64, 0);
    Draw(outline, right);
    FT_Outline_Translate(&outline, FT_Pos(half) * 64, 0);
}

Ink Fill(std::vector<FT_Outline> outlines)
{
    const FT_BBox box = BoxAround(outlines); // in 64ths of a pixel
    Ink ink;
    ink._left = int(box.xMin >> 6), ink._bottom = int(box.yMin >> 6);
    ink._width = int((box.xMax + 63) >> 6) - ink._left, ink._height = int((box.yMax + 63) >> 6) - ink._bottom;
    ink._coverage.resize(size_t(ink._width) * size_t(ink._height));
    FT_Bitmap bitmap{};
    bitmap.width = unsigned(ink._width), bitmap.rows = unsigned(ink._height);
    bitmap.pitch = -ink._width; // lowest row first
    bitmap.buffer = ink._coverage.data();
    bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
    bitmap.num_grays = 256;
    for (FT_Outline& outline : outlines) {
        FT_Outline_Translate(&outline, -ink._left * 64, -ink._bottom * 64);
        Draw(outline, bitmap);
    }
    return ink;
}

}

Ink DrawLetters(Typeface& face, const TextQuad* first, const TextQuad* last, Point origin, float size, float pixels,
                InkStyle style)
{
    const float em = size * pixels * 64;
    std::vector<Sheet> sheets = Collect(face, first, last, origin, em, pixels);
    if (style._underline)
        Underline(sheets.back(), first, last, origin, em, pixels);
    std::vector<FT_Outline> outlines = Styled(sheets, style, em);
    return outlines.empty() ? Ink() : Fill(std::move(outlines));
}

}
