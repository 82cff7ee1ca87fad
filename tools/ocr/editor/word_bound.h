#pragma once
#include "engine/draw/texture.h"
#include "tools/ocr/book/draft.h"

namespace engine {
class Image;
}

namespace ocr {

/// Places a box over a word. The box's parent must be as large as the page's picture in pixels.
void PlaceBox(Object& box, const WordInfo& word);

/// A box that flashes over a word and then removes itself. If `isTint` and `isCut` are both false, the box doesn't
/// flash, and stays.
class WordBound final : public Component {
public:
    static WordBound& Cover(const Object& pattern, Object& page, const WordInfo& word, const Texture& picture);

private:
    void OnFrame() override;

    Ref<Image> img;     // shows the word, cut out of the page's picture
    Colour col;         // added to the colour of each pixel of the cut-out word
    bool isTint = true; // the box fades in and out
    bool isCut = false; // the cut-out word grows and shrinks
    float _swell = 0;   // how far the box has faded in or grown; changes by 1 a second
    bool _isEbbing = false;

    DESCRIBE(WordBound, Component, img, col, isTint, isCut)
};

}
