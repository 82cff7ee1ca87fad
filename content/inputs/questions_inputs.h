#pragma once
#include "core/vocabulary/template_input.h"
#include "engine/storage/text_map.h"

// What teachers enter for questions, card games and tracing. A key names an entry of the word bank, which has the
// word's text, picture and voice.

enum class McqType : int32_t {
    WORD_SELECTION,
    PICTURE_SELECTION,
    GUESS_IMAGE,
    VERTICAL_WORD_SELECTION,
    FILL_IN_BLANK,
    WORD_SELECTION_WITH_AUDIO,
    GUESS_IMAGE_WITH_AUDIO,
    PICTURE_SELECTION_WITH_AUDIO,
    FILL_IN_BLANK_WITH_AUDIO,
    VERTICAL_WORD_SELECTION_WITH_AUDIO
};
DESCRIBE_ENUM(McqType, WORD_SELECTION, PICTURE_SELECTION, GUESS_IMAGE, VERTICAL_WORD_SELECTION, FILL_IN_BLANK,
              WORD_SELECTION_WITH_AUDIO, GUESS_IMAGE_WITH_AUDIO, PICTURE_SELECTION_WITH_AUDIO, FILL_IN_BLANK_WITH_AUDIO,
              VERTICAL_WORD_SELECTION_WITH_AUDIO)

struct MCQInputItem {
    McqType _mcqType{};
    std::string _correctOption;
    std::vector<std::string> _wrongOptions;
    std::string _imageAudio; // a file in the school's storage
    std::string ImageAudioUrl() const;
    DESCRIBE_RECORD(MCQInputItem, _mcqType, _correctOption, _wrongOptions, _imageAudio)
};

struct MCQInput : BaseTemplate {
    int32_t _mcqType = 0; // not used: each question has its own type
    std::vector<MCQInputItem> _inputs;
    std::string Fault() const;
    DESCRIBE_RECORD(MCQInput, _mcqType, _inputs)
};

struct MemoryGameInput : BaseTemplate {
    struct Pair {
        std::string _card1;
        std::string _card2;
        DESCRIBE_RECORD(Pair, _card1, _card2)
    };
    std::vector<Pair> _pairs;
    std::string Fault() const;
    DESCRIBE_RECORD(MemoryGameInput, _pairs)
};

struct SortingInputItem {
    std::vector<std::string> _sortingOptions; // in the right order
    DESCRIBE_RECORD(SortingInputItem, _sortingOptions)
};

struct SortingTemplateInput : BaseTemplate {
    std::vector<SortingInputItem> _sortingInputItems;
    std::string Fault() const;
    DESCRIBE_RECORD(SortingTemplateInput, _sortingInputItems)
};

struct PictureOrderingInput : BaseTemplate {
    std::vector<SortingInputItem> _inputItems;
    std::string Fault() const;
    DESCRIBE_RECORD(PictureOrderingInput, _inputItems)
};

struct MatchingOptionsInput : BaseTemplate {
    int32_t _matchingGameType = 0;
    /// The pairs that the child has to find. Each pair is a map with two words: an option and its match. A word's key
    /// is mapped to 0 if the word is shown as text, or to any other number if it is shown as a picture.
    std::vector<TextMap<int32_t>> _matchingInputs;
    std::string Fault() const;
    DESCRIBE_RECORD(MatchingOptionsInput, _matchingGameType, _matchingInputs)
};

enum class WordsGameType : int32_t { FishingGame, SpaceGame, SafariGame };
DESCRIBE_ENUM(WordsGameType, FishingGame, SpaceGame, SafariGame)

struct WordsGameInput : BaseTemplate {
    WordsGameType _wordsGameType{};
    std::vector<std::string> _correctOptions;
    std::vector<std::string> _wrongOptions;
    std::string Fault() const;
    DESCRIBE_RECORD(WordsGameInput, _wordsGameType, _correctOptions, _wrongOptions)
};

struct PuzzleInputWord {
    std::string _wordKey;
    /// Despite the name, these are texts, not keys: one for each cell of the puzzle that the word fills.
    std::vector<std::string> _lettersKeys;
    DESCRIBE_RECORD(PuzzleInputWord, _wordKey, _lettersKeys)
};

struct FindWordsPuzzleInput : BaseTemplate {
    int32_t _puzzleRows = 0;
    int32_t _puzzleColumns = 0;
    std::vector<PuzzleInputWord> _puzzleInputWords;
    std::string Fault() const;
    DESCRIBE_RECORD(FindWordsPuzzleInput, _puzzleRows, _puzzleColumns, _puzzleInputWords)
};

// ---- tracing ----

/// One point of a stroke.
struct GroupOfPath {
    float x = 0;
    float y = 0;
    int64_t z = 0;
    engine::Point3 ConvertToVector3() const { return {x, y, float(z)}; }
    DESCRIBE_RECORD(GroupOfPath, x, y, z)
};

struct TracingPage {
    std::string _backgroundImageKey;
    std::string _wordKey;
    std::vector<std::vector<GroupOfPath>> _groupOfPaths; // the strokes, in the order in which the child draws them
    DESCRIBE_RECORD(TracingPage, _backgroundImageKey, _wordKey, _groupOfPaths)
};

struct TracingTemplateInput : BaseTemplate {
    std::vector<TracingPage> _tracingPages; // if the list is empty, the activity ends at once
    std::string Fault() const;
    DESCRIBE_RECORD(TracingTemplateInput, _tracingPages)
};
