#include "engine/storage/files.h"
#include "tools/ocr/book/messages.h"
#include "tools/ocr/editor/page_loader.h"
#include "tools/ocr/editor/ui_manager.h"
#include "tools/ocr/recognition/cloud_services.h"
#include "tools/ocr/screens/load_pdf.h"

namespace ocr {

/// Makes a book from a PDF and finds its words, page by page, in one run.
class RecognitionManager final : public Component {
    Routine NewBook()
    {
        const std::string chosen = co_await ChooseFile("Open File", {"pdf"});
        const std::string bookName = ReturnBookNameFromPath(chosen);
        if (chosen.empty() || !co_await PageLoader::Of(*this).MayLeave())
            co_return;
        if (!IsBookName(bookName))
            co_return TellBadName();
        if (Files::Exists(Draft{bookName}.Folder()) && !co_await AskToOverwrite()) // its words and times would be lost
            co_return Get<LoadPDF>()->Propose(chosen);
        const int pages = co_await Get<LoadPDF>()->PDF_ReadFile_IE(chosen, bookName, PdfLayout::Portrait);
        if (!pages)
            co_return;
        // The open book may have the same name. Close it, or its old record would be saved over the new one.
        PageLoader::Of(*this).Open(nullptr);
        co_await GetDataIE(bookName, pages);
        co_await Get<LoadPDF>()->OpenBook(bookName);
    }

    /// An existing book of this name keeps its narrations and settings, and the words of pages whose recognition fails.
    Routine GetDataIE(std::string bookName, int pagesCount)
    {
        const auto draft = std::make_shared<Draft>(bookName);
        if (draft->Load() && !draft->book.HasOwnBack())
            draft->book._endPageImage = ""; // the last page may be another one now
        draft->book._name = bookName;
        draft->book.SetPageCount(pagesCount);
        draft->book.FillBlankCovers();
        draft->SaveData();

        std::vector<int> failed;
        std::string reason;
        for (int page = 0; page < pagesCount; ++page) {
            Get<UI_Manager>()->ShowProgress("Visual Recognition", float(page) / float(pagesCount));
            if (const std::string failure = (co_await RecogniseWords(draft, page)).failure; !failure.empty()) {
                failed.push_back(page);
                reason = failure;
            }
        }
        Get<UI_Manager>()->ShowProgress("Visual Recognition", 1);
        co_await Seconds(0.5f);
        Get<UI_Manager>()->HideProgress();
        if (!failed.empty())
            Tell(NamePages(failed) + " got no new words: " + reason);
    }

    Routine CloseBook()
    {
        if (co_await PageLoader::Of(*this).MayLeave())
            PageLoader::Of(*this).Open(nullptr);
    }

    DESCRIBE(RecognitionManager, Component, NewBook, CloseBook)
};
COMPONENT(RecognitionManager);

}
