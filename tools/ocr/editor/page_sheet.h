#pragma once
#include "engine/draw/texture.h"
#include "engine/scene/needed.h"
#include "templates/reading_books/scanned_book/ui_popup.h"
#include "tools/ocr/book/draft.h"

namespace engine {
class Image;
class Toggle;
}

namespace ocr {

/// One page of the open book, scaled to fit into this object. Everything on it is measured in pixels of the page's
/// picture.
class PageSheet final : public Component {
public:
    void ShowPage(const Draft& draft, int page, bool isCurrent); // shows a blank page if the book has no such page
    void ShowWords(const std::vector<WordInfo>& words, int chosen = -1);
    void ShowPopup(const ActivityInfo& activity);
    void Flash(const Object& pattern, const WordInfo& word);
    Point PictureSize() const;
    ocr_book::UI_Popup& Popup() const { return *_popup; }

    Event<int> WordClicked;
    Event<int, const WordInfo&> WordDragged; // the word with its new box

private:
    void OnLateFrame() override;

    Needed<Image> _picture;
    Needed<Object> _words, _flashes;
    Needed<Object> _outline; // copied for each word, as the frame around it
    Needed<ocr_book::UI_Popup> _popup;
    Needed<Toggle> _marker; // switched on if this is the current page
    /// The side of the page that is at the book's spine: -1 left, 1 right. The page is aligned to this side, so that
    /// two facing pages meet. In a book with single pages, the value is 0, and the page is in the middle.
    float _spine = 0;

    DESCRIBE(PageSheet, Component, _picture, _words, _flashes, _outline, _popup, _marker, _spine)
};

}
