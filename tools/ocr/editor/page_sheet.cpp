#include "tools/ocr/editor/page_sheet.h"
#include "core/extensions/layout.h"
#include "engine/storage/files.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/toggle.h"
#include "tools/ocr/editor/word_bound.h"
#include "tools/ocr/editor/word_frame.h"

namespace ocr {

COMPONENT(PageSheet);

void PageSheet::ShowPage(const Draft& draft, int page, bool isCurrent)
{
    const bool exists = page >= 0 && page < draft.book.PageCount();
    _picture->SetShown(exists);
    _marker->SetShown(exists);
    ClearChildren(*_flashes);
    if (!exists)
        return;
    const Texture texture = Texture::FromFile(Files::SystemPath(draft.Picture(page)));
    _picture->SetTexture(texture);
    if (texture)
        _picture->UseNativeSize();
    _marker->SetSilently(isCurrent);
    _marker->Find<Text>("Label")->SetText("Page " + std::to_string(page));
    _popup->isEditable = isCurrent;
    ShowPopup(draft.book.pages[size_t(page)].activity);
    ShowWords(isCurrent ? draft.book.pages[size_t(page)].words : std::vector<WordInfo>());
}

void PageSheet::ShowWords(const std::vector<WordInfo>& words, int chosen)
{
    ClearChildren(*_words);
    Object* front = nullptr; // the chosen box, drawn over the neighbours that touch it
    for (int n = 0; n < std::ssize(words); ++n) {
        Object& box = Copy(*_outline, _words.Get());
        box._name = Name("Word" + std::to_string(n + 1));
        box.Find<Text>("Number")->SetNumber(n + 1);
        box.Get<WordFrame>()->Hold(words[size_t(n)], n == chosen);
        box.Get<WordFrame>()->Dragged.Add(this, [this, n](const WordInfo& word) { WordDragged.Raise(n, word); });
        box.Get<Button>()->_click.Add(this, [this, n] { WordClicked.Raise(n); });
        box.Show();
        if (n == chosen)
            front = &box;
    }
    if (front)
        front->MoveLast();
}

void PageSheet::ShowPopup(const ActivityInfo& activity) { _popup->ShowPopup(activity); }
void PageSheet::Flash(const Object& pattern, const WordInfo& word)
{
    WordBound::Cover(pattern, *_flashes, word, _picture->Shown());
}
Point PageSheet::PictureSize() const { return _picture->Owner().Size(); }

void PageSheet::OnLateFrame()
{
    Object& paper = _picture->Owner();
    const Point room = Owner().Size(), size = paper.Size();
    const float scale = std::min(room._x / size._x, room._y / size._y);
    const Point at{_spine * (room._x - size._x * scale) / 2, 0};
    if (scale != paper.Scale()._x || at._x != paper.Anchored()._x) {
        paper.SetScale(scale);
        paper.SetAnchored(at);
    }
}

}
