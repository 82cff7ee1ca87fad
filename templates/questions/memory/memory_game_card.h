#pragma once
#include "engine/core.h"
#include "engine/draw/texture.h"
#include "engine/scene/needed.h"

namespace engine {
class Image;
class Shape;
class Text;
}
class ImageCache;
struct AudibleTextInfo;

namespace memory {

/// One side shows a pattern, the other a word and its picture. Cards for words without a picture have no `_backSprite`.
class MemoryGameCard final : public Component {
public:
    void Populate(int pair, std::string key, const AudibleTextInfo& word, Picture pattern);

    void Flip(); // bound to the button
    void Reset();
    void Win();
    Routine InitialAnimation(); // shows its face for a while before the game

    // Called by the animation clips while the card is seen edge-on.
    void SetFlippedBackground() { ShowSide(true); }
    void SetNormalBackground() { ShowSide(false); }

    int Pair() const { return _id; }
    const std::string& Key() const { return _key; }
    bool IsFlipped() const { return _isFlipped; }
    bool IsOver() const { return _isOver; }

    Event<MemoryGameCard&> OnTurned; // also raised by a tap on an open card that waits for its match

private:
    void ShowSide(bool isFace);

    Needed<Image> _frontSprite;
    Needed<Shape> _background;
    Colour _normalBackground, _flippedBackground;
    Needed<Object> _face;
    Ref<ImageCache> _backSprite;
    Needed<Text> _word;
    Needed<Object> _win;

    int _id = 0;
    std::string _key;
    bool _isFlipped = false;
    bool _isOver = false;

    DESCRIBE(MemoryGameCard, Component, _frontSprite, _background, _normalBackground, _flippedBackground, _face,
             _backSprite, _word, _win, Flip, SetFlippedBackground, SetNormalBackground)
};

}
