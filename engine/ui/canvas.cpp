#include "engine/ui/canvas.h"
#include "engine/draw/camera.h"
#include "engine/scene/frame.h"
#include "engine/scene/screen.h"
#include "engine/ui/control.h"
#include "engine/ui/fingers.h"
#include "engine/ui/mask.h"
#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(Canvas);
COMPONENT(CanvasGroup);
COMPONENT(Mask);

// ---- canvas ----

Canvas* Canvas::Of(const Object& object)
{
    Canvas* found = nullptr;
    for (const Object* o = &object; o; o = o->Parent())
        if (auto canvas = o->Get<Canvas>())
            found = canvas;
    return found;
}

void Canvas::SetOrder(int order)
{
    Owner().SetOrder(order);
    Changed();
}
int Canvas::GetOrder() const { return Owner().Order(); }

void Canvas::OnCreate() { Fit(); }
void Canvas::OnEnable()
{
    Owner().SetRealTime(_realTime);
    Fit();
}

bool Canvas::IsOnScreen() const { return Of(Owner())->_kind == CanvasKind::Screen; }

DrawGroup::Sheet Canvas::DrawnOn() const
{
    if (Of(Owner()) != this)
        return GetOrder() ? Sheet::Own : Sheet::None;
    return _kind == CanvasKind::Screen ? Sheet::Screen : Sheet::World;
}

/// Fits the canvas to the screen, or to the view of its camera. A canvas in the world or inside another canvas keeps
/// its size.
void Canvas::Fit()
{
    if (_kind == CanvasKind::World || Of(Owner()) != this)
        return;
    const Point screen = Screen::Size();
    const float across = std::log2(screen._x / _reference._x), upright = std::log2(screen._y / _reference._y);
    _factor = std::exp2(Lerp(across, upright, _blend));
    if (_kind == CanvasKind::Camera)
        return FitView(screen / _factor);
    const RectPlace wanted{{}, {}, {0.5f, 0.5f}, screen / 2, screen / _factor};
    const RectPlace& now = Owner().Rect();
    if (now._anchorMax == Point{} && now._at == wanted._at && now._size == wanted._size &&
        Owner().Scale()._x == _factor)
        return;
    Owner().SetRect(wanted);
    Owner().SetScale({_factor, _factor, 1});
}

const Camera* Canvas::SeenBy() const { return _camera ? _camera.Get() : Camera::Main(); }

void Canvas::FitView(Point size)
{
    const Camera* camera = SeenBy();
    if (!camera)
        return;
    constexpr float HalfDegree = 0.00872664626f;
    const float half = camera->_hasPerspective ? _distance * std::tan(camera->_angle * HalfDegree) : camera->_size;
    size._x = size._y * camera->Aspect(); // a camera may have a fixed aspect
    const float scale = 2 * half / size._y;
    if (!(Owner().Size() == size) || !(Owner().AnchorMax() == Point{}))
        Owner().SetRect({{}, {}, {0.5f, 0.5f}, {}, size});
    Owner().SetScale({scale, scale, scale});
    Owner().SetWorldRotation(camera->Owner().WorldRotation());
    Owner().SetWorldPosition(camera->Owner().WorldPosition() +
                             camera->Owner().WorldRotation() * Point3{0, 0, _distance});
}

bool Canvas::BeamAt(Point screen, Beam& beam) const
{
    beam = {{screen._x, screen._y, -1}, {0, 0, 1}};
    if (IsOnScreen())
        return true;
    const Camera* camera = Of(Owner())->SeenBy();
    if (!camera || !Contains(camera->Area(), screen))
        return false;
    const Ray ray = camera->Through(screen);
    beam = {ray._from, ray._direction};
    return true;
}

Rectangle SafeArea() { return {0, 0, Screen::Width(), Screen::Height()}; }

// ---- group ----

template <class F>
static bool EachAbove(const Object& object, F&& visit)
{
    for (const Object* o = &object; o; o = o->Parent())
        if (const auto group = o->Get<CanvasGroup>(); group && group->IsOn()) {
            if (!visit(*group))
                return false;
            if (group->_alone)
                return true;
        }
    return true;
}

float CanvasGroup::OpacityOf(const Object& object)
{
    float opacity = 1;
    EachAbove(object, [&](const CanvasGroup& group) { return opacity *= group._opacity, true; });
    return opacity;
}
bool CanvasGroup::IsUsable(const Object& object)
{
    return EachAbove(object, [](const CanvasGroup& group) { return group._usable; });
}
bool CanvasGroup::TakesTouches(const Object& object)
{
    return EachAbove(object, [](const CanvasGroup& group) { return group._takesTouches; });
}

void CanvasGroup::SetOpacity(float opacity) { _opacity = opacity; }
void CanvasGroup::SetUsable(bool usable) { _usable = usable; }
void CanvasGroup::SetTakesTouches(bool takes) { _takesTouches = takes; }

void CanvasGroup::OnEnable() { TellAll(); }
void CanvasGroup::OnDisable() { TellAll(); }

void CanvasGroup::TellAll()
{
    _told = {_opacity, _usable, _alone};
    Changed();
    Control::ShowStates(Owner());
}

// Games and animations may write members directly, so changes are looked for before drawing.
void CanvasGroup::TellNews()
{
    for (CanvasGroup& group : All<CanvasGroup>())
        if (group.IsOn() && group._told != Told{group._opacity, group._usable, group._alone})
            group.TellAll();
}

struct CanvasPlaces {
    static void Update()
    {
        for (Canvas& canvas : All<Canvas>())
            canvas.Fit();
        CanvasGroup::TellNews();
    }
};
static FramePart updating{Phase::Layout, -100, &CanvasPlaces::Update};

// ---- mask ----

bool Mask::HasMask(DrawGroup::Mask& mask) const
{
    mask = {Owner().LocalRect(), _corner};
    return true;
}

}
