#include "content/inputs/questions_inputs.h"
#include "content/inputs/page_faults.h"
#include "content/inputs/wrong_answers.h"
#include "core/vocabulary/storage_addresses.h"
#include <algorithm>

std::string MCQInputItem::ImageAudioUrl() const { return StorageAddresses::OfFile(_imageAudio); }

std::string MCQInput::Fault() const
{
    return PageFault<MCQInputItem>(_inputs, [](const MCQInputItem& page) -> std::string {
        return page._correctOption.empty() ? "no answer is right" : UnknownAnswer({page._correctOption});
    });
}

std::string MemoryGameInput::Fault() const { return _pairs.empty() ? "there are no cards" : ""; }

static std::string OrderFault(const SortingInputItem& page)
{
    return page._sortingOptions.empty() ? "there is nothing to sort" : "";
}

/// If a word is there twice, a child can't tell which of the two comes first.
static std::string SentenceFault(const SortingInputItem& page)
{
    for (const std::string& key : page._sortingOptions)
        if (std::ranges::count(page._sortingOptions, key) > 1)
            return key + " is there twice";
    return OrderFault(page);
}

std::string SortingTemplateInput::Fault() const { return PageFault(_sortingInputItems, &SentenceFault); }
std::string PictureOrderingInput::Fault() const { return PageFault(_inputItems, &OrderFault); }

std::string MatchingOptionsInput::Fault() const
{
    for (size_t i = 0; i < _matchingInputs.size(); ++i)
        if (_matchingInputs[i].Count() != 2)
            return fmt::format("pair {} has {} members", i + 1, _matchingInputs[i].Count());
    return _matchingInputs.empty() ? "there are no pairs" : "";
}

std::string WordsGameInput::Fault() const
{
    if (_wordsGameType < WordsGameType::FishingGame || _wordsGameType > WordsGameType::SafariGame)
        return fmt::format("there is no world {}", int(_wordsGameType));
    return _correctOptions.empty() ? "no word is right" : UnknownAnswer(_correctOptions);
}

std::string FindWordsPuzzleInput::Fault() const
{
    if (_puzzleRows < 1 || _puzzleColumns < 1)
        return "there are no cells";
    return _puzzleInputWords.empty() ? "there are no words" : "";
}

/// Never finds a fault: the exercise leaves out strokes without points, and pages without strokes.
std::string TracingTemplateInput::Fault() const { return ""; }
