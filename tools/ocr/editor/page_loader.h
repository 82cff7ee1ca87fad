#pragma once
#include "engine/scene/needed.h"
#include "tools/ocr/book/draft.h"
#include <memory>

namespace engine {
class Text;
}

namespace ocr {

class PageSheet;

/// The page editor. It holds the open book, and shows the current page beside the page that faces it. This component's
/// object contains all other parts of the tool. They find the editor with Of(), and listen to its events.
class PageLoader final : public Component {
public:
    static PageLoader& Of(const Component& part) { return *part.Owner().GetAbove<PageLoader>(); }

    void Open(std::shared_ptr<Draft> draft); // null closes the book
    Answer<bool> MayLeave();                 // false if the open book can't be saved and the user wants to stay
    const std::shared_ptr<Draft>& OpenDraft() const { return _draft; }
    std::string BookName() const { return _draft ? _draft->bookName : ""; }
    bool HasPages() const { return _draft && !_draft->book.pages.empty(); }
    void SaveData() const;

    void LoadPage(int num);
    int PageNum() const { return pageNum; }
    Page& CurrentPage(); // an empty page if the book has no pages
    PageSheet& CurrentSheet() const;
    void WordsChanged(); // call this after changing the current page's words; saves them and raises WordsShown

    Event<> BookOpened; // also raised when the book is closed
    Event<> PageShown;
    Event<> WordsShown;

private:
    void OnStart() override { Open(nullptr); }
    void LoadPageTexture();
    void SelectRightPage();
    void SelectLeftPage();
    void ExportData();
    void UpdateBookList();

    std::shared_ptr<Draft> _draft;
    int pageNum = 0;
    Page _noPage;
    Needed<Text> bookNameLabel;
    Needed<PageSheet> imgR, imgL, imgM; // the right page, the left page, and the page of a book with single pages
    Needed<Object> _invitation;         // shown while no book is open

    DESCRIBE(PageLoader, Component, bookNameLabel, imgR, imgL, imgM, _invitation, SelectRightPage, SelectLeftPage,
             ExportData, UpdateBookList)
};

}
