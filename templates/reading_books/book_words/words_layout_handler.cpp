#include "templates/reading_books/book_words/words_layout_handler.h"
#include "backend/services/metadata_service.h"
#include "core/arabic/rtl_text.h"
#include "engine/motion/tween.h"
#include "engine/ui/groups.h"

namespace book_words {

COMPONENT(PBookWord);
COMPONENT(WordsLayoutHandler);

void PBookWord::Populate(std::string_view key, Action onClick)
{
    _wordTxt->SetText(Metadata().GetPBAudible(key)._letters);
    _onClick = std::move(onClick);
}

void PBookWord::OnClick()
{
    Tween::Punch(Owner().Child(0));
    _onClick();
}

void WordsLayoutHandler::Populate(std::span<const std::string> keys, Function<void(std::string_view)> onClick)
{
    _gridLayout->_columns = keys.size() == 4 ? 2 : 3;
    for (size_t i = 0; i < keys.size(); ++i) {
        Object& card = Copy(*_wordTemplate, &_gridLayout->Owner());
        card._name = Name("Word " + std::to_string(i));
        card.Get<PBookWord>()->Populate(keys[i], [onClick, key = keys[i]] { onClick(key); });
        if (keys.size() == 5 && i >= 3) // centres two cards below three
            card.Child(0).SetAnchored({-0.5f * _gridLayout->_cell._x, 0});
    }
}

void WordsLayoutHandler::SlideIn(float duration)
{
    Tween::StopAll(Owner());
    Show();
    Tween::MoveTo(Owner(), Point{0, -60}, duration);
}

void WordsLayoutHandler::SlideOut(Point destination, float duration)
{
    if (IsShown())
        Tween::MoveTo(Owner(), destination, duration).Then([this] { Hide(); });
    else
        Owner().SetAnchored(destination);
}

}
