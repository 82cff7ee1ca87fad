#include "looks.h"
#include "engine/draw/children_tint.h"
#include "engine/draw/polygon.h"
#include "engine/draw/solid.h"
#include "engine/draw/sprite.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include <cmath>

namespace engine {

// ---- colour and opacity ----

bool Looks::HasTint(const Object& object)
{
    return object.GetBelow<Graphic>(Hidden::Too) || object.GetBelow<Solid>(Hidden::Too);
}

Looks::Tint Looks::TintOf(const Object& object)
{
    const auto children = object.Get<ChildrenTint>();
    const Colour below = children ? children->Tint() : Colour{};
    if (const auto graphic = object.Get<Graphic>())
        return {graphic->Tint(), below};
    const auto solid = object.Get<Solid>();
    return {solid ? solid->GetColour() : below, below};
}

static bool TintsChildren(const Object& object)
{
    return object.ChildCount() > 0 && !(object.HasRect() && object.Get<Graphic>());
}

void Looks::SetTint(Object& object, const Tint& tint)
{
    if (auto graphic = object.Get<Graphic>())
        graphic->SetTint(tint._own);
    else if (auto solid = object.Get<Solid>())
        solid->SetColour(tint._own);
    if (auto children = object.Get<ChildrenTint>())
        children->SetTint(tint._below);
    else if (TintsChildren(object))
        object.Add<ChildrenTint>().SetTint(tint._below);
}

bool Looks::HasOpacity(const Object& object) { return object.Get<CanvasGroup>() || HasTint(object); }

Looks::Opacity Looks::OpacityOf(const Object& object)
{
    if (const auto group = object.Get<CanvasGroup>())
        return {group->_opacity, group->_opacity};
    const Tint tint = TintOf(object);
    return {tint._own._a, tint._below._a};
}

void Looks::SetOpacity(Object& object, Opacity opacity)
{
    if (auto group = object.Get<CanvasGroup>())
        return group->SetOpacity(opacity._own);
    Tint tint = TintOf(object);
    tint._own._a = opacity._own;
    tint._below._a = Clamp(opacity._below, 0, 1);
    SetTint(object, tint);
}

// ---- picture, fill, size ----

bool Looks::HasPicture(const Object& object)
{
    return object.Get<Image>() || object.Get<Sprite>() || object.Get<Solid>();
}

void Looks::SetPicture(Object& object, Picture picture)
{
    if (auto image = object.Get<Image>()) {
        if (image->_picture._file != picture._file)
            image->SetPicture(picture);
    } else if (auto sprite = object.Get<Sprite>()) {
        if (sprite->GetPicture()._file != picture._file)
            sprite->SetPicture(picture);
    } else if (auto solid = object.Get<Solid>())
        solid->SetPicture(picture);
}

bool Looks::HasFill(const Object& object) { return object.Get<Image>() || object.Get<RingSector>(); }

float Looks::FillOf(const Object& object)
{
    if (const auto sector = object.Get<RingSector>())
        return sector->Fill();
    const auto image = object.Get<Image>();
    return image ? image->Fill() : 1;
}

void Looks::SetFill(Object& object, float part)
{
    if (auto sector = object.Get<RingSector>())
        sector->SetFill(part);
    else if (auto image = object.Get<Image>())
        image->SetFill(part);
}

Point Looks::SizeOf(const Object& object)
{
    const auto sprite = object.Get<Sprite>();
    return sprite ? sprite->Size() : object.Size();
}

void Looks::SetSize(Object& object, Point size)
{
    constexpr float Least = 1e-6f; // to a sprite, 0 means its picture's size
    if (auto sprite = object.Get<Sprite>())
        sprite->SetSize({std::fmax(size._x, Least), std::fmax(size._y, Least)});
    else
        object.SetSize(size);
}

// ---- angles ----

Point3 AnglesForTipping(const Object& object)
{
    const Point3 usual = object.Angles();
    const auto isTurnedRound = [](float degrees) { return std::abs(ShortestTurn(0, degrees)) > 90; };
    if (!isTurnedRound(usual._y) || !isTurnedRound(usual._z))
        return usual;
    return {180 - usual._x, usual._y - 180, usual._z - 180};
}

}
