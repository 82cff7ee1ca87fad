#include "templates/reading_books/phonic_book/karoke_player.h"
#include "core/arabic/rtl_text.h"
#include "core/extensions/strings.h"
#include "engine/text/utf16.h"
#include <algorithm>

namespace phonic_book {

COMPONENT(KarokePlayer);

void KarokePlayer::PopulateKaroke(std::string_view text)
{
    for (const Ref<RtlText>& copy : {_baseText, _overlayText})
        copy->SetText(Trimmed(text));
    UpdateMask(0);
}

void KarokePlayer::AdjustTextBackground(float widest, float scale)
{
    const float width = _baseText->NaturalSize()._x + 2 * _margin;
    Owner().SetSize({width, Owner().Size()._y});
    Owner().SetScale(std::min(scale, widest / width));
}

Point KarokePlayer::TextBgSize() const { return Owner().Size() * Owner().Scale()._x; }

void KarokePlayer::UpdateMask(float share)
{
    // Marks can overhang the last letter, so the mask of a finished line opens up to the edge.
    const float text = Owner().Size()._x - 2 * _margin;
    const float width = share <= 0 ? 0 : share >= 1 ? Owner().Size()._x : _margin + text * share;
    _maskRectTrans->SetSize({width, _maskRectTrans->Size()._y});
}

Routine KarokePlayer::PlayHighlighting(std::u16string letters, float interval)
{
    UpdateMask(1);
    _overlayText->SetText("");
    for (size_t count = 1; count <= letters.size(); ++count) {
        co_await Seconds(interval);
        _overlayText->SetText(Utf8(letters.substr(0, count)));
    }
}

}
