#pragma once
#include "content/designed_page/base_static_element.h"
#include "engine/scene/needed.h"

namespace engine {
class Image;
}

/// A picture from the school's storage. When tapped, it may speak and wiggle.
class ImageStaticElement final : public BaseStaticElement {
public:
    void Initialize(BaseElementData& record) override;
    void ApplyImage(std::string_view address); // if `address` is empty, no picture shows
    void ApplyColor(Colour colour);            // also stores the colour in the record
    void ApplyPreserveAspect(bool preserve);
    void OnClick();

private:
    ImageElementData& Own() const { return dynamic_cast<ImageElementData&>(*data); }

    Needed<Image> targetImage; // its object also has an ImageCache, and the animation for a tap

    DESCRIBE(ImageStaticElement, BaseStaticElement, targetImage, OnClick)
};
