#include "content/designed_page/image_static_element.h"
#include "content/themes/html_colour.h"
#include "core/pictures/image_cache.h"
#include "engine/motion/animation.h"
#include "engine/ui/image.h"

COMPONENT(ImageStaticElement);

void ImageStaticElement::Initialize(BaseElementData& record)
{
    BaseStaticElement::Initialize(record);
    ApplyImage(Own().ImageUrl());
    if (const std::optional<Colour> colour = HtmlColour(Own().hexColor))
        ApplyColor(*colour);
    ApplyPreserveAspect(Own().preserveAspect);
    OnInitialized.Raise(this); // the picture may come later
}

void ImageStaticElement::ApplyImage(std::string_view address)
{
    if (address.empty())
        return targetImage->SwitchOn(false);
    targetImage->Get<ImageCache>()->LoadImage(address, While(this, [this](const Texture& picture) {
                                                  targetImage->SetTexture(picture);
                                                  const bool isStillNamed = !Own().imageName.empty();
                                                  targetImage->SwitchOn(picture && isStillNamed);
                                              }));
}

void ImageStaticElement::ApplyColor(Colour colour)
{
    Own().hexColor = colour.ToText();
    targetImage->SetTint(colour);
}

void ImageStaticElement::ApplyPreserveAspect(bool preserve)
{
    targetImage->_keepAspect = preserve;
    targetImage->Redraw();
}

void ImageStaticElement::OnClick()
{
    Speak();
    if (Animation& wiggle = *targetImage->Get<Animation>(); Own().playAnimation && !wiggle.IsPlaying())
        wiggle.PlayClip("Tapped");
}
