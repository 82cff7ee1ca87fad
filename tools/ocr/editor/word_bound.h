#pragma once
#include "engine/draw/texture.h"
#include "tools/ocr/book/draft.h"

namespace engine {
class Image;
}

namespace ocr {

/// Over a word of its parent, which is as large as the page's picture has pixels.
void PlaceBox(Object& box, const WordInfo& word);

/// A box that flashes over a word, and removes itself. With neither kind of flash it stays.
class WordBound final : public Component {
public:
    static WordBound& Cover(const Object& pattern, Object& page, const WordInfo& word, const Texture& picture);

private:
    void OnFrame() override;

    Ref<Image> img;     // for the cut-out
    Colour col;         // added to the cut-out's pixels
    bool isTint = true; // it fades in and out
    bool isCut = false; // the word itself grows and shrinks
    float _swell = 0;   // seconds
    bool _isEbbing = false;

    DESCRIBE(WordBound, Component, img, col, isTint, isCut)
};

}
