#include "engine/scene/needed.h"
#include "templates/reading_books/scanned_book/scanned_book_viewer.h"
#include "tools/ocr/editor/page_loader.h"

namespace ocr {

/// Shows the open book in the children's own reader. After its last page the tool comes back.
class ReaderPreview final : public Component {
    void OnCreate() override
    {
        clientViewAWS->ReachedEnd.Add(this, [this] { Hide(); });
    }

    void SwitchToClientView()
    {
        PageLoader& editor = PageLoader::Of(*this);
        editor.LoadPage(editor.PageNum()); // saves, and silences the narration
        Show();
        if (!clientViewAWS->LoadFromTool(FolderName(editor.BookName())))
            Hide();
    }

    Needed<ocr_book::ScannedBookViewer> clientViewAWS;

    DESCRIBE(ReaderPreview, Component, clientViewAWS, SwitchToClientView)
};
COMPONENT(ReaderPreview);

}
