#include "content/inputs/letters_words_inputs.h"
#include "backend/services/metadata_service.h"
#include "content/inputs/page_faults.h"
#include "content/inputs/wrong_answers.h"
#include "core/arabic/tashkeel.h"
#include "core/extensions/strings.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/text/utf16.h"
#include <algorithm>
#include <ranges>

static AudibleTextInfo Audible(const std::string& key) { return Metadata().GetAudible(key); }

static std::string LettersOf(const std::string& key) { return Audible(key)._letters; }

static int LetterCount(const std::string& key) { return LengthWithoutTashkeels(LettersOf(key)); }

/// Counts what looks like separate letters: lam and alef are drawn as one.
static int GlyphCount(const std::string& key) { return int(Utf16(ToRtlTxt(LettersOf(key))).size()); }

static bool Has(const std::vector<std::string>& keys, const std::string& key)
{
    return std::find(keys.begin(), keys.end(), key) != keys.end();
}

/// The range includes both ends.
static std::string RangeFault(const std::string& word, IntPair range, int (*countOf)(const std::string&) = LetterCount)
{
    const int count = countOf(word);
    if (0 <= range._val0 && range._val0 <= range._val1 && range._val1 < count)
        return {};
    return fmt::format("letters {} to {} are outside {}, which has {}", range._val0, range._val1, word, count);
}

// ---- letters ----

std::string FindLetterInputs::Fault() const
{
    return PageFault<FindLetterInput>(_inputs, [](const FindLetterInput& page) -> std::string {
        if (page._correctIndexes.empty())
            return "no tile is right";
        const int count = GlyphCount(page._word);
        for (const int32_t index : page._correctIndexes)
            if (index < 0 || index >= count)
                return fmt::format("{} has no tile {}", page._word, index);
        return {};
    });
}

std::string DabitTemplate::Fault() const { return _correct.empty() ? "no word is right" : UnknownAnswer(_correct); }

std::string DabitOption::_optionText() const { return LettersOf(_optionKey); }

std::string LetterShapesInput::Fault() const
{
    return PageFault<LetterShapeItem>(_inputs, [](const LetterShapeItem& page) -> std::string {
        if (page._correctOptionKey.empty())
            return "no shape is right";
        const std::string unknown = UnknownAnswer({page._correctOptionKey});
        return unknown.empty() ? RangeFault(page._questionText, page._index, GlyphCount) : unknown;
    });
}

std::string TaskheelTemplateInput::Fault() const
{
    return PageFault<TaskheelPage>(_taskheelPages, [](const TaskheelPage& page) -> std::string {
        if (page._placeHolderForTaskheel.size() != page._positionForTaskheel.size())
            return fmt::format("{} marks have {} places", page._placeHolderForTaskheel.size(),
                               page._positionForTaskheel.size());
        // If there are more marks than letters, the child is never asked for the extra marks.
        const size_t count =
            std::min(page._placeHolderForTaskheel.size(), size_t(LetterCount(page._questionStatement)));
        bool isAsked = false;
        const auto tiles = page._options | std::views::take(TaskheelPage::MostOptions);
        for (const std::string& mark : page._placeHolderForTaskheel | std::views::take(count)) {
            if (mark.empty() || mark == "0")
                continue;
            if (std::ranges::find(tiles, LettersOf(mark), LettersOf) == tiles.end())
                return fmt::format("mark {} is on no tile", mark);
            isAsked = true;
        }
        return isAsked ? "" : "no mark is asked";
    });
}

std::string EmphasisInput::Fault() const
{
    const auto fault = [](const Emphasispage& page) -> std::string {
        const bool isNumber = !page._index.empty() && page._index.find_first_not_of("0123456789") == std::string::npos;
        if (!isNumber || page._index.size() >= 10)
            return fmt::format("_index is no number: \"{}\"", page._index);
        const int32_t index = std::stoi(page._index);
        return page._options.empty() ? "there are no cards"
                                     : RangeFault(std::string(Trimmed(page._word)), {index, index}, GlyphCount);
    };
    return PageFault<Emphasispage>(_emphasispages, fault, Pages::MayBeNone);
}

// ---- parts of words ----

IntPair DashInputItem::InvertedPairForArabic() const
{
    return _index.InvertedPairForArabic(int32_t(LetterCount(_questionText)));
}

std::string DashInput::Fault() const
{
    return PageFault<DashInputItem>(_inputs, [](const DashInputItem& page) {
        const bool canBeWrong = std::ranges::any_of(page._wrong, [](const auto& part) { return !part.empty(); });
        return canBeWrong ? RangeFault(page._questionText, page._index) : "there are no wrong parts";
    });
}

std::string ComposeTemplateInput::Fault() const
{
    return PageFault<ComposeInputItem>(_inputs, [](const ComposeInputItem& page) -> std::string {
        return page._composeOptions.empty() ? "there are no pieces" : "";
    });
}

std::string AnalyseWordsInput::Fault() const
{
    return PageFault<AnalyseWordsInputItem>(_inputs, [](const AnalyseWordsInputItem& page) -> std::string {
        for (const SyllableItem& syllable : page._syllables)
            if (syllable._charactersKeys.empty())
                return fmt::format("syllable {} has no letters", syllable._syllableKey);
        return page._syllables.empty() ? "there are no syllables" : "";
    });
}

std::string ComposeWordsGridInput::Fault() const
{
    return PageFault<GridPage>(_gridPages, [](const GridPage& page) -> std::string {
        constexpr size_t Cells = 9, Answers = 3;
        if (page._gridCells.size() != Cells || page._gridCellsAnswers.size() != Answers)
            return fmt::format("{} cells with {} answers", page._gridCells.size(), page._gridCellsAnswers.size());
        for (const std::string& answer : page._gridCellsAnswers)
            if (std::none_of(page._gridCells.begin(), page._gridCells.end(),
                             [&](const GridCell& cell) { return cell._gridValue == answer; }))
                return fmt::format("answer {} is in no cell", answer);
        return {};
    });
}

std::string ComposeWordsDragInput::Fault() const
{
    return PageFault<DragPage>(_dragPages, [](const DragPage& page) -> std::string {
        if (page._wordsFormed.empty() || page._otherSyllable.size() < page._wordsFormed.size())
            return fmt::format("{} words with {} syllables", page._wordsFormed.size(), page._otherSyllable.size());
        return {};
    });
}

// ---- kinds of words ----

std::string SelectPronounInputs::Fault() const
{
    const std::vector<std::string> cards{option1Key, option2Key, Audible(option1Key)._lettersCode,
                                         Audible(option2Key)._lettersCode};
    for (const SelectPronounInput& page : _inputs)
        if (!Has(cards, page._correctOption))
            return fmt::format("the answer to {} can't be chosen", page._questionKey);
    return _inputs.empty() ? "there are no pages" : "";
}

std::string MasFemInput::Fault() const
{
    for (const auto& [word, panel] : _textPanelMap)
        if (panel != _leftPanel._id && panel != _rightPanel._id)
            return fmt::format("{} belongs on panel {}, which isn't there", word, panel);
    return _textPanelMap.IsEmpty() ? "there are no words" : "";
}

std::string AdjectiveDabInput::Fault() const
{
    return PageFault<AdjectivePage>(_pages, [](const AdjectivePage& page) -> std::string {
        constexpr size_t Cards = 6;
        if (page._options.size() != Cards || page._optionsType.size() != Cards)
            return fmt::format("{} options of {} kinds", page._options.size(), page._optionsType.size());
        for (const HeadingWordPair& pair : page._correctPairs)
            if (!Has(page._options, pair._word))
                return fmt::format("the answer to {} is no option", pair._heading);
        return {}; // a page that asks nothing only shows its cards
    });
}

std::string DropInBoxInput::Fault() const
{
    for (const DropTemplateOption& box : _droptemplateOptions)
        if (!box._words.empty())
            return {};
    return "no card belongs in a box";
}

// ---- sentences ----

std::string WritingSentenceInputItem::SentenceAudioUrl() const { return StorageAddresses::OfFile(_sentenceAudio); }

std::vector<size_t> WritingSentenceWord::LettersInSlots() const
{
    constexpr std::u16string_view LamAlefs = u"\uFEF5\uFEF6\uFEF7\uFEF8\uFEF9\uFEFA\uFEFB\uFEFC";
    constexpr std::u16string_view AlwaysApart = u"\uFEF7\uFEFA\uFEFB\uFEFC";
    const bool hasEachLetterAKey = int(_lettersKey.size()) == LetterCount(_wordKey);
    std::vector<size_t> slots;
    for (const char16_t shape : std::views::reverse(Utf16(ToRtlTxt(LettersOf(_wordKey)))))
        if (LamAlefs.find(shape) == LamAlefs.npos)
            slots.push_back(1);
        else if (hasEachLetterAKey || AlwaysApart.find(shape) != AlwaysApart.npos)
            slots.insert(slots.end(), 2, 1);
        else
            slots.push_back(2);
    return slots;
}

std::string WritingSentenceInput::Fault() const
{
    return PageFault<WritingSentenceInputItem>(_inputItems, [](const WritingSentenceInputItem& page) -> std::string {
        for (const WritingSentenceWord& word : page._wordsData)
            if (word._lettersKey.empty() || word._lettersKey.size() != word.LettersInSlots().size())
                return fmt::format("{} is no word of {} letters", word._wordKey, word._lettersKey.size());
        return page._wordsData.empty() ? "there are no words" : "";
    });
}
