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

/// The pages with their thumbnails, and which of them is on show.
class BookBehaviour final : public Component {
public:
    void SetupBook(const std::vector<IEbookPaper>& pages, Point pageSize); // no size: that of the child's page
    std::vector<IEbookPaper> GetPages() const;
    void AddOpenDialog(std::vector<IEbookPaper>& pages) const; // the name that is being typed
    Rectangle GetPaperRect() const;                            // of the first page
    size_t PageCount() const { return _pages.size(); }
    PaperEditor* EditorAfter(const PaperEditor& editor) const; // none after the last

    void PaperDeletegateMethod(PAPER_BUTTON_EVENT event);
    void OnPressPageThumbnail(const PageThumbnail& thumbnail);
    void OnElementReordered(); // the thumbnails stand in a new order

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
    bool _wasThumbnailPressed = false; // only a page that the author has chosen can be deleted

    DESCRIBE(BookBehaviour, Component, _editorHUD, _paperEditorTemplate, _paperParent, _thumbnailTemplate, _strip,
             _deleteButton, _pageSize, PaperDeletegateMethod)
};

}
