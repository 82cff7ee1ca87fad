#include "tools/ocr/editor/word_bound.h"
#include "engine/ui/image.h"
#include <algorithm>

namespace ocr {

COMPONENT(WordBound);

void PlaceBox(Object& box, const WordInfo& word)
{
    const Point page = box.Parent()->Size();
    const int width = int(page._x), height = int(page._y);
    box.SetAnchored({float(word.x - width / 2), float(height - word.y - height / 2)});
    box.SetSize({float(word.w), float(word.h)});
}

/// Returns the part of the picture where the word is, tinted by `added`. If the word's box reaches beyond the
/// picture, the outermost pixels are repeated there.
static Texture CutOut(const Texture& picture, const WordInfo& word, Colour added)
{
    const int width = std::min(word.w, picture.Width()), height = std::min(word.h, picture.Height());
    if (width < 1 || height < 1)
        return {};
    const std::vector<uint8_t> all = picture.Pixels();
    std::vector<uint8_t> part;
    for (int row = 0; row < height; ++row)
        for (int column = 0; column < width; ++column) {
            const int x = std::clamp(word.x - width / 2 + column, 0, picture.Width() - 1);
            const int y = std::clamp(picture.Height() - word.y - height / 2 + row, 0, picture.Height() - 1);
            const uint8_t* pixel = &all[4 * size_t(y * picture.Width() + x)];
            for (const float more : {added._r, added._g, added._b, 1.f})
                part.push_back(uint8_t(std::clamp(*pixel++ + 255 * more, 0.f, 255.f)));
        }
    return Texture::FromPixels(width, height, part.data());
}

WordBound& WordBound::Cover(const Object& pattern, Object& page, const WordInfo& word, const Texture& picture)
{
    WordBound& box = *Copy(pattern, &page).Get<WordBound>();
    PlaceBox(box.Owner(), word);
    if (box.isCut && picture)
        box.img->SetTexture(CutOut(picture, word, box.col));
    if (box.isTint)
        box.Get<Graphic>()->SetOpacity(0);
    box.Show();
    return box;
}

void WordBound::OnFrame()
{
    constexpr float MostOpacity = 0.6f, MostGrowth = 0.25f;
    if (!isTint && !isCut)
        return;
    _swell += _isEbbing ? -Time::Frame() : Time::Frame();
    if (_isEbbing && _swell <= 0.001f)
        return Destroy();
    _isEbbing |= _swell > (isCut ? MostGrowth : MostOpacity);
    if (isTint)
        Get<Graphic>()->SetOpacity(_swell);
    if (isCut)
        Owner().SetScale(1 + _swell);
}

}
