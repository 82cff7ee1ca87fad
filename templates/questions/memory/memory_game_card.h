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

/// A card of the memory game. One side shows a pattern. The other side shows a word and its picture, or only a word.
class MemoryGameCard final : public Component {
public:
    void Populate(int pair, std::string key, const AudibleTextInfo& word, Picture pattern);

    void Flip(); // called when the child taps the card
    void Reset();
    void Win();
    Routine InitialAnimation(); // before the game, shows the side with the word for a while

    // The card's animations call these functions while the card turns over, when only its edge can be seen.
    void SetFlippedBackground() { ShowSide(true); }
    void SetNormalBackground() { ShowSide(false); }

    int Pair() const { return _id; }
    const std::string& Key() const { return _key; }
    bool IsFlipped() const { return _isFlipped; }
    bool IsOver() const { return _isOver; }

    Event<MemoryGameCard&> OnTurned; // raised when the child turns the card, or taps it again to hear its word

private:
    void ShowSide(bool isFace);

    Needed<Image> _frontSprite;
    Needed<Shape> _background;
    Colour _normalBackground, _flippedBackground;
    Needed<Object> _face;
    Ref<ImageCache> _backSprite; // the word's picture; null on cards that show only a word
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
