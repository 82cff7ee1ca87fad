#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "tools/ebook_editor/ib_enumerations.h"

namespace engine {
class Button;
}

namespace ebook_editor {

class IBookEditorHUD;
class PageThumbnail;
class PaperEditor;

/// The book in the editor: its pages with their thumbnails. It shows one page at a time, or two side by side.
class BookBehaviour final : public Component {
public:
    /// If `pageSize` is 0, the pages get the size that the editor's data file sets.
    void SetupBook(const std::vector<IEbookPaper>& pages, Point pageSize);
    std::vector<IEbookPaper> GetPages() const;
    /// If the author is typing a file name in a dialog, writes that name into `pages`. This way, a backup of unsaved
    /// work also has the name.
    void AddFromOpenDialog(std::vector<IEbookPaper>& pages) const;
    Rectangle GetPaperRect() const; // the place and size of the first page
    size_t PageCount() const { return _pages.size(); }
    PaperEditor* EditorAfter(const PaperEditor& editor) const; // the next page's editor; null after the last page

    void PaperDeletegateMethod(PAPER_BUTTON_EVENT event); // adds a page, or deletes the page that is shown
    void OnPressPageThumbnail(const PageThumbnail& thumbnail);
    void OnElementReordered(); // called when the author has moved a thumbnail

private:
    struct Page {
        Ref<PaperEditor> _editor;
        Ref<PageThumbnail> _thumbnail;
    };
    PaperEditor& AddPage();
    void DeletePage();
    void Display(size_t index);
    void ReturnToSingleView();
    void RefreshPageNames();
    void OnLateFrame() override;

    Needed<IBookEditorHUD> _editorHUD;
    Needed<Object> _paperEditorTemplate, _paperParent;
    Needed<Object> _thumbnailTemplate, _strip;
    Needed<Button> _deleteButton;
    Point _pageSize;

    std::vector<Page> _pages;
    Ref<PaperEditor> _currentEditor;
    bool _wasThumbnailPressed = false; // no page can be deleted until the author has clicked a thumbnail

    DESCRIBE(BookBehaviour, Component, _editorHUD, _paperEditorTemplate, _paperParent, _thumbnailTemplate, _strip,
             _deleteButton, _pageSize, PaperDeletegateMethod)
};

}
