#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

class RtlText;

namespace phonic_book {

/// One line, drawn twice: the coloured copy is seen through a mask that opens from the right.
class KarokePlayer final : public Component {
public:
    void PopulateKaroke(std::string_view text);
    void AdjustTextBackground(float widest, float scale); // shrinks a line that is longer than `widest`
    Point TextBgSize() const;
    void UpdateMask(float share);
    bool IsTextHighlighted() const { return _maskRectTrans->Size()._x > 1; }
    Routine PlayHighlighting(std::u16string letters, float interval); // reveals letter after letter, without the mask

private:
    Needed<RtlText> _baseText, _overlayText;
    Needed<Object> _maskRectTrans;
    float _margin = 0; // at each end of the line

    DESCRIBE(KarokePlayer, Component, _baseText, _overlayText, _maskRectTrans, _margin)
};

}
