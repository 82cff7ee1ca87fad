#pragma once
#include "engine/scene/needed.h"
#include "templates/reading_books/page_curl/interactive_ebook_controller.h"
#include "templates/reading_books/phonic_book/karoke_behavior.h"

class ImageCache;

namespace phonic_book {

/// A page of the book, with a picture and lines of text. Each page is on the back of its own paper. The front of the
/// paper is blank. The child only sees the front while the paper turns.
class PageBehavior final : public Component {
public:
    void Initialize(const PhonicBookPage& page);
    void NamePage(int index);
    void OnPageShow(Action finishListener); // reads the lines aloud that haven't been read yet
    void OnPageHide();
    void StartOver(); // the next time the page is shown, it is read aloud from its beginning
    bool IsBeingRead() const { return bool(_reading); }

    EbookCurl::EbookPaper _paper;

private:
    Routine Read(Action finishListener);

    Needed<Object> _karokeTemplate;
    Needed<ImageCache> _picture;
    std::vector<Ref<KarokeBehavior>> _karokeBehaviors;
    AudibleTextInfo _firstText;
    size_t _activeKarokeIndex = 0;
    Ref<Job> _reading;

    DESCRIBE(PageBehavior, Component, _paper, _karokeTemplate, _picture)
};

}
