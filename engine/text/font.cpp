#include "engine/core.h"
#include "engine/scene/data.h"
#include "font_file.h"
#include "utf16.h"
#include <charconv>
#include <cmath>
#include <fstream>
#include <memory>
#include <sstream>
#include <unordered_map>
#include FT_BBOX_H

namespace engine {

FT_Library Freetype()
{
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

static std::string ReadWhole(const std::string& path)
{
    std::ostringstream bytes;
    bytes << std::ifstream(path, std::ios::binary).rdbuf();
    return bytes.str();
}

// ---- marks ----

namespace {
/// Reads the words and numbers of a line, one after the other.
struct Words {
    const char* _at;
    const char* _end;
    bool AtEnd()
    {
        while (_at < _end && *_at == ' ')
            ++_at;
        return _at >= _end;
    }
    std::string_view Word()
    {
        const char* from = AtEnd() ? _end : _at;
        while (_at < _end && *_at != ' ')
            ++_at;
        return {from, size_t(_at - from)};
    }
    char16_t Code()
    {
        const std::string_view word = Word();
        uint16_t code = 0;
        std::from_chars(word.data(), word.data() + word.size(), code, 16);
        return code;
    }
    /// Reads a length in thousandths of the font's size, such as "-12.5". This must be quick: a table of marks has
    /// thousands of lengths, and is often first read while a child plays.
    float Length()
    {
        const std::string_view word = Word();
        double digits = 0, unit = 1;
        bool isPart = false;
        for (const char c : word)
            if (c == '.')
                isPart = true;
            else if (c != '-') {
                digits = digits * 10 + (c - '0');
                unit *= isPart ? 10 : 1;
            }
        return float(word.starts_with('-') ? -digits / unit : digits / unit) / 1000;
    }
    Point Way()
    {
        const float x = Length();
        return {x, Length()};
    }
};
}

// A table has four kinds of lines, in this order. Lengths are in thousandths of the font's size.
// - "mark 064E": the character 064E is a mark.
// - "same 00D5 064E": 00D5 is another code for the mark 064E.
// - "pair 0651 0650 -1 97 6.5 -125": the Typeface::Pair of the marks 0651 and 0650 is (-1, 97), (6.5, -125).
// - "on FE91 064E 152 316 …": on the letter FE91, the mark 064E is shifted by (152, 316). More marks can follow.
void MarkTable::Read(std::string_view text)
{
    const auto count = [text](std::string_view kind) {
        uint32_t found = text.starts_with(kind);
        for (size_t at = text.find(kind); at != text.npos; at = text.find(kind, at + 1))
            found += at && text[at - 1] == '\n';
        return found;
    };
    const uint32_t columns = count("mark ") + count("same ") + 1;
    _shifts.resize(size_t(columns) * (count("on ") + 1));
    _pairs.resize(size_t(columns) * columns);
    _marks = columns;
    uint8_t column = 0;
    while (!text.empty()) {
        const std::string_view line = text.substr(0, text.find('\n'));
        text.remove_prefix(std::min(text.size(), line.size() + 1));
        Words words{line.data(), line.data() + line.size()};
        const std::string_view kind = words.Word();
        const char16_t code = words.Code();
        if (kind == "mark")
            _codes[code]._mark = _codes[code]._sameAs = ++column;
        else if (kind == "same") {
            _codes[code]._mark = ++column;
            _codes[code]._sameAs = _codes[words.Code()]._mark;
        } else if (kind == "pair") {
            PairOf& pair = _pairs[_codes[code]._mark * columns + _codes[words.Code()]._mark];
            pair._first = words.Way();
            pair._second = words.Way();
            pair._known = true;
        } else if (kind == "on") {
            _codes[code]._letter = ++_letters;
            while (!words.AtEnd()) {
                Shift& shift = _shifts[_letters * columns + _codes[words.Code()]._mark];
                shift = {words.Way(), true};
            }
        }
    }
}

bool Typeface::IsMark(char16_t code) const { return _file->_table._codes[code]._mark; }

Point Typeface::MarkOn(char16_t letter, char16_t mark) const
{
    const MarkTable& table = _file->_table;
    const auto* row = &table._shifts[table._codes[letter]._letter * table._marks];
    const auto& own = row[table._codes[mark]._mark];
    return own._known ? own._by : row[table._codes[mark]._sameAs]._by;
}

const Typeface::Pair* Typeface::MarkPair(char16_t first, char16_t second) const
{
    const MarkTable& table = _file->_table;
    const auto& pair = table._pairs[table._codes[first]._sameAs * table._marks + table._codes[second]._sameAs];
    return pair._known ? &pair : nullptr;
}

// ---- glyphs ----

static DrawnGlyph ReadGlyph(FT_Face face, FT_UInt index)
{
    DrawnGlyph glyph;
    if (FT_Load_Glyph(face, index, FT_LOAD_NO_SCALE | FT_LOAD_NO_HINTING))
        return glyph;
    const float em = face->units_per_EM, scale = OutlineUnits / em;
    const FT_Outline& outline = face->glyph->outline;
    glyph._advance = face->glyph->metrics.horiAdvance / em;
    FT_BBox box{};
    FT_Outline_Get_BBox(const_cast<FT_Outline*>(&outline), &box);
    glyph._ink = {box.xMin / em, box.yMin / em, (box.xMax - box.xMin) / em, (box.yMax - box.yMin) / em};
    for (int i = 0; i < outline.n_points; ++i)
        glyph._outline._points.push_back(
            {std::lround(outline.points[i].x * scale), std::lround(outline.points[i].y * scale)});
    glyph._outline._tags.assign(outline.tags, outline.tags + outline.n_points);
    glyph._outline._ends.assign(outline.contours, outline.contours + outline.n_contours);
    return glyph;
}

/// False for line ends, joiners, direction marks and the like, which have nothing to show.
static bool IsExpected(char16_t code)
{
    return code > 0x20 && (code & 0xFF00) != 0x2000 && (code < 0xE000 || code > 0xF8FF) && code != 0xFEFF;
}

/// The first font that has a character: this one, or one of those that stand in for it.
static FT_Face FaceWith(char16_t code, FT_Face own)
{
    if (code <= u' ' || FT_Get_Char_Index(own, code))
        return own;
    for (const Font& other : {LessonFont, Font{{"fonts/others.ttf"}}})
        if (Typeface* face = Typeface::Of(other); face && face->Has(code))
            return face->File()._face;
    if (IsExpected(code))
        Log("no font has the character {}", Utf8({&code, 1}));
    return own;
}

const DrawnGlyph& FontFile::Look(char16_t code)
{
    uint16_t& place = _table._codes[code]._glyph;
    if (!place) {
        const FT_Face face = FaceWith(code, _face);
        const FT_UInt index = FT_Get_Char_Index(face, code);
        _glyphs.push_back(index ? ReadGlyph(face, index) : DrawnGlyph());
        place = uint16_t(_glyphs.size());
    }
    return _glyphs[place - 1];
}

bool Typeface::Has(char16_t code) const { return FT_Get_Char_Index(_file->_face, code); }
const Glyph& Typeface::Look(char16_t code) { return _file->Look(code); }
void Typeface::Prepare(std::u16string_view text)
{
    for (const char16_t code : text)
        _file->Look(code);
}

// ---- files ----

Typeface* Typeface::Read(const std::string& path)
{
    auto read = std::make_unique<FontFile>();
    read->_bytes = ReadWhole(path);
    const auto* bytes = reinterpret_cast<const FT_Byte*>(read->_bytes.data());
    if (FT_New_Memory_Face(Freetype(), bytes, FT_Long(read->_bytes.size()), 0, &read->_face)) {
        LogError("there is no font {}", path);
        return nullptr;
    }
    const std::string stem = path.substr(0, path.rfind('.'));
    read->_table.Read(ReadWhole(stem + "-marks.txt"));
    auto* made = new Typeface;
    const float em = read->_face->units_per_EM;
    made->_ascent = read->_face->ascender / em;
    made->_descent = -read->_face->descender / em;
    made->_name = stem.substr(stem.rfind('/') + 1);
    made->_file = read.release();
    return made;
}

Typeface* Typeface::Of(Font font)
{
    // Bundles can bring another file of the same name. Looking for it once a frame is enough.
    struct Found {
        uint64_t _frame = 0;
        Typeface* _face = nullptr;
    };
    static std::unordered_map<std::string_view, Found> byName;
    static std::unordered_map<std::string, Typeface*> byPath;
    const std::string_view name = font._file.Text();
    if (name.empty())
        return nullptr;
    Found& found = byName[name];
    if (found._frame == Time::FrameNumber() + 1)
        return found._face;
    const auto [entry, fresh] = byPath.try_emplace(AssetPath(name));
    if (fresh)
        entry->second = Read(entry->first);
    found = {Time::FrameNumber() + 1, entry->second};
    return found._face;
}

}
