#include "games/host/scenery/effects.h"
#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/scene/screen.h"
#include "engine/scene/time.h"
#include "engine/ui/image.h"
#include <cmath>

COMPONENT(FadeInFadeOut);
COMPONENT(Floater);
COMPONENT(SpriteSwapper);
COMPONENT(scaler);

void FadeInFadeOut::OnStart()
{
    _fadeinout = this;
    FadeOut();
}

Routine FadeInFadeOut::Fade(std::vector<float> goals)
{
    const Ref<Graphic> picture(Get<Graphic>());
    for (const float goal : goals)
        while (std::abs(picture->Opacity() - goal) > 0.0001f) {
            picture->SetOpacity(picture->Opacity() +
                                (goal - picture->Opacity()) * std::min(FadeTime * Time::Frame(), 1.0f));
            co_await NextFrame();
        }
}

void Floater::OnStart()
{
    After(_delay, [this] { _startEffect = true; });
}

void Floater::OnFrame()
{
    if (!_startEffect || _axis == FLOATER::None)
        return;
    const float step = Time::Scale > 0 ? _floatStrength * std::sin(float(Time::Now())) : 0;
    const Point3 way = _axis == FLOATER::Vertical ? Point3{0, step, 0} : Point3{step, 0, 0};
    Owner().SetWorldPosition(Owner().WorldPosition() + way);
}

void SpriteSwapper::OnEnable()
{
    _swapping = Every(1, [this] { Swap(); });
    Swap();
}

void SpriteSwapper::OnDisable() { Stop(_swapping); }

void SpriteSwapper::Swap()
{
    _showsFrom = !_showsFrom;
    if (_imageComponent)
        _imageComponent->SetPicture(_showsFrom ? _from : _to);
}

void scaler::OnStart()
{
    const auto sprite = Get<Sprite>();
    const Camera* camera = Camera::Main();
    if (!sprite || !camera)
        return;
    const Point size = sprite->Size();
    const float height = 2 * camera->_size;
    const float width = height * Screen::Width() / Screen::Height();
    Owner().SetScale({width / size._x, height / size._y, 1});
}
