#include "ft_rtl_fixer.h"
#include "arabic_extensions.h"
#include "display_order.h"
#include <algorithm>
#include <vector>

using namespace ArabicExtensions;

// ---- letters and their shapes ----

namespace {

/// A letter and its shape at the end of a word. The shapes for the beginning and the middle have the next codes.
struct Letter {
    char16_t _code, _end;
};
constexpr Letter JoiningBoth[] = {
    {0x628, 0xFE90},
    {0x62A, 0xFE96},
    {0x62B, 0xFE9A},
    {0x62C, 0xFE9E},
    {0x62D, 0xFEA2},
    {0x62E, 0xFEA6},
    {0x633, 0xFEB2},
    {0x634, 0xFEB6},
    {0x635, 0xFEBA},
    {0x636, 0xFEBE},
    {0x637, 0xFEC2},
    {0x638, 0xFEC6},
    {0x639, 0xFECA},
    {0x63A, 0xFECE},
    {0x641, 0xFED2},
    {0x642, 0xFED6},
    {0x643, 0xFEDA},
    {0x644, 0xFEDE},
    {0x645, 0xFEE2},
    {0x646, 0xFEE6},
    {0x647, 0xFEEA},
    {0x64A, 0xFEF2},
    {0x626, 0xFE8A},
    // Persian, Urdu, Kurdish
    {0x67E, 0xFB57},
    {0x686, 0xFB7B},
    {0x6A9, 0xFB8F},
    {0x6AF, 0xFB93},
    {0x6CC, 0xFBFD},
    {0x679, 0xFB67},
    {0x6A4, 0xFB6B},
    {0x6AD, 0xFBD4},
    {0x6BE, 0xFBAB},
    {0x6C1, 0xFBA7},
    {0x6D0, 0xFBE5},
};
constexpr Letter JoiningBackwards[] = {
    {0x62F, 0xFEAA},  {0x630, 0xFEAC},  {0x631, 0xFEAE},  {0x632, 0xFEB0},  {0x648, 0xFEEE}, {0x627, 0xFE8E},
    {0x623, 0xFE84},  {0x625, 0xFE88},  {0x624, 0xFE86},  {0x649, 0xFEF0},  {0x622, 0xFE82}, {0x629, 0xFE94},
    {0xFEFB, 0xFEFC}, {0xFEF9, 0xFEFA}, {0xFEF7, 0xFEF8}, {0xFEF5, 0xFEF6}, {0x671, 0xFB51}, {0x688, 0xFB89},
    {0x691, 0xFB8D},  {0x698, 0xFB8B},  {0x6BA, 0xFB9F},  {0x6C6, 0xFBDA},  {0x6C7, 0xFBD8}, {0x6D2, 0xFBAF},
};

constexpr char16_t Laam = 0x644, Marker = 0x153, Tatweel = 0x640;
struct LamAlef {
    char16_t _alef, _joined, _companion, _companionAtEnd;
};
constexpr LamAlef LamAlefs[] = {{0x627, 0xFEFB, 0x142, 0xF0},
                                {0x622, 0xFEF5, 0x17E, 0xA4},
                                {0x623, 0xFEF7, 0x161, 0xFE},
                                {0x625, 0xFEF9, 0xFD, 0xA6}};

class FormTable {
public:
    FormTable()
    {
        _rows.emplace_back();
        for (const auto [code, end] : JoiningBoth)
            Add({code, code, char16_t(end + 1), char16_t(end + 2), end, true, true});
        for (const auto [code, end] : JoiningBackwards)
            Add({code, code, code, end, end, false, true});
        for (char16_t code = 0xFEF6; code <= 0xFEFC; code += 2) // the final shapes of lam-alef never change
            _places[code] = Row({code, code, code, code, code, false, true});
        _places[Tatweel] = Row({Tatweel, Tatweel, Tatweel, Tatweel, Tatweel, true, true});
    }
    const PosCharMap* Find(char16_t letter) const
    {
        const uint16_t row = _places[letter];
        return row ? &_rows[row] : nullptr;
    }

private:
    uint16_t Row(const PosCharMap& forms)
    {
        _rows.push_back(forms);
        return uint16_t(_rows.size() - 1);
    }
    void Add(PosCharMap forms)
    {
        for (const char16_t shape : {forms._charStart, forms._charMid, forms._charEnd, forms._charRoot}) {
            forms._charSingle = shape;
            _places[shape] = Row(forms);
        }
    }
    std::vector<PosCharMap> _rows;
    std::vector<uint16_t> _places = std::vector<uint16_t>(0x10000);
};

const FormTable& Forms()
{
    static const FormTable table;
    return table;
}

}

PosCharMap FTRtlFixer::FormsOf(char16_t letter)
{
    const PosCharMap* known = Forms().Find(letter);
    return known ? *known : PosCharMap{letter, letter, letter, letter, letter};
}

// ---- joining ----

/// Gives the name of God the marks that it always has. Other words that begin with the same Arabic letters, such as the
/// word for "flame", stay as they are.
static void WriteNameOfGod(std::u16string& text)
{
    constexpr std::u16string_view bare = u"\u0627\u0644\u0644\u0647", doubled = u"\u0627\u0644\u0644\u0651\u0647",
                                  full = u"\u0627\u0644\u0644\u0651\u0670\u0647";
    for (size_t at = text.find(u"\u0627\u0644\u0644"); at != text.npos; at = text.find(u"\u0627\u0644\u0644", at + 1))
        for (const std::u16string_view name : {bare, doubled}) {
            size_t next = at + name.size();
            if (text.compare(at, name.size(), name) != 0)
                continue;
            while (next < text.size() && IsTashkeel(text[next]))
                ++next;
            if (next == text.size() || !Forms().Find(text[next]))
                text.replace(at, name.size(), full);
            break;
        }
}

/// Joins each lam with the alef after it, even if there are one or two marks between them. The lam becomes the common
/// shape of both letters. The alef becomes a marker, so that the number of characters stays the same.
static void JoinLamAlef(std::u16string& text)
{
    for (size_t lam = text.find(Laam); lam != text.npos; lam = text.find(Laam, lam + 1)) {
        size_t next = lam + 1;
        while (next < text.size() && next < lam + 3 && IsTashkeel(text[next]))
            ++next;
        for (const LamAlef& pair : LamAlefs)
            if (next < text.size() && text[next] == pair._alef)
                text[lam] = pair._joined, text[next] = Marker;
    }
}

static char16_t CompanionOf(char16_t shape)
{
    for (const LamAlef& pair : LamAlefs)
        if (shape == pair._joined || shape == pair._joined + 1)
            return shape == pair._joined ? pair._companion : pair._companionAtEnd;
    return 0;
}

std::u16string FTRtlFixer::Join(std::u16string_view text)
{
    std::u16string joined(text);
    WriteNameOfGod(joined);
    JoinLamAlef(joined);

    const FormTable& table = Forms();
    char16_t companion = 0;
    char16_t* letter = nullptr; // the last one so far: its shape depends on the letter that follows
    const PosCharMap* forms = nullptr;
    bool joinsBefore = false;
    const auto shape = [&](bool joinsAfter) {
        if (letter && forms)
            *letter = joinsBefore ? (joinsAfter ? forms->_charMid : forms->_charEnd)
                                  : (joinsAfter ? forms->_charStart : forms->_charSingle);
        if (letter)
            companion = CompanionOf(*letter);
    };
    for (char16_t& c : joined) {
        if (IsTashkeel(c))
            continue;
        const PosCharMap* next = table.Find(c);
        const bool join = forms && next && forms->_connectsForward && next->_connectsBackwards;
        shape(join);
        if (c == Marker && companion)
            c = companion;
        letter = &c, forms = next, joinsBefore = join;
    }
    shape(false);
    return joined;
}

std::u16string FTRtlFixer::Fix(std::u16string_view text, bool enText)
{
    std::u16string joined = Join(text);
    const DisplayOrder order{enText, u"(){}"};
    for (size_t from = 0; from <= joined.size();) {
        const size_t end = std::min(joined.find(u'\n', from), joined.size());
        const std::u16string shown = order.Of(std::u16string_view(joined).substr(from, end - from));
        std::copy(shown.rbegin(), shown.rend(), joined.begin() + ptrdiff_t(from));
        from = end + 1;
    }
    return joined;
}
