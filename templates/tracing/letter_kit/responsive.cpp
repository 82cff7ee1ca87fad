#include "templates/tracing/letter_kit/responsive.h"

namespace tracing {

COMPONENT(Responsive);

void Responsive::OnFrame()
{
    if (responsiveMode == ResponsiveMode::UPDATE)
        Fit();
}

void Responsive::Fit()
{
    const Camera* camera = cam ? cam.Get() : Camera::Main();
    if (!isEnabled || !camera)
        return;
    const Point3 place = camera->FromPart({xposfrac, yposfrac, 0}), corner = camera->FromPart({1, 1, 0});
    if (doTranslate)
        Owner().SetWorldPosition({place._x, place._y, Owner().WorldPosition()._z});
    if (doScale && scaleType == ScaleType::PERCENTAGE)
        Owner().SetScale({corner._x * xscalefrac, corner._y * yscalefrac, Owner().Scale()._z});
    else if (doScale)
        Owner().SetScale(camera->Aspect() * aspectfrac);
}

}
