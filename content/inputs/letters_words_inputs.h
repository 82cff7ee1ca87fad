#pragma once
#include "content/inputs/letter_range.h"
#include "core/vocabulary/template_input.h"
#include "engine/storage/text_map.h"

// What teachers enter for activities with letters, words and sentences. A key names an entry of the word bank, which
// has the word's text, picture and voice. Fault() says why a child couldn't play the activity, or returns an empty text
// if all is well.

// ---- letters ----

struct FindLetterInput {
    std::string _word;
    std::string _letter;
    /// The letters that the child has to find, counted from the left. As Arabic is read from the right, 0 is the word's
    /// last letter.
    std::vector<int32_t> _correctIndexes;
    DESCRIBE_RECORD(FindLetterInput, _word, _letter, _correctIndexes)
};

struct FindLetterInputs : BaseTemplate {
    std::vector<FindLetterInput> _inputs;
    const FindLetterInput& operator[](size_t page) const { return _inputs.at(page); }
    std::string Fault() const;
    DESCRIBE_RECORD(FindLetterInputs, _inputs)
};

/// The child picks the words that go with a picture, or those that begin with a letter.
struct DabitTemplate : BaseTemplate {
    int32_t _time = 0;
    std::string _key;
    std::string _questionText;
    std::vector<std::string> _correct;
    std::vector<std::string> _incorrect;
    std::string _imageAudible;
    bool _useImage = false;
    std::string Fault() const;
    DESCRIBE_RECORD(DabitTemplate, _time, _key, _questionText, _correct, _incorrect, _imageAudible, _useImage)
};

/// One of the words that the child can choose from in a DabitTemplate exercise.
struct DabitOption {
    std::string _optionKey;
    bool _isCorrect = false;
    std::string _optionText() const;
};

enum class LetterShapesType : int32_t { WITH_IMAGE, WITHOUT_IMAGE };
DESCRIBE_ENUM(LetterShapesType, WITH_IMAGE, WITHOUT_IMAGE)

struct LetterShapeItem {
    std::string _questionText;
    std::string _correctOptionKey;
    std::vector<std::string> _wrongOptionsKeys;
    IntPair _index; // the hidden letters of the word; the child drops the answer in their place
    DESCRIBE_RECORD(LetterShapeItem, _questionText, _correctOptionKey, _wrongOptionsKeys, _index)
};

struct LetterShapesInput : BaseTemplate {
    LetterShapesType _subType{};
    std::vector<LetterShapeItem> _inputs;
    /// Maps the key of a wrong option to the key of another text. If the child drops the option into the word's gap,
    /// the gap shows this text instead of the option's own. Only used in assessments that don't tell the child whether
    /// an answer is right: elsewhere, a wrong option doesn't stay in the gap.
    TextMap<std::string> _optionsTextMapping;
    std::string Fault() const;
    DESCRIBE_RECORD(LetterShapesInput, _subType, _inputs, _optionsTextMapping)
};

struct TaskheelPage {
    static constexpr size_t MostOptions = 8; // any further options aren't shown
    std::string _optionalImagekey;
    std::string _questionStatement; // the word
    std::vector<std::string> _options;
    /// For each letter, the key of the Tashkeel that the child has to add: a small mark, such as a vowel. The entry is
    /// "0" if there is nothing to add.
    std::vector<std::string> _placeHolderForTaskheel;
    /// For each letter: 0 if its mark goes above it, any other number if below.
    std::vector<int32_t> _positionForTaskheel;
    DESCRIBE_RECORD(TaskheelPage, _optionalImagekey, _questionStatement, _options, _placeHolderForTaskheel,
                    _positionForTaskheel)
};

struct TaskheelTemplateInput : BaseTemplate {
    std::vector<TaskheelPage> _taskheelPages;
    std::string Fault() const;
    DESCRIBE_RECORD(TaskheelTemplateInput, _taskheelPages)
};

struct Emphasispage {
    std::string _word;
    std::vector<std::string> _options;
    std::string _index; // the number of the letter that the child is asked about; 0 is the rightmost letter
    DESCRIBE_RECORD(Emphasispage, _word, _options, _index)
};

struct EmphasisInput : BaseTemplate {
    std::vector<Emphasispage> _emphasispages; // if the list is empty, the activity ends at once
    std::string Fault() const;
    DESCRIBE_RECORD(EmphasisInput, _emphasispages)
};

// ---- parts of words ----

struct DashInputItem {
    std::string _questionText;
    std::vector<std::string> _wrong; // the wrong options; texts, not keys; some may be empty
    IntPair _index;                  // the missing letters
    IntPair InvertedPairForArabic() const;
    DESCRIBE_RECORD(DashInputItem, _questionText, _wrong, _index)
};

struct DashInput : BaseTemplate {
    std::vector<DashInputItem> _inputs;
    std::string Fault() const;
    DESCRIBE_RECORD(DashInput, _inputs)
};

enum class ComposeType : int32_t { WORDS, SENTENCE, SYLLABLE };
DESCRIBE_ENUM(ComposeType, WORDS, SENTENCE, SYLLABLE)

struct ComposeInputItem {
    ComposeType _composeType{};
    std::string _composeString;
    std::vector<std::string> _composeOptions;
    std::vector<ComposeInputItem> _extraSequences; // other right answers
    DESCRIBE_RECORD(ComposeInputItem, _composeType, _composeString, _composeOptions, _extraSequences)
};

struct ComposeTemplateInput : BaseTemplate {
    std::vector<ComposeInputItem> _inputs;
    std::string Fault() const;
    DESCRIBE_RECORD(ComposeTemplateInput, _inputs)
};

struct SyllableItem {
    std::string _syllableKey;
    std::vector<std::string> _charactersKeys;
    DESCRIBE_RECORD(SyllableItem, _syllableKey, _charactersKeys)
};

struct AnalyseWordsInputItem {
    std::string _wordKey;
    std::vector<SyllableItem> _syllables;
    std::vector<std::string> _extraOptionKeys;
    DESCRIBE_RECORD(AnalyseWordsInputItem, _wordKey, _syllables, _extraOptionKeys)
};

struct AnalyseWordsInput : BaseTemplate {
    std::vector<AnalyseWordsInputItem> _inputs;
    std::string Fault() const;
    DESCRIBE_RECORD(AnalyseWordsInput, _inputs)
};

struct GridCell {
    std::string _gridValue;
    int32_t _gridValueType = 0; // 0: shown as text, else as picture
    DESCRIBE_RECORD(GridCell, _gridValue, _gridValueType)
};

struct GridPage {
    std::string _optionalImagekey;
    std::vector<GridCell> _gridCells;           // always nine cells
    std::vector<std::string> _gridCellsAnswers; // the _gridValue of each cell that the child has to tap; always three
    DESCRIBE_RECORD(GridPage, _optionalImagekey, _gridCells, _gridCellsAnswers)
};

struct ComposeWordsGridInput : BaseTemplate {
    std::vector<GridPage> _gridPages;
    std::string Fault() const;
    DESCRIBE_RECORD(ComposeWordsGridInput, _gridPages)
};

struct DragPage {
    std::string _firstSyllable;
    std::vector<std::string> _otherSyllable;
    /// All words begin with _firstSyllable. The first word ends with the first _otherSyllable, the second word with the
    /// second, and so on.
    std::vector<std::string> _wordsFormed;
    DESCRIBE_RECORD(DragPage, _firstSyllable, _otherSyllable, _wordsFormed)
};

struct ComposeWordsDragInput : BaseTemplate {
    std::vector<DragPage> _dragPages;
    std::string Fault() const;
    DESCRIBE_RECORD(ComposeWordsDragInput, _dragPages)
};

// ---- kinds of words ----

struct SelectPronounInput {
    std::string _questionKey;
    /// The key of the card that is the correct answer: the option1Key or option2Key of SelectPronounInputs.
    std::string _correctOption;
    DESCRIBE_RECORD(SelectPronounInput, _questionKey, _correctOption)
};

struct SelectPronounInputs : BaseTemplate {
    std::vector<SelectPronounInput> _inputs;
    std::string option1Key;
    std::string option2Key;
    std::string Fault() const;
    DESCRIBE_RECORD(SelectPronounInputs, _inputs, option1Key, option2Key)
};

struct MasFemPanel {
    int32_t _id = 0;
    std::string _headingText; // a text, not a key
    std::string _bgColor;
    DESCRIBE_RECORD(MasFemPanel, _id, _headingText, _bgColor)
};

struct MasFemInput : BaseTemplate {
    MasFemPanel _leftPanel;
    MasFemPanel _rightPanel;
    TextMap<int32_t> _textPanelMap; // for each word, the _id of the panel on which it belongs
    int32_t _time = 0;
    std::string Fault() const;
    DESCRIBE_RECORD(MasFemInput, _leftPanel, _rightPanel, _textPanelMap, _time)
};

struct HeadingWordPair {
    std::string _heading;
    int32_t _headingType = 0; // 0: shown as text, else as picture
    std::string _word;        // the option that belongs to this heading
    DESCRIBE_RECORD(HeadingWordPair, _heading, _headingType, _word)
};

struct AdjectivePage {
    std::vector<std::string> _options;
    std::vector<int32_t> _optionsType; // for each option: 0 if it is shown as text, any other number if as picture
    std::vector<HeadingWordPair> _correctPairs;
    DESCRIBE_RECORD(AdjectivePage, _options, _optionsType, _correctPairs)
};

struct AdjectiveDabInput : BaseTemplate {
    std::vector<AdjectivePage> _pages;
    std::string Fault() const;
    DESCRIBE_RECORD(AdjectiveDabInput, _pages)
};

enum class DropInBoxType : int32_t { WORDS_DROP, SENTENCE_DROP };
DESCRIBE_ENUM(DropInBoxType, WORDS_DROP, SENTENCE_DROP)

struct DropTemplateOption {
    std::string _audioKey;
    std::string _optiontext; // a text, not a key
    std::vector<std::string> _words;
    DESCRIBE_RECORD(DropTemplateOption, _audioKey, _optiontext, _words)
};

struct DropInBoxInput : BaseTemplate {
    DropInBoxType _type{};
    std::vector<std::string> _extraWords; // words that belong in none of the boxes
    std::vector<DropTemplateOption> _droptemplateOptions;
    std::string Fault() const;
    DESCRIBE_RECORD(DropInBoxInput, _type, _extraWords, _droptemplateOptions)
};

// ---- sentences ----

struct WritingSentenceWord {
    std::string _wordKey;
    std::vector<std::string> _lettersKey;
    /// Returns how many letters each slot takes. The word has one slot for each entry of _lettersKey. A slot usually
    /// takes one letter, but two if the letters lam and alef share an entry.
    std::vector<size_t> LettersInSlots() const;
    DESCRIBE_RECORD(WritingSentenceWord, _wordKey, _lettersKey)
};

struct WritingSentenceInputItem {
    std::vector<WritingSentenceWord> _wordsData;
    std::vector<std::string> _extraLettersKeys;
    std::string _sentenceAudio; // a file in the school's storage
    std::string SentenceAudioUrl() const;
    DESCRIBE_RECORD(WritingSentenceInputItem, _wordsData, _extraLettersKeys, _sentenceAudio)
};

struct WritingSentenceInput : BaseTemplate {
    std::vector<WritingSentenceInputItem> _inputItems;
    std::string Fault() const;
    DESCRIBE_RECORD(WritingSentenceInput, _inputItems)
};
