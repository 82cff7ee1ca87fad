#include "school/recognition/page_words.h"
#include <algorithm>
#include <map>
#include <png.h>

namespace school {

void Area::Include(const Area& other)
{
    *this = {std::min(_left, other._left), std::min(_top, other._top), std::max(_right, other._right),
             std::max(_bottom, other._bottom)};
}

std::optional<GreyPage> ReadGreyPage(std::string_view png)
{
    constexpr uint64_t MostPixels = 50'000'000;
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&image, png.data(), png.size()))
        return {};
    if (uint64_t(image.width) * image.height > MostPixels) {
        png_image_free(&image);
        return {};
    }
    image.format = PNG_FORMAT_GRAY;
    GreyPage page{int(image.width), int(image.height), std::vector<uint8_t>(PNG_IMAGE_SIZE(image), 255)};
    return png_image_finish_read(&image, nullptr, page._light.data(), 0, nullptr) ? std::optional(std::move(page))
                                                                                  : std::nullopt;
}

namespace {

constexpr uint8_t LightestInk = 140;

struct Spot {
    int _x, _y;
};

/// Connected ink: joined letters, a dot, a mark, or a piece of a picture.
struct Blot : Area {
    std::vector<Spot> _spots;
    int _rim = 0; // edges of its pixels that border on paper
    bool _isTaken = false;

    float Thickness() const { return 2.f * float(_spots.size()) / float(_rim); }
    /// The length of its stroke in widths of the pen: a dot has about 1, an alef 8, a word 20 and more.
    float Stroke() const { return float(_rim) / 2 / Thickness() - 4; }
};

struct Line : Area {
    int _base = 0;   // the row in which the letters are joined
    int _ascent = 0; // how far the tallest letter rises above that row
    std::vector<Blot*> _letters, _marks;
};

Blot TraceBlot(const GreyPage& page, std::vector<bool>& seen, Spot first)
{
    Blot blot{{first._x, first._y, first._x + 1, first._y + 1}, {first}};
    seen[size_t(first._y * page._width + first._x)] = true;
    for (size_t n = 0; n < blot._spots.size(); ++n) {
        const Spot at = blot._spots[n];
        blot.Include({at._x, at._y, at._x + 1, at._y + 1});
        for (int y = at._y - 1; y <= at._y + 1; ++y)
            for (int x = at._x - 1; x <= at._x + 1; ++x)
                if (x < 0 || y < 0 || x >= page._width || y >= page._height || page.At(x, y) > LightestInk)
                    blot._rim += x == at._x || y == at._y;
                else if (!seen[size_t(y * page._width + x)]) {
                    seen[size_t(y * page._width + x)] = true;
                    blot._spots.push_back({x, y});
                }
    }
    return blot;
}

/// Print is much darker than what lies around it; the dark parts of a picture seldom are.
bool StandsOut(const GreyPage& page, const Blot& blot)
{
    constexpr int Away = 3, LeastContrast = 85;
    int64_t ink = 0, ground = 0, count = 0;
    for (const Spot& at : blot._spots) {
        ink += page.At(at._x, at._y);
        for (const Spot step : {Spot{Away, 0}, {-Away, 0}, {0, Away}, {0, -Away}}) {
            const uint8_t light = page.At(std::clamp(at._x + step._x, 0, page._width - 1),
                                          std::clamp(at._y + step._y, 0, page._height - 1));
            if (light > LightestInk)
                ground += light, ++count;
        }
    }
    return count && ground / count - ink / int64_t(blot._spots.size()) > LeastContrast;
}

/// The largest first.
std::vector<Blot> FindBlots(const GreyPage& page)
{
    std::vector<Blot> blots;
    std::vector<bool> seen(page._light.size());
    for (int y = 0; y < page._height; ++y)
        for (int x = 0; x < page._width; ++x) {
            if (page.At(x, y) > LightestInk || seen[size_t(y * page._width + x)])
                continue;
            Blot blot = TraceBlot(page, seen, {x, y});
            const bool isPrint = blot.Height() < page._height / 6 && blot.Thickness() < float(page._height) / 50;
            if (blot._spots.size() > 2 && isPrint && StandsOut(page, blot))
                blots.push_back(std::move(blot));
        }
    std::ranges::stable_sort(blots, std::greater(), [](const Blot& blot) { return blot._spots.size(); });
    return blots;
}

bool BeginsLine(const Blot& blot) { return !blot._isTaken && blot.Height() >= 8 && blot.Stroke() > 11; }

int FullestRow(const std::vector<Blot*>& blots)
{
    std::map<int, int> ink;
    for (const Blot* blot : blots)
        for (const Spot& at : blot->_spots)
            ++ink[at._y];
    return std::ranges::max_element(ink, {}, [](const auto& row) { return row.second; })->first;
}

/// Returns `seed` and the blots beside it in the same line of text. These blots reach into the rows from `top` to
/// `bottom`. Each is near `seed` or near another blot that is returned.
std::vector<Blot*> Neighbours(std::vector<Blot>& blots, Blot& seed, int top, int bottom)
{
    const int reach = 3 * seed.Height();
    std::vector<Blot*> found{&seed}, open;
    for (Blot& blot : blots)
        if (&blot != &seed && !blot._isTaken && blot._top <= bottom && blot._bottom > top &&
            blot.Height() < 3 * seed.Height() && blot.Thickness() < 2 * seed.Thickness())
            open.push_back(&blot);
    Area all = seed;
    const auto joins = [&](Blot* blot) {
        if (blot->_right < all._left - reach || blot->_left > all._right + reach)
            return false;
        all.Include(*blot);
        found.push_back(blot);
        return true;
    };
    while (std::erase_if(open, joins)) {}
    return found;
}

Line GrowLine(std::vector<Blot>& blots, Blot& seed)
{
    Line line;
    static_cast<Area&>(line) = seed;
    line._base = FullestRow(Neighbours(blots, seed, seed._top + seed.Height() / 3, seed._bottom - seed.Height() / 4));
    line._letters = Neighbours(blots, seed, line._base - seed.Height() / 5, line._base);
    for (Blot* letter : line._letters) {
        letter->_isTaken = true;
        line.Include(*letter);
    }
    line._ascent = std::max(line._base - line._top, line.Height() / 2);
    for (Blot& blot : blots)
        if (!blot._isTaken && blot.Height() < line._ascent * 2 / 3 && blot.Width() < line._ascent &&
            blot._right > line._left && blot._left < line._right && blot._bottom > line._top - line._ascent * 2 / 3 &&
            blot._top < line._base + line._ascent * 5 / 6) {
            blot._isTaken = true;
            line._marks.push_back(&blot);
        }
    return line;
}

/// Returns where the letter ends on the left, to measure the gap before the next letter. A tail below the line can
/// reach under the next letter or word. Therefore, only half of the tail's width counts.
float LeftEnd(const Blot& letter, const Line& line)
{
    int upper = letter._right;
    for (const Spot& at : letter._spots)
        if (at._y <= line._base + line._ascent / 8)
            upper = std::min(upper, at._x);
    return float(upper + letter._left) / 2;
}

std::vector<Area> CutIntoWords(Line line)
{
    constexpr float Blank = 0.33f; // of the ascent; the gaps inside a word are narrower
    std::ranges::sort(line._letters, std::greater(), &Blot::_right);
    std::vector<Area> words;
    std::vector<float> strokes;
    float end = 0;
    for (const Blot* letter : line._letters) {
        if (words.empty() || end - float(letter->_right) > Blank * float(line._ascent)) {
            words.push_back(*letter);
            strokes.push_back(0);
            end = float(letter->_right);
        }
        words.back().Include(*letter);
        strokes.back() += std::max(letter->Stroke(), 0.f);
        end = std::min(end, LeftEnd(*letter, line));
    }
    const std::vector<Area> bare = words;
    for (const Blot* mark : line._marks) {
        const auto distance = [x = (mark->_left + mark->_right) / 2](const Area& word) {
            return std::max(word._left - x, x - word._right);
        };
        words[size_t(std::ranges::min_element(bare, {}, distance) - bare.begin())].Include(*mark);
    }
    constexpr float ShortestWord = 9;
    for (size_t n = words.size(); n--;)
        if (strokes[n] < ShortestWord)
            words.erase(words.begin() + ptrdiff_t(n));
    return words;
}

/// Whether the line is writing. A stray stroke of a picture has no other strokes or dots around it.
bool IsWriting(const Line& line) { return line._letters.size() + line._marks.size() >= 3; }

}

std::vector<Area> FindWords(const GreyPage& page)
{
    std::vector<Blot> blots = FindBlots(page);
    std::vector<Line> lines;
    for (Blot& blot : blots)
        if (BeginsLine(blot))
            if (Line line = GrowLine(blots, blot); IsWriting(line))
                lines.push_back(std::move(line));
    std::ranges::stable_sort(lines, {}, &Line::_base);
    std::vector<Area> words;
    for (const Line& line : lines)
        std::ranges::copy(CutIntoWords(line), std::back_inserter(words));
    return words;
}

}
