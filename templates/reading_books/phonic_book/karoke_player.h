#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

class RtlText;

namespace phonic_book {

/// One line of text that changes its colour while it is read aloud. A coloured copy of the text lies over it, and a
/// mask uncovers this copy from right to left.
class KarokePlayer final : public Component {
public:
    void PopulateKaroke(std::string_view text);
    /// Fits the background to the width of the text, and scales the whole line. The scale is `scale`, or smaller if the
    /// line would otherwise be wider than `widest`.
    void AdjustTextBackground(float widest, float scale);
    Point TextBgSize() const;
    void UpdateMask(float share);
    bool IsTextHighlighted() const { return _maskRectTrans->Size()._x > 1; }
    Routine PlayHighlighting(std::u16string letters, float interval); // shows one letter after the other

private:
    Needed<RtlText> _baseText, _overlayText;
    Needed<Object> _maskRectTrans;
    float _margin = 0; // free space at each end of the line

    DESCRIBE(KarokePlayer, Component, _baseText, _overlayText, _maskRectTrans, _margin)
};

}
