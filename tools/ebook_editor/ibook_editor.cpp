#include "tools/ebook_editor/ibook_editor.h"
#include "engine/ui/canvas.h"
#include "shell/popups/qirel_utility.h"
#include "tools/ebook_editor/book_behaviour.h"
#include <cmath>

namespace ebook_editor {

COMPONENT(IBookEditor);

Object& IBookEditor::GetTopmostCanvas(const Object& object) { return Canvas::Of(object)->Owner(); }

void IBookEditor::Populate()
{
    if (const auto* book = toolData.As<InteractiveEbooksEditorData>())
        _book->SetupBook(book->_ebookPages, {float(book->_screenWidth), float(book->_screenHeight)});
}

bool IBookEditor::CanBeSaved()
{
    const bool hasPages = _book->PageCount() > 0;
    if (!hasPages)
        QirelUtility::ShowOneButtonPopup("A book needs a page before it can be saved.", "Ok", nullptr, "Error");
    return hasPages;
}

void IBookEditor::PrepareDataForExport()
{
    InteractiveEbooksEditorData book;
    book.id = toolData->id;
    book.toolType = ToolType::InteractiveBookDesign;
    book._ebookPages = _book->GetPages();
    book._screenWidth = int32_t(std::lrint(_book->GetPaperRect()._width));
    book._screenHeight = int32_t(std::lrint(_book->GetPaperRect()._height));
    toolData = std::move(book);
}

void IBookEditor::AddFromOpenDialog(ToolsRecord& draft) const
{
    _book->AddFromOpenDialog(draft.As<InteractiveEbooksEditorData>()->_ebookPages);
}

}
