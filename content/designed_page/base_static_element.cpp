#include "content/designed_page/base_static_element.h"
#include "core/audio/voice_over_handler.h"

COMPONENT(RectResponsiveAnchoring);

void BaseStaticElement::Speak() const
{
    if (const std::string voice = data->AssociatedAudioUrl(); !voice.empty())
        VoiceOverHandler::instance()->PlayVO(voice);
}

void RectResponsiveAnchoring::FitToCorners(Point min, Point max)
{
    RectPlace rect;
    rect._anchorMin = min;
    rect._anchorMax = max;
    Owner().SetRect(rect);
}

void RectResponsiveAnchoring::SetAnchors(Point min, Point max)
{
    const Point size = Owner().Size();
    Owner().SetAnchors(min, max);
    Owner().SetSize(size);
}
