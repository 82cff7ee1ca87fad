#pragma once
#include "content/activity/options/base_option.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
class Shape;
class Text;
}
class TDrag;
struct DragPage;

namespace compose_by_dragging {

/// A card with a syllable, which the child drags.
class CWDragCell final : public BaseOption {
public:
    void Populate(std::string_view key);
    void OnPressButton();        // called when the child taps the card: says the syllable
    void SetReady(bool isReady); // false: the card is small and can't be dragged
    void Complete();             // marks the card as used: no other word takes this card
    bool IsComplete() const { return _isComplete; }

private:
    Needed<Text> _textComponent;
    Needed<Shape> _face;
    Colour _readyColour, _restingColour;
    bool _isComplete = false;

    DESCRIBE(CWDragCell, BaseOption, _textComponent, _face, _readyColour, _restingColour, OnPressButton)
};

/// A place in which the child forms a word from two syllables. It takes the first syllable, then the second one.
class CWWordFormedCell final : public BaseOption {
public:
    void Populate(int id, const DragPage& page);
    bool FormWord(const TDrag& syllable); // adds the syllable; returns false if it doesn't fit
    bool IsBegun() const { return _count == 1; }
    bool IsFormed() const { return _count == 2; }
    void OnPressSoundButton(); // called when the child taps the place: says the word
    void PlayCorrectState() override;

private:
    void UpdateWord();

    Needed<Text> _firstWord; // the first syllable, with a dash in place of the second one
    Needed<Text> _wordText;
    Needed<Object> _empty, _filled; // the background, before and after the word is formed
    Ref<Object> _sparkle;
    Needed<Button> _button;
    Event<> _formed;
    Colour _correctColor;

    Maybe<const DragPage> _data;
    int _id = 0;
    int _count = 0; // how many syllables the child has put here
    Ref<CWDragCell> _secondSyllable;

    DESCRIBE(CWWordFormedCell, BaseOption, _firstWord, _wordText, _empty, _filled, _sparkle, _button, _formed,
             _correctColor, OnPressSoundButton)
};

}
