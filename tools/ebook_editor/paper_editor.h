#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "tools/ebook_editor/ib_enumerations.h"
#include "tools/ebook_editor/paper_behaviour.h"

namespace engine {
class Button;
}

namespace ebook_editor {

class BookBehaviour;
class IBookEditorHUD;

/// Shows two pages side by side, as in an open book.
class DoublePaperView final : public Component {
public:
    void Populate(const std::vector<Ref<PaperBehaviour>>& papers);

private:
    std::vector<Ref<Object>> _paperParent; // the parent of the right-hand page comes first

    DESCRIBE(DoublePaperView, Component, _paperParent)
};

/// The editor of one page. It shows the page alone, or beside the next page, which it borrows from that page's editor.
class PaperEditor final : public Component {
public:
    void Populate(BookBehaviour& book, IBookEditorHUD& hud, Point pageSize);
    PaperBehaviour& Paper() const { return *_paper; }
    size_t Number() const { return _paperNumber; }
    void SetNumber(size_t number);

    void OnViewSelect(PAGE_VIEW view);
    void UpdateDoubleButtonStatus();
    void OnPointerDown(); // called when the author presses the page, but none of its lines

private:
    void TakePaperBack();

    Needed<PaperBehaviour> _paper;
    Needed<Object> _singleView;
    Needed<DoublePaperView> _doubleView;
    Needed<Button> _singleButton, _doubleButton;

    Ref<BookBehaviour> _book;
    Ref<PaperEditor> _lender; // the editor that has lent the second page of the double view; null in the single view
    size_t _paperNumber = 0;

    DESCRIBE(PaperEditor, Component, _paper, _singleView, _doubleView, _singleButton, _doubleButton, OnViewSelect,
             OnPointerDown)
};

}
