#include "tools/ebook_editor/book_behaviour.h"
#include "engine/ui/button.h"
#include "shell/popups/qirel_utility.h"
#include "tools/ebook_editor/ibook_editor_hud.h"
#include "tools/ebook_editor/page_thumbnail.h"
#include "tools/ebook_editor/paper_behaviour.h"
#include "tools/ebook_editor/paper_editor.h"
#include <algorithm>

namespace ebook_editor {

COMPONENT(BookBehaviour);

void BookBehaviour::SetupBook(const std::vector<IEbookPaper>& pages, Point pageSize)
{
    if (pageSize._x > 0 && pageSize._y > 0)
        _pageSize = pageSize;
    for (const IEbookPaper& page : pages)
        AddPage().Paper().Populate(page);
    Display(0);
}

std::vector<IEbookPaper> BookBehaviour::GetPages() const
{
    std::vector<IEbookPaper> records;
    for (const Page& page : _pages)
        records.push_back(page._editor->Paper().GetRecord());
    return records;
}

void BookBehaviour::AddFromOpenDialog(std::vector<IEbookPaper>& pages) const
{
    for (size_t n = 0; n < pages.size(); ++n)
        _pages.at(n)._editor->Paper().AddFromOpenDialog(pages[n]);
}

Rectangle BookBehaviour::GetPaperRect() const
{
    return _pages.empty() ? Rectangle{} : _pages[0]._editor->Paper().Owner().LocalRect();
}

PaperEditor* BookBehaviour::EditorAfter(const PaperEditor& editor) const
{
    return editor.Number() + 1 < _pages.size() ? _pages[editor.Number() + 1]._editor.Get() : nullptr;
}

// ---- adding, deleting, reordering ----

void BookBehaviour::PaperDeletegateMethod(PAPER_BUTTON_EVENT event)
{
    if (event == PAPER_BUTTON_EVENT::ADD)
        AddPage();
    else
        QirelUtility::ToolsTwoButtonPopup("Do you want to delete this page?", "Yes",
                                          While(this, [this] { DeletePage(); }), "No", nullptr, "Delete Page");
}

PaperEditor& BookBehaviour::AddPage()
{
    PageThumbnail& thumbnail = *Copy(*_thumbnailTemplate, _strip.Get()).Get<PageThumbnail>();
    PaperEditor& editor = *Copy(*_paperEditorTemplate, _paperParent.Get()).Get<PaperEditor>();
    _pages.push_back({&editor, &thumbnail});
    editor.Populate(*this, *_editorHUD, _pageSize);
    thumbnail.Populate(*this, editor.Paper());

    constexpr float ThumbnailHeight = 175, Gap = 50;
    _strip->SetSize({_strip->Size()._x, float(_pages.size()) * (ThumbnailHeight + Gap)});
    RefreshPageNames();
    return editor;
}

void BookBehaviour::OnLateFrame() { _deleteButton->SetUsable(_wasThumbnailPressed && _currentEditor); }

void BookBehaviour::DeletePage()
{
    if (!_wasThumbnailPressed || !_currentEditor)
        return;
    ReturnToSingleView(); // in the double view, the next page is in this editor, and would be deleted, too
    const size_t index = _currentEditor->Number();
    _pages[index]._thumbnail->Destroy();
    _pages[index]._editor->Destroy();
    _pages.erase(_pages.begin() + ptrdiff_t(index));
    RefreshPageNames();
    Display(index);
}

void BookBehaviour::OnElementReordered()
{
    ReturnToSingleView();
    std::ranges::sort(_pages, {}, [](const Page& page) { return page._thumbnail->Owner().Index(); });
    RefreshPageNames();
}

void BookBehaviour::RefreshPageNames()
{
    for (size_t n = 0; n < _pages.size(); ++n) {
        _pages[n]._editor->SetNumber(n);
        _pages[n]._thumbnail->SetNumber(n);
    }
    if (_currentEditor)
        _currentEditor->UpdateDoubleButtonStatus();
}

// ---- the page on show ----

void BookBehaviour::OnPressPageThumbnail(const PageThumbnail& thumbnail)
{
    _wasThumbnailPressed = true;
    Display(size_t(thumbnail.Owner().Index()));
}

void BookBehaviour::ReturnToSingleView()
{
    if (_currentEditor)
        _currentEditor->OnViewSelect(PAGE_VIEW::SINGLE);
}

/// An index beyond the end shows the last page.
void BookBehaviour::Display(size_t index)
{
    if (_pages.empty())
        return _editorHUD->Populate(nullptr);
    ReturnToSingleView();
    _currentEditor = _pages[std::min(index, _pages.size() - 1)]._editor;
    for (const Page& page : _pages) {
        page._editor->SetShown(page._editor == _currentEditor);
        page._thumbnail->ShowChosen(page._editor == _currentEditor);
    }
    _currentEditor->OnViewSelect(PAGE_VIEW::SINGLE);
    _currentEditor->UpdateDoubleButtonStatus();
    _currentEditor->Paper().SubscribeHUDEvents();
}

}
