#include "tools/static_page/elements/corrected_runs.h"
#include "content/designed_page/fitted_text.h"
#include "core/arabic/arabic_fixer.h"
#include "core/arabic/rtl_text.h"
#include <algorithm>

using TextRange = TextElementData::TextRange;

/// The letters of a text without their marks, in reading order, with a space between words.
struct Letters {
    std::u16string _letters;
    std::vector<int> _units; // for each letter, the number of its unit: the object that shows the letter and its marks

    Letters(std::string_view text, const FittedTextRow& measurer)
    {
        for (size_t from = 0, to = 0; from <= text.size(); from = to + 1) {
            to = std::min(text.find_first_of(" \n", from), text.size());
            const std::vector<std::u16string> units = measurer.UnitsOf(text.substr(from, to - from));
            const size_t first = _units.size();
            for (size_t n = units.size(); n-- > 0;) {               // units are counted from the left
                _letters += ArabicFixer::LetterOf(units[n].back()); // the letter comes after its marks
                _units.push_back(int(first + n));
            }
            _letters += u' ';
            _units.push_back(int(_units.size()));
        }
    }
    int Last() const { return int(_letters.size()) - 2; } // the index of the last letter; only a space follows
};

// ---- which letters are still there ----

constexpr int Gone = -2;
using Places = std::vector<int>; // for each part of the old text, its place in the new one

/// Finds the longest common subsequence: the most parts that both texts have in the same order.
template <class Parts>
static Places PlacesOf(const Parts& old, const Parts& now)
{
    constexpr size_t Most = 10'000'000;
    Places places(old.size(), Gone);
    if (old.size() * now.size() > Most)
        return places;
    const size_t width = now.size() + 1;
    // longest[o * width + n] is the length of the longest common subsequence of `old` from o on and `now` from n on.
    std::vector<uint16_t> longest((old.size() + 1) * width);
    for (size_t o = old.size(); o-- > 0;)
        for (size_t n = now.size(); n-- > 0;)
            longest[o * width + n] = old[o] == now[n]
                                         ? longest[(o + 1) * width + n + 1] + 1
                                         : std::max(longest[(o + 1) * width + n], longest[o * width + n + 1]);
    for (size_t o = 0, n = 0; o < old.size() && n < now.size();)
        if (old[o] == now[n])
            places[o++] = int(n++);
        else if (longest[(o + 1) * width + n] >= longest[o * width + n + 1])
            ++o;
        else
            ++n;
    return places;
}

static std::vector<std::u16string_view> WordsOf(std::u16string_view letters)
{
    std::vector<std::u16string_view> words;
    for (size_t from = 0, to = 0; from <= letters.size(); from = to + 1) {
        to = std::min(letters.find(u' ', from), letters.size());
        words.push_back(letters.substr(from, to - from));
    }
    return words;
}

/// Finds the unchanged words first, and then the letters of the changed words between them. Searching for letters alone
/// would find them in the wrong words.
static Places PlacesOfLetters(std::u16string_view old, std::u16string_view now)
{
    Places places(old.size(), Gone);
    size_t oldFrom = 0, nowFrom = 0;
    const auto pairUpTo = [&](size_t oldTo, size_t nowTo) {
        const std::u16string_view oldPart = old.substr(oldFrom, oldTo - oldFrom);
        const std::u16string_view nowPart = now.substr(nowFrom, nowTo - nowFrom);
        const Places between = PlacesOf(oldPart, nowPart);
        const auto found = between.size() - size_t(std::ranges::count(between, Gone));
        if (found * 4 < oldPart.size() + nowPart.size()) // so few may match by chance: the words were replaced
            return;
        for (size_t n = 0; n < between.size(); ++n)
            if (between[n] != Gone)
                places[oldFrom + n] = int(nowFrom) + between[n];
    };
    const std::vector<std::u16string_view> oldWords = WordsOf(old), nowWords = WordsOf(now);
    const Places words = PlacesOf(oldWords, nowWords);
    for (size_t n = 0; n < words.size(); ++n) {
        if (words[n] == Gone)
            continue;
        const std::u16string_view word = oldWords[n];
        const auto oldAt = size_t(word.data() - old.data());
        const auto nowAt = size_t(nowWords[size_t(words[n])].data() - now.data());
        const size_t spaceBefore = oldAt > oldFrom && nowAt > nowFrom;
        pairUpTo(oldAt - spaceBefore, nowAt - spaceBefore);
        oldFrom = std::min(oldAt + word.size() + 1, old.size());
        nowFrom = std::min(nowAt + word.size() + 1, now.size());
        for (size_t letter = oldAt - spaceBefore; letter < oldFrom; ++letter)
            places[letter] = int(nowAt + letter - oldAt);
    }
    pairUpTo(old.size(), now.size());
    return places;
}

// ---- a run ----

struct Span {
    int _first, _last; // both included
};

/// Returns the new place of a run's first letter (`inwards` is 1) or last letter (`inwards` is -1). If this letter is
/// gone, the new letters in its place belong to the run. But if the letter next to the run is gone, too, the new
/// letters don't belong to the run.
static int EdgeNow(const Places& places, int edge, int otherEdge, int inwards)
{
    const auto placeOf = [&places](int letter) { return letter < 0 ? -1 : places[size_t(letter)]; };
    if (placeOf(edge) == Gone && placeOf(edge - inwards) != Gone)
        return placeOf(edge - inwards) + inwards;
    while (edge != otherEdge && placeOf(edge) == Gone)
        edge += inwards;
    return placeOf(edge);
}

static Span SpanNow(Span old, const Letters& before, const Letters& after, const Places& places)
{
    if (old._first == 0 && old._last >= before.Last())
        return {0, after.Last()};
    Span now{EdgeNow(places, old._first, old._last, 1), EdgeNow(places, old._last, old._first, -1)};
    const auto isSpace = [](const Letters& text, int at) {
        return at < 0 || size_t(at) >= text._letters.size() || text._letters[size_t(at)] == u' ';
    };
    if (now._first < 0 || now._last < now._first || !isSpace(before, old._first - 1) || !isSpace(before, old._last + 1))
        return now;
    while (!isSpace(after, now._first - 1))
        --now._first;
    while (!isSpace(after, now._last + 1))
        ++now._last;
    return now;
}

std::vector<TextRange> RunsFor(std::string_view corrected, const TextElementData& text, const FittedTextRow& measurer)
{
    const Letters before(text.text, measurer), after(corrected, measurer);
    const auto written = [](const Letters& all) {
        return std::u16string_view(all._letters).substr(0, all._letters.size() - 1);
    };
    Places places = PlacesOfLetters(written(before), written(after));
    places.push_back(after.Last() + 1);

    std::vector<TextRange> runs;
    for (TextRange run : text.txtRanges) {
        const auto first = std::ranges::find(before._units, run.startIndex);
        const auto last = std::ranges::find(before._units, run.endIndex);
        if (last == before._units.end() || first > last) // it covers nothing
            continue;
        const Span now =
            SpanNow({int(first - before._units.begin()), int(last - before._units.begin())}, before, after, places);
        if (now._first < 0 || now._last < now._first)
            continue;
        run.startIndex = after._units[size_t(now._first)];
        run.endIndex = after._units[size_t(now._last)];
        runs.push_back(std::move(run));
    }
    return runs;
}
