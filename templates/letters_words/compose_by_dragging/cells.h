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

/// A syllable to drag.
class CWDragCell final : public BaseOption {
public:
    void Populate(std::string_view key);
    void OnPressButton();        // bound to the button: speaks the syllable
    void SetReady(bool isReady); // if not ready, it is small and can't be dragged
    void Complete();             // the syllable has formed its word, and can't form another one
    bool IsComplete() const { return _isComplete; }

private:
    Needed<Text> _textComponent;
    Needed<Shape> _face;
    Colour _readyColour, _restingColour;
    bool _isComplete = false;

    DESCRIBE(CWDragCell, BaseOption, _textComponent, _face, _readyColour, _restingColour, OnPressButton)
};

/// A place in which a word is formed. It takes the first syllable, then a second one.
class CWWordFormedCell final : public BaseOption {
public:
    void Populate(int id, const DragPage& page);
    bool FormWord(const TDrag& syllable); // false if the syllable doesn't fit now
    bool IsBegun() const { return _count == 1; }
    bool IsFormed() const { return _count == 2; }
    void OnPressSoundButton(); // bound to the button: speaks the word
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
    int _count = 0; // syllables that it has taken
    Ref<CWDragCell> _secondSyllable;

    DESCRIBE(CWWordFormedCell, BaseOption, _firstWord, _wordText, _empty, _filled, _sparkle, _button, _formed,
             _correctColor, OnPressSoundButton)
};

}
