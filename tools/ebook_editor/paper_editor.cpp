#include "tools/ebook_editor/paper_editor.h"
#include "engine/ui/button.h"
#include "tools/ebook_editor/book_behaviour.h"
#include "tools/ebook_editor/chosen_look.h"
#include "tools/ebook_editor/ib_shortcut_handler.h"
#include "tools/ebook_editor/paper_behaviour.h"

namespace ebook_editor {

COMPONENT(DoublePaperView);
COMPONENT(PaperEditor);

void DoublePaperView::Populate(const std::vector<Ref<PaperBehaviour>>& papers)
{
    for (size_t n = 0; n < papers.size(); ++n)
        papers[n]->PutInto(*_paperParent.at(n));
}

void PaperEditor::Populate(BookBehaviour& book, IBookEditorHUD& hud, Point pageSize)
{
    _book = &book;
    _paper->Populate(hud, pageSize);
    TakePaperBack();
}

void PaperEditor::SetNumber(size_t number)
{
    _paperNumber = number;
    Owner()._name = Name("Page" + std::to_string(number));
    _paper->SetNumber(number);
}

void PaperEditor::TakePaperBack() { _paper->PutInto(*_singleView); }

void PaperEditor::OnViewSelect(PAGE_VIEW view)
{
    if (_lender) {
        _lender->TakePaperBack();
        if (_lender->Paper().IsWired())
            _paper->SubscribeHUDEvents();
    }
    _lender = view == PAGE_VIEW::DOUBLE ? _book->EditorAfter(*this) : nullptr;
    if (_lender)
        _doubleView->Populate({_paper, _lender->_paper});
    else
        TakePaperBack();
    _singleView->SetShown(!_lender);
    _doubleView->SetShown(bool(_lender));
    ShowChosen(*_singleButton->Get<Shape>(), !_lender);
    ShowChosen(*_doubleButton->Get<Shape>(), bool(_lender));
}

void PaperEditor::UpdateDoubleButtonStatus() { _doubleButton->SetUsable(_book->EditorAfter(*this)); }

void PaperEditor::OnPointerDown()
{
    for (PaperBehaviour* paper : Owner().GetAllBelow<PaperBehaviour>())
        paper->DrawLinesUnselected();
    IBShortcutHandler::Of(*this).CurrentSelectedObject(nullptr);
}

}
