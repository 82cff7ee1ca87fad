#pragma once
#include "engine/scene/describe.h"

// Texts that the child both sees and hears. Their pictures and recordings are files in the school's storage. The data
// members contain the names of these files. Functions such as GetImageUrl() return the full address of a file, or an
// empty text if the file's name is empty.

/// One entry of the word bank.
struct AudibleTextInfo {
    static constexpr const char* MISSING_IMG_URL = "ImagesLibrary/Sign.png";
    static constexpr const char* MISSING_AUDIO_URL = "Qirelora-VO/WORDS-MP3/BLANK.mp3";

    std::string _lettersCode; // its key in the word bank
    std::string _letters;     // the Arabic text
    std::string _imageUrl;
    std::string _audioUrl;
    std::string _phonicsUrl;
    static AudibleTextInfo DEFAULT_AUDIBLE(); // for words that the bank doesn't have
    std::string GetImageUrl() const;
    std::string GetAudioUrl() const;
    DESCRIBE_RECORD(AudibleTextInfo, _lettersCode, _letters, _imageUrl, _audioUrl, _phonicsUrl)
};

/// The instruction in the header of an activity, as text and recording.
struct ActivityInstruction {
    std::string en_text;
    std::string ar_text;
    std::string fileName;
    std::string readingId; // the text or page that the child can open from the header; empty if there is none
    std::string audioUrl() const;
    const std::string& FeedbackText() const { return ar_text.empty() ? en_text : ar_text; }
    DESCRIBE_RECORD(ActivityInstruction, en_text, ar_text, fileName, readingId)
};

enum class FeedbackObjType : int32_t { STANDALONE, AUDIBLE, INSTRUCTION };
DESCRIBE_ENUM(FeedbackObjType, STANDALONE, AUDIBLE, INSTRUCTION)

struct ActivityFeedback {
    /// What the child reads. If the feedback is a word of the word bank (AUDIBLE), the data file only has the word's
    /// key here. IMetadataService::GetFeedback() replaces the key with the word.
    std::string _text;
    std::string _audioName;
    std::string _imageName;
    FeedbackObjType feedbackObjType{};
    bool IsFormatted = false; // GetFeedback() has filled in the word
    std::string GetAudioUrl() const;
    std::string GetImageUrl() const;
    DESCRIBE_RECORD(ActivityFeedback, _text, _audioName, _imageName, feedbackObjType, IsFormatted)
};

/// What the header shows and says while the child answers a question of an assessment.
struct AssessmentQuestion {
    std::string _statement;
    std::string _audioUrl;
    std::string _contentMetadataId; // the content item that is played as the question
    std::string _paragraphId;       // the text or page that the child can open from the header; empty if there is none
    std::string _listeningAudio;    // a recording that the child has to hear before answering; mostly empty
    std::string GetAudioUrl() const;
    std::string ListeningAudioUrl() const;
    DESCRIBE_RECORD(AssessmentQuestion, _statement, _audioUrl, _contentMetadataId, _paragraphId, _listeningAudio)
};
