#include "content/dragging/t_drag.h"
#include "content/dragging/finger_place.h"
#include "content/dragging/t_drop.h"
#include "content/dragging/way_back.h"
#include "engine/draw/graphic.h"
#include "engine/ui/canvas.h"
#include "engine/ui/taps_in_vain.h"

COMPONENT(TDrag);

void TDrag::Populate(int id) { Populate(id, &Owner(), false); }

void TDrag::Populate(int id, Object* parent, bool stopClone)
{
    _id = id;
    _dragParent = parent;
    _stopClone = stopClone;
}

void TDrag::ResetPosition()
{
    if (!_defaultParent)
        return; // never dragged, or its place is gone
    _wayBack.Stop();
    Owner().SetParent(_defaultParent.Get(), Keep::Local);
    Owner().SetIndex(_initialIndex);
    Owner().SetPosition(_initialPosition);
    Owner().SetScale(_initialScale);
    if (auto group = Get<CanvasGroup>())
        group->SetTakesTouches(true);
}

void TDrag::GlideBack()
{
    if (!_stopClone)
        return LetCopyGlideBack();
    const Point3 there = Owner().WorldPosition();
    ResetPosition();
    _wayBack = GlideFrom(there, Owner());
}

void TDrag::DestroyGameObject()
{
    if (clone)
        clone->Destroy();
    clone = nullptr;
}

void TDrag::HearDragBegin(const PointerEvent&)
{
    if (_isDragDisabled)
        return OnRefused.Raise();
    if (_dragging)
        return;
    _dragging = this;
    _draggedState = true;
    _aim.Take(Owner(), !_wayBack.IsRunning());
    if (_stopClone) {
        clone = &Owner();
        // If the child catches the object while it glides back, its old place remains the place to return to.
        if (!_wayBack.IsRunning()) {
            _defaultParent = Owner().Parent();
            _initialPosition = Owner().Position();
            _initialScale = Owner().Scale();
            _initialIndex = Owner().Index();
        }
        _wayBack.Stop();
        if (_dragParent)
            Owner().SetParent(_dragParent.Get(), Keep::World);
    } else
        clone = &MakeCopy();
    auto group = clone->Get<CanvasGroup>();
    (group ? *group : clone->Add<CanvasGroup>()).SetTakesTouches(false);
}

Object& TDrag::MakeCopy() const
{
    constexpr float size = 0.7f, paleness = 0.75f;
    Object& copy = Copy(cloningPrefab ? *cloningPrefab : Owner(), _dragParent.Get());
    copy.SetWorldPosition(Owner().WorldPosition());
    copy.SetWorldRotation(Owner().WorldRotation());
    copy.SetScale(copy.Scale() * size);
    if (auto picture = copy.Get<Graphic>()) {
        const Colour tint = picture->Tint();
        picture->SetTint({tint._r * paleness, tint._g * paleness, tint._b * paleness, tint._a * paleness});
    }
    return copy;
}

void TDrag::HearDrag(const PointerEvent& event)
{
    if (_dragging.Get() != this || !clone)
        return;
    clone->SetWorldPosition(FingerPlace(*clone, event._position));
    _aim.Follow(event._position);
}

TDrop* TDrag::PlaceFor(const PointerEvent& drop) const
{
    const Ref<Object> over = drop._over;
    if (TDrop* place = over ? over->GetAbove<TDrop>() : nullptr)
        return place;
    const Object* beside = _aim.Beside(drop._position, AllWith<TDrop>(), AllWith<TDrag>());
    return beside ? beside->GetAbove<TDrop>() : nullptr;
}

void TDrag::HearDragEnd(const PointerEvent& event)
{
    if (_isDragDisabled)
        TapsInVain::NoteInVain();
    if (_dragging.Get() != this)
        return;
    if (event._cancelled)
        return GiveUp();
    TDrop* drop = PlaceFor(event);
    _dragging = nullptr;
    _draggedState = false;
    if (drop)
        drop->OnDrop(this);
    else {
        GlideBack();
        TapsInVain::NoteInVain();
    }
    if (!_stopClone)
        DestroyGameObject();
}

void TDrag::LetCopyGlideBack()
{
    if (clone)
        Tween::MoveToWorld(*clone, Owner().WorldPosition(), WayBackSeconds).Then([copy = clone] { copy->Destroy(); });
    clone = nullptr;
}

void TDrag::GiveUp()
{
    if (_dragging.Get() != this)
        return;
    _dragging = nullptr;
    _draggedState = false;
    _stopClone ? ResetPosition() : DestroyGameObject();
}

void TDrag::OnPause()
{
    if (_dragging.Get() != this)
        return;
    GiveUp();
    Pointers::CancelAll();
}

/// Ends the drag. If _dragging stayed set, no TDrag in the app could be dragged any more.
void TDrag::OnDisable() { GiveUp(); }
