#include "templates/letters_words/composing/board.h"
#include "content/dragging/drag_handler.h"
#include "content/hints/way_on.h"
#include "content/themes/theme_color_target.h"
#include "core/extensions/collections.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "templates/letters_words/composing/lines.h"
#include "templates/letters_words/glyphs/letter_shape_option.h"
#include <algorithm>
#include <utility>

namespace composing {

COMPONENT(Slot);
COMPONENT(Board);

void Slot::Expect(std::string key)
{
    _expected = std::move(key);
    Owner()._name = _expected.c_str();
    IsCorrect = OptionKey == _expected;
}

void Slot::Take(std::string key)
{
    PopulateFromKey(key);
    IsCorrect = key == _expected;
    _isRefused = false;
    if (_writing)
        Populate(_writing(std::string(_txt->Written()), IsCorrect));
    _empty->Hide();
    Tween::Punch(Owner(), 0.15f, 0.5f, 1);
}

void Slot::Correct()
{
    Take(_expected);
    PlayCorrectState();
}

void Slot::Settle()
{
    if (IsCorrect)
        SetInteractivity(false);
    else
        PlayNormalState();
}

bool AreCorrect(const Slots& slots)
{
    return std::ranges::all_of(slots, [](const Ref<Slot>& slot) { return slot->IsCorrect; });
}

// ---- the board ----

void Board::Clear()
{
    for (const Ref<Slot>& slot : std::exchange(_slots, {}))
        slot->Destroy();
    for (auto* made : {&_cards, &_groups})
        for (const Ref<Object>& object : std::exchange(*made, {}))
            object->Destroy();
    _composedTxt->Hide();
    _view.Show();
    _view.ToggleSubmitButton(false);
}

Slot& Board::AddSlot(std::string key, Object& row)
{
    Slot& slot = *Copy(*_view._dropOptionPrefab, &row).Get<Slot>();
    slot.Expect(std::move(key));
    slot.Show();
    _slots.push_back(&slot);
    return slot;
}

Object& Board::AddGroup()
{
    _groups.push_back(&Copy(*_groupPrefab, _view._dropOptionsContainer.Get()));
    _groups.back()->Show();
    return *_groups.back();
}

TextOption& Board::AddCard(const std::string& key)
{
    Object& made = _view.InstantiateOption();
    made._name = key.c_str();
    made.Get<ThemeColorTarget>()->AddIndexToObjectId(int(_cards.size()) + 1);
    made.Show();
    auto& card = *made.Get<LetterShapeOption>();
    card.PopulateFromKey(key, InTurn(_optionColors, _cards.size()));
    card.OnClick = [&made](IActivityOption& option) {
        Tween::Punch(made, 0.1f, 0.5f, 1);
        option.PlayOptionAudio(nullptr);
    };
    auto& drag = *made.Get<DragHandler>();
    drag.Init(int(_cards.size()), _view._dragZone.Get());
    drag.OnDragEnd.Add(this, [this](DragHandler& dragged, Object& over) { OnDragEnd(dragged, over); });
    _cards.push_back(&made);
    return card;
}

void Board::ArrangeCards()
{
    std::vector<Object*> cards;
    for (const Ref<Object>& card : _cards)
        cards.push_back(&*card);
    SetInLines(*_view._optionsContainer, cards, _cardGap);
}

void Board::OnDragEnd(DragHandler& card, Object& over)
{
    auto slot = over.Get<Slot>();
    if (!slot || !_isOpen)
        return card.GlideBack();
    card.ResetPosition();
    slot->Take(card.Get<TextOption>()->OptionKey);
    _dropped();
    _view.ToggleSubmitButton(
        std::ranges::none_of(_slots, [](const Ref<Slot>& each) { return each->OptionKey.empty(); }));
    WayOn::SetOpen(_view._submitButton->Owner(),
                   std::ranges::none_of(_slots, [](const Ref<Slot>& each) { return each->_isRefused; }));
}

void Board::Refuse()
{
    for (const Ref<Slot>& slot : _slots)
        slot->_isRefused = !slot->IsCorrect;
    WayOn::SetOpen(_view._submitButton->Owner(), false);
}

Routine Board::Submission()
{
    _isOpen = true;
    co_await Until([this] { return !_isOpen; });
}

void Board::Highlight() const
{
    for (const Ref<Slot>& slot : _slots)
        slot->IsCorrect ? slot->PlayCorrectState() : slot->PlayWrongState();
}

void Board::ShowWhole(std::string_view key)
{
    _view._dropOptionsContainer->Hide();
    _composedTxt->Show();
    _composedTxt->PopulateFromKey(key);
    Tween::Punch(_composedTxt->Owner(), 0.3f, 0.5f, 1);
}

}
