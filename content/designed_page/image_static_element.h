#pragma once
#include "content/designed_page/base_static_element.h"

namespace engine {
class Image;
}

/// A picture of the library. Tapped, it may speak and wiggle.
class ImageStaticElement final : public BaseStaticElement {
public:
    void Initialize(const Record& record) override;
    void ApplyImage(std::string_view address);
    void ApplyColor(Colour colour); // also in the record
    void ApplyPreserveAspect(bool preserve);
    void OnClick();

private:
    ImageElementData* Own() { return data.As<ImageElementData>(); }

    Ref<Image> targetImage; // with an ImageCache and the clip of a tap

    DESCRIBE(ImageStaticElement, BaseStaticElement, targetImage, OnClick)
};
