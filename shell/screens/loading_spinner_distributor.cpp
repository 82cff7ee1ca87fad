#include "shell/screens/loading_spinner_distributor.h"
#include "engine/draw/graphic.h"
#include <algorithm>

COMPONENT(LoadingSpinnerDistributor);

void LoadingSpinnerDistributor::OnStart()
{
    _image = Get<Graphic>();
    _targetColor = _colors[Random::Whole(0, int(_colors.size()))];
}

void LoadingSpinnerDistributor::OnFrame()
{
    _colorChangeSpeed += Time::UnscaledFrame();
    Owner().SetAngle(Owner().Angles()._z - _rotateVal * Time::UnscaledFrame());
    _image->SetTint(Lerp(_image->Tint(), _targetColor, std::min(_colorChangeSpeed, 1.0f)));
    if (_colorChangeSpeed < 1)
        return;
    _colorChangeSpeed = 0;
    _targetColor = _colors[Random::Whole(0, int(_colors.size()))];
}
