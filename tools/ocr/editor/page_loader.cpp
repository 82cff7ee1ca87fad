#include "tools/ocr/editor/page_loader.h"
#include "engine/text/text.h"
#include "engine/ui/input.h"
#include "tools/ocr/book/messages.h"
#include "tools/ocr/editor/page_sheet.h"
#include "tools/ocr/editor/ui_manager.h"
#include "tools/ocr/exchange/book_downloader.h"
#include "tools/ocr/exchange/book_export.h"

namespace ocr {

COMPONENT(PageLoader);

Answer<bool> PageLoader::MayLeave()
{
    const std::string fault = HasPages() ? _draft->Save() : "";
    co_return fault.empty() || co_await Ask(fault + ". Leave the book all the same?", "Error");
}

void PageLoader::Open(std::shared_ptr<Draft> draft)
{
    _draft = std::move(draft);
    pageNum = 0;
    SaveData();
    bookNameLabel->SetText(BookName());
    _invitation->SetShown(!_draft);
    imgM->SetShown(HasPages() && _draft->book._onePage == 1);
    for (const Ref<PageSheet>& side : {imgR, imgL})
        side->SetShown(HasPages() && _draft->book._onePage != 1);
    Get<UI_Manager>()->ActiveBook(bool(_draft));
    BookOpened.Raise();
    LoadPage(0);
}

void PageLoader::SaveData() const
{
    if (HasPages())
        _draft->SaveData();
}

Page& PageLoader::CurrentPage() { return HasPages() ? _draft->book.pages[size_t(pageNum)] : _noPage = {}; }

PageSheet& PageLoader::CurrentSheet() const { return imgM->IsShown() ? *imgM : pageNum % 2 ? *imgR : *imgL; }

void PageLoader::LoadPage(int num)
{
    if (HasPages()) {
        pageNum = std::clamp(num, 0, _draft->book.PageCount() - 1);
        LoadPageTexture();
    }
    PageShown.Raise();
}

/// Odd pages are on the right, each with the following page on its left.
void PageLoader::LoadPageTexture()
{
    if (_draft->book._onePage == 1)
        return imgM->ShowPage(*_draft, pageNum, true);
    const int left = pageNum + pageNum % 2;
    imgR->ShowPage(*_draft, left - 1, pageNum != left);
    imgL->ShowPage(*_draft, left, pageNum == left);
}

void PageLoader::SelectRightPage() { LoadPage(pageNum % 2 ? pageNum : pageNum - 1); }
void PageLoader::SelectLeftPage() { LoadPage(pageNum + pageNum % 2); }

void PageLoader::WordsChanged()
{
    SaveData();
    CurrentSheet().ShowWords(CurrentPage().words);
    WordsShown.Raise();
}

void PageLoader::ExportData()
{
    if (HasPages())
        Get<BookExport>()->ExportData(_draft, Input::IsDown(Key('S')));
}

void PageLoader::UpdateBookList() { Start(BookDownloader::GetOpenedBookVersion(_draft ? _draft->book._version : 0)); }

}
