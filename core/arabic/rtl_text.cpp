#include "rtl_text.h"
#include "arabic_extensions.h"
#include "display_order.h"
#include "engine/core.h"
#include "font_offset_provider.h"
#include "ft_rtl_fixer.h"
#include <algorithm>

using namespace ArabicExtensions;

COMPONENT(RtlText);
COMPONENT(RtlTextEN);
COMPONENT(MessageText);

std::string (*RtlText::LookUp)(std::string_view key) = nullptr;

// ---- colours written into the text ----

// The text between `RedBegins` and `RedEnds` is red, and so is the text between `Red` and `NoLongerRed`. The first two
// tags are written backwards: `RedBegins` is a reversed closing tag, and `RedEnds` a reversed opening tag.
static constexpr std::string_view RedBegins = " >color/<", RedEnds = " >red=color<", Red = "<color=red>",
                                  NoLongerRed = "</color>";
// While the text is divided into lines, private characters without width take the place of the tags.
static constexpr char16_t Begins = 0xE000, Ends = 0xE001;

static void Replace(std::string& text, std::string_view what, std::string_view with)
{
    for (size_t at = text.find(what); at != text.npos; at = text.find(what, at + with.size()))
        text.replace(at, what.size(), with);
}

std::string RtlText::TrimRichTags(std::string_view text)
{
    std::string trimmed(text);
    for (const std::string_view tag : {Red, NoLongerRed, RedEnds, RedBegins})
        Replace(trimmed, tag, "");
    return trimmed;
}

/// Removes the blank before a Begins or Ends character unless the blank separates two words.
static void TakeBlanksAtSigns(std::u16string& text)
{
    for (size_t i = 0; i + 1 < text.size();) {
        const bool isSign = text[i + 1] == Begins || text[i + 1] == Ends;
        const bool isEdge = i == 0 || text[i - 1] == u' ' || i + 2 == text.size() || text[i + 2] == u' ';
        if (text[i] == u' ' && isSign && isEdge)
            text.erase(i, 1);
        else
            ++i;
    }
}

/// Takes the Begins and Ends characters out of a text in display order, and returns what is red.
static std::vector<TextSpan> TakeRedSpans(std::u16string& text)
{
    std::vector<TextSpan> spans;
    std::u16string clean;
    bool red = false;
    for (size_t end = 0, from = 0; from <= text.size(); from = end + 1) { // lines, each read from its right end
        end = std::min(text.find(u'\n', from), text.size());
        std::u16string line;
        std::vector<char> isRed;
        for (size_t i = end; i-- > from;)
            if (text[i] == Begins || text[i] == Ends)
                red = text[i] == Begins;
            else
                line += text[i], isRed.push_back(red);
        for (size_t i = line.size(); i-- > 0;) {
            if (isRed[i] && !spans.empty() && spans.back()._from + spans.back()._count == clean.size())
                ++spans.back()._count;
            else if (isRed[i])
                spans.push_back({uint32_t(clean.size()), 1, {0.9f, 0.2f, 0.17f}});
            clean += line[i];
        }
        if (end < text.size())
            clean += u'\n';
    }
    text = std::move(clean);
    return spans;
}

// ---- what it says ----

std::string_view RtlText::Written() const
{
    if (!_text.starts_with("KEY_") || !LookUp)
        return Text::Written();
    return _lookedUp = LookUp(_text);
}

void RtlText::LookUpAgain()
{
    for (RtlText& text : All<RtlText>())
        text.Changed();
}

std::u16string RtlText::ReadingOrder() const
{
    std::string text(Written());
    const bool isColoured = text.find("color") != text.npos;
    if (isColoured) {
        Replace(text, RedBegins, " \uE000"), Replace(text, Red, "\uE000");
        Replace(text, RedEnds, " \uE001"), Replace(text, NoLongerRed, "\uE001");
    }
    std::u16string units = Utf16(text);
    if (isColoured)
        TakeBlanksAtSigns(units);
    TidyMarks(units);
    return FTRtlFixer::Join(units);
}

struct RtlText::Shown {
    std::u16string _text;
    std::vector<TextSpan> _spans;
    float _size;
};

/// The text of a row, without the line end or blank at which it was broken.
static std::u16string_view LineOf(std::u16string_view text, const TextLayout& lines, size_t row)
{
    const uint32_t from = lines._rows[row]._start;
    std::u16string_view line =
        text.substr(from, row + 1 < lines._rows.size() ? lines._rows[row + 1]._start - from : text.npos);
    if (line.ends_with(u'\n') || line.ends_with(u' '))
        line.remove_suffix(1);
    return line;
}

RtlText::Shown RtlText::Arrange() const
{
    const std::u16string joined = ReadingOrder();
    const TextLayout lines = BreakLines(joined, Style(), Owner().LocalRect());
    const std::u16string text = lines.Shown(joined);
    DisplayOrder order{._keepsPhrases = KeepsPhrases(), ._isMessage = IsMessage()};
    order._isFromLeft = order.ReadsFromLeft(text);

    Shown shown{{}, {}, lines._size};
    shown._text.reserve(text.size() + lines._rows.size());
    for (size_t i = 0; i < lines._rows.size(); ++i) {
        const bool isLast = i + 1 == lines._rows.size();
        shown._text += order.Of(LineOf(text, lines, i));
        if (!isLast)
            shown._text += u'\n';
    }
    if (text.find_first_of(u"\uE000\uE001") != text.npos)
        shown._spans = TakeRedSpans(shown._text);
    return shown;
}

std::string RtlText::GetText() const { return Utf8(Arrange()._text); }
Point RtlText::NaturalSize(float width) const { return MeasureText(ReadingOrder(), Style(), width); }

// ---- where each letter stands ----

/// A place for each character of ReadingOrder().
std::vector<LetterPlace> RtlText::JoinedPlaces()
{
    const std::u16string joined = ReadingOrder();
    const TextLayout lines = BreakLines(joined, Style(), Owner().LocalRect());
    const std::u16string text = lines.Shown(joined);
    const std::vector<LetterPlace> drawn = Text::LetterPlaces();
    const std::vector<TextRow>& rows = Layout()._rows;
    DisplayOrder order{._keepsPhrases = KeepsPhrases(), ._isMessage = IsMessage()};
    const bool fromLeft = order._isFromLeft = order.ReadsFromLeft(text);
    const float blank = MeasureText(u" ", Style())._x * (fromLeft ? 1 : -1);

    std::vector<LetterPlace> places;
    for (size_t row = 0; row < std::min(rows.size(), lines._rows.size()); ++row) {
        const std::u16string_view line = LineOf(text, lines, row);
        const TextRow& shown = rows[row];
        const Point left{shown._left, shown._baseline}, right{shown._left + shown._width, shown._baseline};
        if (row > 0)
            places.back()._to = fromLeft ? left : right;
        const auto drawnAt = order.PlacesOf(line);
        for (size_t i = 0; i < line.size(); ++i) {
            const size_t at = shown._start + drawnAt[i]._at;
            const LetterPlace place = at < drawn.size() ? drawn[at] : LetterPlace{left, left};
            places.push_back(drawnAt[i]._keepsOrder ? place : LetterPlace{place._to, place._from});
        }
        const Point end = fromLeft ? right : left;
        if (places.size() < text.size())
            places.push_back({end, end + Point{blank, 0}});
    }
    return places;
}

std::vector<LetterPlace> RtlText::LetterPlaces()
{
    const std::vector<LetterPlace> joined = JoinedPlaces();
    const std::u16string written = Utf16(Written());
    std::vector<LetterPlace> places(written.size());
    // Joining adds marks to the name of God, so the letters after it have higher indexes in the joined text. To find a
    // letter's index there, the loop joins the letter's word up to this letter.
    for (size_t i = 0, word = 0, joinedWord = 0; i < written.size() && !joined.empty(); ++i) {
        const size_t joinedSoFar = joinedWord + FTRtlFixer::Join(written.substr(word, i + 1 - word)).size();
        places[i] = joined[std::clamp<size_t>(joinedSoFar, 1, joined.size()) - 1];
        if (written[i] == u' ' || written[i] == u'\n' || i - word > 60)
            word = i + 1, joinedWord = joinedSoFar;
    }
    return places;
}

// ---- marks ----

/// Returns how the letter that carries this mark is joined. The text is in display order: the letter stands directly to
/// the right of its mark, and the previous letter of the word stands further to the right.
static CharacterStatus StatusAt(std::u16string_view text, size_t mark)
{
    const auto letterFrom = [&text](size_t at, int step) {
        for (; at < text.size() && text[at] != u'\n'; at += size_t(step))
            if (!IsTashkeel(text[at]))
                return text[at];
        return u' ';
    };
    const size_t cell = std::min(mark + 1, text.size() - 1);
    const PosCharMap letter = FTRtlFixer::FormsOf(text[cell]), before = FTRtlFixer::FormsOf(letterFrom(cell + 1, 1)),
                     after = FTRtlFixer::FormsOf(letterFrom(cell - 1, -1));
    const bool joinsBefore = before._connectsForward && letter._connectsBackwards;
    const bool joinsAfter = after._connectsBackwards && letter._connectsForward;
    if (joinsBefore)
        return joinsAfter ? CharacterStatus::Middle : CharacterStatus::End;
    return joinsAfter ? CharacterStatus::Beginning : CharacterStatus::Single;
}

/// Moves each mark to the place that the font's table gives. If a letter has two marks, the left one is placed on the
/// right one. That is why the loop begins at the right end.
static void PlaceMarks(TextLayout& layout, std::u16string_view text, const FontOffsetProvider& offsets)
{
    const float scale = layout._size / 100;
    const auto isMark = [text](size_t at) { return at < text.size() && IsTashkeel(text[at]); };
    for (size_t i = layout._quads.size(); i-- > 0;) {
        TextQuad& quad = layout._quads[i];
        const size_t at = quad._at;
        if (!isMark(at) || at + 1 >= text.size())
            continue;
        if (isMark(at + 1)) { // this mark belongs on another mark
            const Point way = offsets.GetOffset(text[at + 1], text[at], CharacterStatus::Single);
            const Point first = layout._quads[i + 1].Centre(), own = quad.Centre();
            quad.Move({first._x - own._x + way._x * scale, first._y - own._y + way._y * scale});
            continue;
        }
        Point way = offsets.GetOffset(text[at + 1], text[at], StatusAt(text, at));
        if (at > 0 && isMark(at - 1)) {
            const Point self = offsets.GetSelfOffset(text[at], text[at - 1]);
            way._x += self._x, way._y += self._y;
        }
        quad.Move({way._x * scale, way._y * scale});
    }
}

TextLayout RtlText::MakeLayout() const
{
    Typeface* face = Typeface::Of(GetFont());
    if (!face)
        return {};
    const FontOffsetProvider* offsets = FontOffsetProvider::Of(face->Name());
    const Rectangle box = Owner().LocalRect();
    const Shown shown = Arrange();
    TextStyle style = Style();
    style._size = shown._size;
    style._wrap = style._bestFit = false; // Arrange() has done that
    style._mostLines = 0;
    style._placeMarks = !offsets;
    const bool byGlyphs = style._byGlyphs && offsets;
    style._byGlyphs = style._byGlyphs && !offsets;

    TextLayout layout = LayOut(shown._text, style, box);
    layout._spans = shown._spans;
    if (offsets)
        PlaceMarks(layout, shown._text, *offsets);
    if (byGlyphs)
        AlignByGlyphs(layout, Style(), box);
    return layout;
}
