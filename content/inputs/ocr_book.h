#pragma once
#include "core/vocabulary/serializable_vector2.h"
#include "core/vocabulary/template_input.h"
#include "engine/storage/zero_or_one.h"

/// The data of printed books, which were scanned and given voices with the book tool (tools/ocr/README.md).
namespace ocr_book {

/// An icon on a page. When the child taps it, an activity opens.
struct ActivityInfo {
    std::string n; // its label
    std::string id;
    SerializableVector2 pos;
    float sz = 1;
    bool isLeft = true; // true if the label is left of the icon
    DESCRIBE_RECORD(ActivityInfo, n, id, pos, sz, isLeft)
};

/// A word on the page, and the rectangle around it in pixels of the page's picture. (x, y) is the middle of the
/// rectangle, counted from the picture's upper left corner.
struct WordInfo {
    int32_t x = 0, y = 0, w = 0, h = 0;
    float t = 0; // when the word is read aloud, in seconds from the start of the page's recording
    std::string wrd;
    DESCRIBE_RECORD(WordInfo, x, y, w, h, t, wrd)
};

struct Page {
    ActivityInfo activity;
    std::vector<WordInfo> words;
    std::string audioFileName; // the recording's file name before it was copied into the book
    std::string audio;
    std::string page; // the page's picture
    DESCRIBE_RECORD(Page, activity, words, audioFileName, audio, page)
};

// Full addresses of the folders with pictures and recordings, for books that name no folders of their own.
std::string PagesFolder();
std::string AudiosFolder();

}

struct Interactive3DBooksOCRDataInput : BaseTemplate {
    std::string _name;
    int32_t _version = 0;
    int32_t _ebookMinimumTime = 45; // seconds until the book counts as read
    engine::ZeroOrOne _listeningModeEnabled = 1;
    std::string _coverPageImage;
    std::string _endPageImage;
    std::string _bookPagesPath = ocr_book::PagesFolder();
    std::string _bookAudiosPath = ocr_book::AudiosFolder();
    std::vector<ocr_book::Page> pages;
    std::string Fault() const;
    DESCRIBE_RECORD(Interactive3DBooksOCRDataInput, _name, _version, _ebookMinimumTime, _listeningModeEnabled,
                    _coverPageImage, _endPageImage, _bookPagesPath, _bookAudiosPath, pages)
};
