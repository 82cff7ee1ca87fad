#pragma once
#include "content/activity/options/text_option.h"
#include "content/dragging/drag_drop_activity_view.h"
#include "engine/scene/needed.h"

class DragHandler;

namespace composing {

/// A place for one card. Its OptionKey is that of the card last dropped on it.
class Slot final : public TextOption {
public:
    void Expect(std::string key);
    void Take(std::string key);
    void Correct();
    void Settle(); // after a check: a right slot takes no more cards, a wrong one looks as before

    // Returns the text that the slot shows for a card with these letters. If null, the slot shows the letters.
    Function<std::string(std::string letters, bool isRight)> _writing;
    bool _isRefused = false; // was judged wrong, and has got no new card since

private:
    Needed<Object> _empty;
    std::string _expected;

    DESCRIBE(Slot, TextOption, _empty)
};

using Slots = std::vector<Ref<Slot>>;
bool AreCorrect(const Slots& slots);

/// Slots, a tray of cards, and a button that hands the answer in. The child can drop the same card on several slots.
/// Rows run from the right.
class Board final : public Component {
public:
    void Clear();
    Slot& AddSlot(std::string key, Object& row);
    Object& AddGroup(); // an empty row, to be passed to AddSlot
    TextOption& AddCard(const std::string& key);
    void ArrangeCards(); // call it once all cards are added
    const Slots& AllSlots() const { return _slots; }
    Routine Submission(); // ends when the button is pressed
    void Refuse();        // from now on, no hint points to the button until the child has changed all wrong slots
    void Highlight() const;
    void ShowWhole(std::string_view key); // shows the whole word in place of the slots
    void OnSubmitButtonClick() { _isOpen = false; }
    void SayPicture() const { _asked(); } // bound to the speaker button at the picture

    DragDropActivityView _view;
    // _dropped is called after a drop on a slot, _asked when the child wants to hear the picture's word.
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
