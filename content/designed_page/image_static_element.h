#pragma once
#include "content/designed_page/base_static_element.h"
#include "engine/scene/needed.h"

namespace engine {
class Image;
}

/// A picture of the library. Tapped, it may speak and wiggle.
class ImageStaticElement final : public BaseStaticElement {
public:
    void Initialize(BaseElementData& record) override;
    void ApplyImage(std::string_view address); // an empty one: no picture
    void ApplyColor(Colour colour);            // also in the record
    void ApplyPreserveAspect(bool preserve);
    void OnClick();

private:
    ImageElementData& Own() const { return dynamic_cast<ImageElementData&>(*data); }

    Needed<Image> targetImage; // with an ImageCache and the clip of a tap

    DESCRIBE(ImageStaticElement, BaseStaticElement, targetImage, OnClick)
};
