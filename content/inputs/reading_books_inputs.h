#pragma once
#include "core/vocabulary/template_input.h"
#include "engine/scene/values.h"

// What teachers enter for activities in which children read, listen, speak and watch. A key names an entry of the word
// bank, which has the word's text, picture and voice.

struct ReadingTemplateInputItem {
    std::vector<std::string> _sentences;
    DESCRIBE_RECORD(ReadingTemplateInputItem, _sentences)
};

struct ReadingTemplateInput : BaseTemplate {
    std::vector<ReadingTemplateInputItem> _readingInputs;
    std::string Fault() const;
    DESCRIBE_RECORD(ReadingTemplateInput, _readingInputs)
};

struct ScanPhotoInput : BaseTemplate {
    std::string _paragraph;
    DESCRIBE_RECORD(ScanPhotoInput, _paragraph)
};

struct ListeningTemplateInput : BaseTemplate {
    std::string _audioFileName;
    std::vector<std::string> _activityIds; // the contents that are played after the recording
    std::string GetAudioUrl() const;
    std::string Fault() const;
    DESCRIBE_RECORD(ListeningTemplateInput, _audioFileName, _activityIds)
};

struct SpeakingTemplateInput : BaseTemplate {
    std::string _paragraph;
    std::string _audio; // a recording of the paragraph, as it should sound
    DESCRIBE_RECORD(SpeakingTemplateInput, _paragraph, _audio)
};

struct StaticTemplateInput : BaseTemplate {
    std::string _audio; // not used: each paragraph has its own voice
    std::vector<std::string> _paragraphs;
    std::string Fault() const;
    DESCRIBE_RECORD(StaticTemplateInput, _audio, _paragraphs)
};

struct StaticToolTemplateInput : BaseTemplate {
    std::vector<std::string> _staticPages; // ids of pages that were made with the page editor
    std::string Fault() const;
    DESCRIBE_RECORD(StaticToolTemplateInput, _staticPages)
};

/// Activities that interrupt a film. Each list has one entry for each activity, beginning with the earliest.
struct InteractiveVideoInput : BaseTemplate {
    std::string _videoId;
    std::vector<std::string> _iconText; // the label of the icon that opens the activity; "0" if it has no label
    std::vector<std::string> _contentIds;
    std::vector<int32_t> _positions;
    std::vector<double> _triggerTime; // when the activity interrupts the film, in seconds
    std::string Fault() const;
    DESCRIBE_RECORD(InteractiveVideoInput, _videoId, _iconText, _contentIds, _positions, _triggerTime)
};

struct InteractiveEbooksInput : BaseTemplate {
    std::string _ebookPages;       // the id of the pages, which were made with the book editor
    int32_t _ebookMinimumTime = 0; // seconds after which the book counts as read
    std::string _coverPageImage;   // a file in the storage's folder "ImagesLibrary/"
    std::string _endPageImage;
    /// 0: a picture and its text are on the same page. 1: they are on two facing pages.
    int32_t _viewType = 0;
    int32_t _listeningModeEnabled = 0;
    bool _IsOCRTemplate = false;
    DESCRIBE_RECORD(InteractiveEbooksInput, _ebookPages, _ebookMinimumTime, _coverPageImage, _endPageImage, _viewType,
                    _listeningModeEnabled, _IsOCRTemplate)
};

struct Interactive3DEbooksInput : BaseTemplate {
    std::string _ebookPages;
    int32_t _ebookMinimumTime = 0;
    std::string _coverPageImage;
    std::string _endPageImage;
    int32_t _viewType = 0;
    int32_t _listeningModeEnabled = 0;
    DESCRIBE_RECORD(Interactive3DEbooksInput, _ebookPages, _ebookMinimumTime, _coverPageImage, _endPageImage, _viewType,
                    _listeningModeEnabled)
};

// ---- phonic books ----

enum class AnchorType : int32_t {
    TOP_RIGHT,
    TOP_LEFT,
    BOTTOM_RIGHT,
    BOTTOM_LEFT,
    CENTER,
    LEFT_CENTER,
    RIGHT_CENTER,
    TOP_CENTER,
    BOTTOM_CENTER
};
DESCRIBE_ENUM(AnchorType, TOP_RIGHT, TOP_LEFT, BOTTOM_RIGHT, BOTTOM_LEFT, CENTER, LEFT_CENTER, RIGHT_CENTER, TOP_CENTER,
              BOTTOM_CENTER)

struct RichTextPosition {
    AnchorType _anchorType{};
    int32_t _xPosition = 0;
    int32_t _yPosition = 0;
    /// Returns the point of the page that _anchorType names: (0, 0) is the lower left corner, (1, 1) the upper right.
    engine::Point Anchors() const;
    /// Returns the text's place, measured from the point that Anchors() returns. For BOTTOM_LEFT, this is the distance
    /// from the page's lower left corner to the text's lower left corner.
    engine::Point TextPosition() const { return {float(_xPosition), float(_yPosition)}; }
    DESCRIBE_RECORD(RichTextPosition, _anchorType, _xPosition, _yPosition)
};

/// While a text of a phonic book is read aloud, it changes colour little by little. A key frame says how much of the
/// text has the new colour after _time seconds. A _value of 0 means nothing, 0.5 half the text, 1 all of it.
///
/// There is one exception. If a text has only the two frames (0, 0) and (1, 1), the change doesn't take one second, but
/// as long as the recording.
struct CustomKeyFrame {
    float _time = 0;
    float _value = 0;
    DESCRIBE_RECORD(CustomKeyFrame, _time, _value)
};

struct PhonicBookText {
    std::string _richTextKey; // names an entry of the phonic books' own word bank
    RichTextPosition _textPosition;
    std::vector<CustomKeyFrame> _customKeyFrames;
    DESCRIBE_RECORD(PhonicBookText, _richTextKey, _textPosition, _customKeyFrames)
};

struct PhonicBookPage {
    std::string _imageFileName;
    std::vector<PhonicBookText> _phonicBookTexts;
    std::string ImageUrl() const; // for a page without a picture, returns a picture that all books share
    DESCRIBE_RECORD(PhonicBookPage, _imageFileName, _phonicBookTexts)
};

struct PhonicBookData : BaseTemplate {
    std::vector<PhonicBookPage> _phonicBookPages;
    std::string Fault() const;
    DESCRIBE_RECORD(PhonicBookData, _phonicBookPages)
};

struct PBookWordsInput : BaseTemplate {
    std::vector<std::string> _shortSoundKeys;
    std::vector<std::string> _longSoundKeys;
    std::vector<std::string> _wordsKeys;
    std::string Fault() const;
    DESCRIBE_RECORD(PBookWordsInput, _shortSoundKeys, _longSoundKeys, _wordsKeys)
};

struct PBookQuestionsInput : BaseTemplate {
    std::vector<std::string> _questionsKeys;
    std::string Fault() const;
    DESCRIBE_RECORD(PBookQuestionsInput, _questionsKeys)
};
