#include "arabic_fixer.h"
#include "arabic_extensions.h"
#include "display_order.h"
#include <algorithm>
#include <array>

using namespace ArabicExtensions;

namespace {

constexpr char16_t Lam = 0x644, Tatweel = 0x640, Shadda = 0x651, SmallAlef = 0x670, Gone = 0xFFFF;

bool IsOneOf(char16_t c, std::u16string_view set) { return set.find(c) != set.npos; }

/// All marks that are drawn over or under a letter.
bool IsMark(char16_t c)
{
    return (c >= 0x64B && c <= 0x653) || c == SmallAlef || (c >= 0xFC5E && c <= 0xFC62) ||
           (c >= 0xC0 && c <= 0xE1 && c != 0xC4);
}

// ---- letters ----

/// A letter and its isolated shape. The shapes for the end, the beginning and the middle of a word have the next codes.
struct Shape {
    char16_t _letter, _isolated;
};
constexpr Shape Shapes[] = {
    {0x621, 0xFE80}, {0x622, 0xFE81}, {0x623, 0xFE83}, {0x624, 0xFE85}, {0x625, 0xFE87}, {0x626, 0xFE89},
    {0x627, 0xFE8D}, {0x628, 0xFE8F}, {0x629, 0xFE93}, {0x62A, 0xFE95}, {0x62B, 0xFE99}, {0x62C, 0xFE9D},
    {0x62D, 0xFEA1}, {0x62E, 0xFEA5}, {0x62F, 0xFEA9}, {0x630, 0xFEAB}, {0x631, 0xFEAD}, {0x632, 0xFEAF},
    {0x633, 0xFEB1}, {0x634, 0xFEB5}, {0x635, 0xFEB9}, {0x636, 0xFEBD}, {0x637, 0xFEC1}, {0x638, 0xFEC5},
    {0x639, 0xFEC9}, {0x63A, 0xFECD}, {0x641, 0xFED1}, {0x642, 0xFED5}, {0x643, 0xFED9}, {0x644, 0xFEDD},
    {0x645, 0xFEE1}, {0x646, 0xFEE5}, {0x647, 0xFEE9}, {0x648, 0xFEED}, {0x649, 0xFBFC}, {0x64A, 0xFEF1},
    {0x67E, 0xFB56}, {0x686, 0xFB7A}, {0x698, 0xFB8A}, {0x6A9, 0xFB8E}, {0x6AF, 0xFB92}, {0x6CC, 0xFBFC}};

char16_t IsolatedShape(char16_t letter)
{
    const auto* found = std::lower_bound(std::begin(Shapes), std::end(Shapes), letter,
                                         [](const Shape& shape, char16_t c) { return shape._letter < c; });
    return found != std::end(Shapes) && found->_letter == letter ? found->_isolated : letter;
}

bool IsIsolatedShape(char16_t c)
{
    return std::any_of(std::begin(Shapes), std::end(Shapes), [c](const Shape& shape) { return shape._isolated == c; });
}
bool JoinsNext(char16_t c)
{
    return c == Tatweel ||
           (IsIsolatedShape(c) && !IsOneOf(c, u"\uFE80\uFE81\uFE83\uFE85\uFE87\uFE8D\uFE93\uFEA9\uFEAB\uFEAD"
                                              u"\uFEAF\uFB8A\uFEED"));
}
bool JoinsPrevious(char16_t c) { return c == Tatweel || (IsIsolatedShape(c) && c != 0xFE80); }

bool IsJoinedBefore(std::u16string_view letters, size_t i)
{
    return i > 0 && JoinsPrevious(letters[i]) && JoinsNext(letters[i - 1]);
}
bool IsJoinedAfter(std::u16string_view letters, size_t i)
{
    return i + 1 < letters.size() && JoinsNext(letters[i]) && JoinsPrevious(letters[i + 1]);
}

/// Returns the character for lam and this alef together, or 0 if the letter isn't an alef. The next code is for a lam
/// that is joined to the letter before it.
char16_t LamAlefShape(char16_t isolatedAlef)
{
    switch (isolatedAlef) {
    case 0xFE81: return 0xFEF5;
    case 0xFE83: return 0xFEF7;
    case 0xFE87: return 0xFEF9;
    case 0xFE8D: return 0xFEFB;
    default: return 0;
    }
}

/// Gives the letters their joined shapes. A letter that isn't joined to any other keeps its plain code.
std::u16string JoinLetters(std::u16string_view line)
{
    std::u16string isolated(line), result(line);
    std::transform(line.begin(), line.end(), isolated.begin(), IsolatedShape);
    for (size_t i = 0; i < line.size(); ++i) {
        const char16_t shape = isolated[i];
        const char16_t lamAlef = shape == 0xFEDD && i + 1 < line.size() ? LamAlefShape(isolated[i + 1]) : u'\0';
        if (lamAlef) {
            result[i] = char16_t(lamAlef + IsJoinedBefore(isolated, i));
            result[++i] = Gone;
        } else if (shape == Tatweel)
            continue;
        else if (ArabicFixerTool::IsMiddleLetter(isolated, i))
            result[i] = char16_t(shape + 3);
        else if (ArabicFixerTool::IsFinishingLetter(isolated, i))
            result[i] = char16_t(shape + 1);
        else if (ArabicFixerTool::IsLeadingLetter(isolated, i))
            result[i] = char16_t(shape + 2);
    }
    return result;
}

// ---- marks ----

/// The glyphs of one mark:
/// - `_mark` for most letters
/// - `_wide` for wide letters at the end of a word, and for lam before alef
/// - `_short` and `_tall` for short and tall letters
/// - `_doubled` for the mark together with a doubling mark
struct Glyphs {
    char16_t _mark, _wide, _short, _tall, _doubled;
};
constexpr Glyphs Above[] = {
    {0x64B, 0xD9, 0xD3, 0x64B, 0xCC}, {0x64C, 0xDF, 0xD2, 0xDE, 0xCD}, {0x64E, 0xD5, 0xCF, 0xC2, 0xC3},
    {0x64F, 0xD4, 0xD1, 0xC1, 0xC5},  {Shadda, 0xDA, 0xD0, Shadda, 0}, {0x652, 0xD6, 0xCE, 0xC0, 0},
};

/// What the choice of a mark's glyph depends on.
struct UnderMark {
    std::u16string_view _line;
    int _mark;      // its index in the line
    bool _onLetter; // else it follows another mark

    char16_t Before(int steps = 1) const { return _mark >= steps ? _line[size_t(_mark - steps)] : u'\0'; }
    static bool IsShort(char16_t letter)
    {
        return IsOneOf(letter, u"\u062F\u0628\u062C\u062D\u0631\u0633\u0635\u0636\u0639\u0645\u0648");
    }
    bool IsWideLetter(int steps = 1) const { return _mark >= steps && IsWide(Before(steps), _mark - steps, _line); }
    bool IsOnLamOfAlef() const
    {
        const size_t next = size_t(_mark) + 1;
        return Before() == Lam && next < _line.size() && IsAlefWithLaamType(_line[next]);
    }

    char16_t GlyphOf(const Glyphs& glyphs) const
    {
        if ((_onLetter && IsWideLetter()) || IsOnLamOfAlef())
            return glyphs._wide;
        if (_onLetter && IsShort(Before()))
            return glyphs._short;
        return IsTallAbove(Before(), _mark - 1, _line) ? glyphs._tall : glyphs._mark;
    }

    char16_t Kasratan() const
    {
        if (!_onLetter || _mark == 0)
            return 0x64D;
        if (IsOneOf(Before(), u"\u062C\u062D\u062E\u0639\u063A\u0645") && IsStandalone(_mark - 1, _line))
            return 0xC9;
        return IsOneOf(Before(), u"\u0625\u0647") ? 0xCA : 0x64D;
    }

    char16_t Kasra() const
    {
        const char16_t letter = Before();
        if (_mark == 0)
            return 0x650;
        if (IsOnLamOfAlef())
            return 0xE0;
        if (IsOneOf(letter, u"\u064A\uFEF1") && IsStandalone(_mark - 1, _line))
            return 0xDD;
        if (IsOneOf(letter, u"\u0625\u0628\u064A\u06CC\uFE8A\uFEF1") ||
            (letter == 0x647 && !IsConnectedWithLastLetter(_mark - 1, _line)))
            return 0xC6;
        return _onLetter && IsLowBelow(letter, _mark - 1, _line) ? 0xC8 : 0x650;
    }

    /// The single glyph for a doubling mark and this vowel, chosen for the letter below both; 0 if there is none.
    char16_t Doubled(char16_t vowel) const
    {
        const bool isFatha = vowel == 0x64E, isDamma = vowel == 0x64F;
        if ((isFatha || isDamma) && Before() == Shadda && IsWideLetter(2))
            return isFatha ? 0xDC : 0xDB;
        if ((isFatha || isDamma) && IsShort(Before(2)))
            return isFatha ? 0xD7 : 0xD8;
        switch (vowel) {
        case 0x64B: return 0xCC;
        case 0x64C: return 0xCD;
        case 0x64D: return 0xCB;
        case 0x64E: return 0xC3;
        case 0x64F: return 0xC5;
        case 0x650: return 0xC7;
        default: return 0;
        }
    }
};

}

// ---- one line ----

bool ArabicFixerTool::IsMiddleLetter(std::u16string_view letters, size_t index)
{
    return IsJoinedBefore(letters, index) && IsJoinedAfter(letters, index);
}
bool ArabicFixerTool::IsFinishingLetter(std::u16string_view letters, size_t index)
{
    return IsJoinedBefore(letters, index);
}
bool ArabicFixerTool::IsLeadingLetter(std::u16string_view letters, size_t index)
{
    return !IsJoinedBefore(letters, index) && IsJoinedAfter(letters, index);
}

static char16_t GlyphOfMark(char16_t mark, const UnderMark& place)
{
    if (mark == 0x64D)
        return place.Kasratan();
    if (mark == 0x650)
        return place.Kasra();
    for (const Glyphs& glyphs : Above)
        if (glyphs._mark == mark)
            return place.GlyphOf(glyphs);
    return mark;
}

std::u16string ArabicFixerTool::RemoveTashkeel(std::u16string_view line, std::vector<TashkeelLocation>& removed,
                                               bool combine)
{
    std::u16string letters;
    bool onLetter = true;
    char16_t last = 0; // the mark before, if it is on the same letter and could still be combined
    int fewer = 0;     // how many marks have been combined or dropped so far
    for (int i = 0; i < int(line.size()); ++i) {
        const char16_t c = line[size_t(i)];
        if (!IsMark(c)) {
            letters += c;
            onLetter = true;
            continue;
        }
        const UnderMark place{line, i, onLetter};
        const bool isSecond = combine && !onLetter;
        onLetter = false;
        const char16_t vowel = last == Shadda ? c : c == Shadda ? last : u'\0';
        const char16_t both = isSecond ? place.Doubled(vowel) : u'\0';
        if (both) {
            removed.back().tashkeel = both;
            last = 0, ++fewer;
        } else if (isSecond && c >= 0x64B && c <= 0x650)
            ++fewer; // a letter has only one vowel, so this one is dropped
        else {
            removed.push_back({GlyphOfMark(c, place), i - fewer});
            last = c;
        }
    }
    return letters;
}

std::u16string ArabicFixerTool::ReturnTashkeel(std::u16string_view letters,
                                               const std::vector<TashkeelLocation>& removed)
{
    std::u16string cells;
    cells.reserve(letters.size() + removed.size());
    auto letter = letters.begin();
    for (const TashkeelLocation& mark : removed) {
        while (int(cells.size()) < mark.position && letter != letters.end())
            cells += *letter++;
        cells += mark.tashkeel;
    }
    return cells.append(letter, letters.end());
}

/// Puts a joined line into display order.
static std::u16string Finish(std::u16string cells)
{
    std::erase(cells, Gone);
    return DisplayOrder{}.Of(cells);
}

std::u16string ArabicFixerTool::FixLine(std::u16string_view line, const ArabicFixer::Options& options)
{
    std::vector<TashkeelLocation> marks;
    std::u16string cells = JoinLetters(RemoveTashkeel(line, marks, options.combineTashkeel));
    if (options.showTashkeel)
        cells = ReturnTashkeel(cells, marks);
    for (char16_t& c : cells)
        if (options.useHinduNumbers && c >= u'0' && c <= u'9')
            c += 0x660 - u'0';
    cells = Finish(std::move(cells));
    std::replace(cells.begin(), cells.end(), Tatweel, u'\u00C4');
    return cells;
}

// ---- whole texts ----

/// Turns glyphs of marks back into the plain marks. Two characters that belong together, such as alef and a separate
/// hamza, become one.
static std::u16string ToPlainMarks(std::u16string_view text)
{
    struct Mark {
        char16_t _positioned, _plain, _vowel = 0;
    };
    constexpr Mark marks[] = {
        {0xC0, 0x652},         {0xC1, 0x64F},  {0xC2, 0x64E},         {0xC3, Shadda, 0x64E}, {0xC4, Tatweel},
        {0xC5, Shadda, 0x64F}, {0xC6, 0x650},  {0xC7, Shadda, 0x650}, {0xC8, 0x650},         {0xC9, 0x64D},
        {0xCA, 0x64D},         {0xCB, 0xFC5F}, {0xCC, 0xCC},          {0xCD, 0xCD},          {0xCE, 0x652},
        {0xCF, 0x64E},         {0xD0, Shadda}, {0xD1, 0x64F},         {0xD2, 0x64C},         {0xD3, 0x64B},
        {0xD4, 0x64F},         {0xD5, 0x64E},  {0xD6, 0x652},         {0xD7, 0xFC60},        {0xD8, 0xFC61},
        {0xD9, 0x64B},         {0xDA, Shadda}, {0xDB, 0xFC61},        {0xDC, 0xFC60},        {0xDD, 0x650},
        {0xDE, 0x64C},         {0xDF, 0x64C},  {0xE0, 0xE0},          {0xE1, 0xE1}};
    struct Pair {
        char16_t _first, _second, _both;
    };
    constexpr Pair pairs[] = {{0x627, 0x655, 0x625}, {0x627, 0x654, 0x623}, {Shadda, SmallAlef, 0xE1}};

    std::u16string plain;
    plain.reserve(text.size());
    for (const char16_t c : text) {
        const bool isPositioned = c >= 0xC0 && c <= 0xE1;
        const Mark mark = isPositioned ? marks[c - 0xC0] : Mark{c, c};
        const auto pair = std::find_if(std::begin(pairs), std::end(pairs), [&](const Pair& both) {
            return !plain.empty() && plain.back() == both._first && mark._plain == both._second;
        });
        if (pair != std::end(pairs))
            plain.back() = pair->_both;
        else
            plain += mark._plain;
        if (mark._vowel)
            plain += mark._vowel;
    }
    return plain;
}

template <class F>
static std::u16string EachLine(std::u16string_view text, F&& fix)
{
    std::u16string result;
    for (;;) {
        const std::u16string_view line = text.substr(0, text.find(u'\n'));
        result += fix(line);
        if (line.size() == text.size())
            return result;
        result += u'\n';
        text.remove_prefix(line.size() + 1);
    }
}

std::u16string ArabicFixer::Fix(std::u16string_view text, const Options& options)
{
    std::u16string tidy(text);
    TidyMarks(tidy);
    return EachLine(ToPlainMarks(tidy),
                    [&](std::u16string_view line) { return ArabicFixerTool::FixLine(line, options); });
}
std::string ArabicFixer::Fix(std::string_view text, const Options& options) { return Utf8(Fix(Utf16(text), options)); }

std::u16string ArabicFixer::FixInsideLatin(std::u16string_view text)
{
    std::u16string line, run;
    const auto write = [&](std::u16string_view words) { line += (line.empty() ? u"" : u" ") + std::u16string(words); };
    const auto endRun = [&] {
        if (!run.empty())
            write(Fix(run, {.showTashkeel = false, .useHinduNumbers = true}));
        run.clear();
    };
    while (!text.empty()) {
        const std::u16string_view word = text.substr(0, text.find(u' '));
        text.remove_prefix(std::min(word.size() + 1, text.size()));
        const char16_t middle = word.empty() ? u' ' : word[word.size() / 2];
        if (middle < 0x80 && std::isalpha(middle)) {
            endRun();
            write(word);
        } else
            run += (run.empty() ? u"" : u" ") + std::u16string(word);
    }
    endRun();
    return line;
}

// ---- fonts with one glyph for each mark ----

/// Each half of a lam-alef can have marks. Those on lam get codes of their own, so that they can be told apart.
static void MarkLamOfAlef(std::u16string& line)
{
    for (size_t lam = line.find(Lam); lam != line.npos; lam = line.find(Lam, lam + 1)) {
        const size_t first = lam + 1;
        size_t alef = first;
        while (alef < line.size() && IsMark(line[alef]))
            ++alef;
        if (alef == first || alef == line.size() || !LamAlefShape(IsolatedShape(line[alef])))
            continue;
        const UnderMark second{line, int(first) + 1, false};
        const char16_t both = line[first] == Shadda && alef > first + 1 ? second.Doubled(line[first + 1]) : u'\0';
        line.replace(first, alef - first, 1, both ? both : GlyphOfMark(line[first], {line, int(alef) - 1, true}));
    }
}

std::u16string ArabicFixer::FixPlain(std::u16string_view text, bool showTashkeel)
{
    std::u16string tidy(text);
    TidyMarks(tidy);
    return EachLine(tidy, [showTashkeel](std::u16string_view part) {
        std::u16string line(part), letters;
        if (showTashkeel)
            MarkLamOfAlef(line);
        std::vector<ArabicFixerTool::TashkeelLocation> marks;
        for (size_t i = 0; i < line.size(); ++i)
            if (IsMark(line[i]))
                marks.push_back({line[i], int(i)});
            else
                letters += line[i];
        letters = JoinLetters(letters);
        return Finish(showTashkeel ? ArabicFixerTool::ReturnTashkeel(letters, marks) : letters);
    });
}

char16_t ArabicFixer::LetterOf(char16_t shape)
{
    constexpr char16_t FirstLamAlef = 0xFEF5, LastLamAlef = 0xFEFC;
    if (shape >= FirstLamAlef && shape <= LastLamAlef)
        return shape - (shape - FirstLamAlef) % 2;
    const Shape* nearest = nullptr; // the row whose isolated shape is closest below `shape`, or equal to it
    for (const Shape& each : Shapes)
        if (each._isolated <= shape && shape - each._isolated < 4 && (!nearest || each._isolated > nearest->_isolated))
            nearest = &each;
    return nearest ? nearest->_letter : shape;
}
