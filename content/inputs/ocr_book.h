#pragma once
#include "core/vocabulary/serializable_vector2.h"
#include "core/vocabulary/template_input.h"
#include "engine/storage/zero_or_one.h"

/// Printed books that were scanned and read aloud with the book tool.
namespace ocr_book {

/// The icon on a page that opens an activity.
struct ActivityInfo {
    std::string n; // its label
    std::string id;
    SerializableVector2 pos;
    float sz = 1;
    bool isLeft = true; // where the label is
    DESCRIBE_RECORD(ActivityInfo, n, id, pos, sz, isLeft)
};

/// A word's box, in pixels of the page's picture. (x, y) is the middle of the box, counted from the picture's upper
/// left corner.
struct WordInfo {
    int32_t x = 0, y = 0, w = 0, h = 0;
    float t = 0; // when it is read, in seconds
    std::string wrd;
    DESCRIBE_RECORD(WordInfo, x, y, w, h, t, wrd)
};

struct Page {
    ActivityInfo activity;
    std::vector<WordInfo> words;
    std::string audioFileName; // as the maker of the book called it
    std::string audio;
    std::string page; // its picture
    DESCRIBE_RECORD(Page, activity, words, audioFileName, audio, page)
};

std::string PagesFolder(); // full addresses, for books that don't name their own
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
