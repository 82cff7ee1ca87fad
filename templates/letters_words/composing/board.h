#pragma once
#include "content/activity/options/text_option.h"
#include "content/dragging/drag_drop_activity_view.h"
#include "engine/scene/needed.h"

class DragHandler;

namespace composing {

/// A place on which the child drops a card. A new card replaces the old one. OptionKey is the key of the slot's card,
/// and is empty if the slot has no card.
class Slot final : public TextOption {
public:
    void Expect(std::string key);
    void Take(std::string key);
    void Correct();
    /// Call this after a check has coloured the slot. A slot with the right card then takes no other card. A slot with
    /// a wrong card gets its normal colour back.
    void Settle();

    /// Returns the text that the slot shows when it takes a card: for example, the card's letters with joining strokes.
    /// `isRight` is true if the card is the right one for this slot. If this function isn't set, the slot shows the
    /// same text as the card.
    Function<std::string(std::string letters, bool isRight)> _writing;
    bool _isRefused = false; // true if the last check found the slot wrong, and the child hasn't dropped a card since

private:
    Needed<Object> _empty;
    std::string _expected;

    DESCRIBE(Slot, TextOption, _empty)
};

using Slots = std::vector<Ref<Slot>>;
bool AreCorrect(const Slots& slots);

/// Shows a row of slots, cards to drop on them, and a button with which the child says that the answer is ready. The
/// child can drop the same card on several slots. The first slot of a row is on the right.
class Board final : public Component {
public:
    void Clear();
    Slot& AddSlot(std::string key, Object& row);
    Object& AddGroup(); // adds an empty row, which you can pass to AddSlot()
    TextOption& AddCard(const std::string& key);
    void ArrangeCards(); // call this after you have added all cards
    const Slots& AllSlots() const { return _slots; }
    Routine Submission(); // waits until the child presses the button
    /// Call this after a wrong answer, to switch off the voice that tells an idle child to press the button. The voice
    /// comes back when the child has dropped new cards on all wrong slots.
    void Refuse();
    void Highlight() const;
    void ShowWhole(std::string_view key); // shows the whole word in place of the slots
    void OnSubmitButtonClick() { _isOpen = false; }
    void SayPicture() const { _asked(); } // called when the child taps the speaker button beside the picture

    DragDropActivityView _view;
    // _dropped is called when the child has dropped a card on a slot. _asked is called when the child wants to hear the
    // word for the picture.
    Action _dropped, _asked;

private:
    void OnDragEnd(DragHandler& card, Object& over);

    Needed<Object> _groupPrefab;
    Needed<TextOption> _composedTxt;
    std::vector<Colour> _optionColors;
    Point _cardGap;
    Slots _slots;
    std::vector<Ref<Object>> _cards, _groups;
    bool _isOpen = false;

    DESCRIBE(Board, Component, _view, _groupPrefab, _composedTxt, _optionColors, _cardGap, OnSubmitButtonClick,
             SayPicture)
};

}
