#include "content/dragging/drag_handler.h"
#include "content/dragging/finger_place.h"
#include "content/dragging/way_back.h"
#include "engine/ui/canvas.h"
#include "engine/ui/taps_in_vain.h"

COMPONENT(DragHandler);

void DragHandler::Init(int id, Object* dragZone)
{
    Id = id;
    _dragZone = dragZone;
}

void DragHandler::Init(int id, Object* dragZone, std::vector<std::string> correctDropKeys)
{
    Init(id, dragZone);
    CorrectDropKeys = std::move(correctDropKeys);
}

CanvasGroup& DragHandler::Group()
{
    if (!_canvasgroup)
        _canvasgroup = Get<CanvasGroup>();
    if (!_canvasgroup)
        _canvasgroup = &Owner().Add<CanvasGroup>();
    return *_canvasgroup;
}

void DragHandler::SetInteractivity(bool value, float alphaValue)
{
    Group().SetTakesTouches(value);
    Group().SetOpacity(alphaValue);
}

void DragHandler::ResetPosition()
{
    if (!_defaultParent)
        return; // never dragged, or its place is gone
    _wayBack.Stop();
    Owner().SetParent(_defaultParent.Get(), Keep::Local);
    if (_clone) {
        Owner().SetIndex(_clone->Index());
        _clone->Destroy();
    } else
        Owner().SetIndex(_initialIndex);
    Owner().SetSize(_initialSize); // the change of parent resizes an object that fills its parent
    Owner().SetPosition(_initialPosition);
    Owner().SetScale(_initialScale);
}

void DragHandler::GlideBack()
{
    const Point3 there = Owner().WorldPosition();
    ResetPosition();
    _wayBack = GlideFrom(there, Owner());
}

void DragHandler::HearDragBegin(const PointerEvent&)
{
    OnDragBegin.Raise(*this);
    _beingDragged = true;
    _aim.Take(Owner(), !_wayBack.IsRunning());
    // If the child catches the object while it glides back, its old place remains the place to return to.
    if (!_wayBack.IsRunning()) {
        _defaultParent = Owner().Parent();
        _initialPosition = Owner().Position();
        _initialScale = Owner().Scale();
        _initialSize = Owner().Size();
        _initialIndex = Owner().Index();
    }
    _wayBack.Stop();
    if (_makeClone) {
        _clone = &Copy(Owner(), Owner().Parent());
        _clone->SetIndex(_initialIndex); // the copy keeps the object's place in a row
        _clone->SetPosition(_initialPosition);
        Owner().SetScale(Owner().Scale() * _cloneSizeRatio);
    }
    if (_dragZone)
        Owner().SetParent(_dragZone.Get(), Keep::World);
    SetInteractivity(false, 1);
}

void DragHandler::HearDrag(const PointerEvent& event)
{
    if (!_beingDragged)
        return;
    OnDragging.Raise(*this, event._over.Get());
    const Point3 finger = FingerPlace(Owner(), event._position);
    Point3 place = Owner().WorldPosition();
    if (_dragType != DragType::VERTICAL && _dragType != DragType::VERTICAL_FLOAT)
        place._x = finger._x;
    if (_dragType != DragType::HORIZONTAL)
        place._y = finger._y;
    Owner().SetWorldPosition(place);
    _aim.Follow(event._position);
}

static bool IsOnPlace(const Object* under)
{
    while (under && under->Tag() != "DropTarget")
        under = under->Parent();
    return under;
}

/// Returns what the child dropped the object on. With DragType::FREE, this can also be a place just beside the finger:
/// see DropAim. An object that only moves along a line needs no such help, as the line leads over the places.
Object* DragHandler::Under(const PointerEvent& drop) const
{
    Object* under = drop._over.Get();
    if (IsOnPlace(under) || _dragType != DragType::FREE)
        return under;
    Object* beside = _aim.Beside(drop._position, AllTagged("DropTarget"), AllWith<DragHandler>());
    return beside ? beside : under;
}

void DragHandler::HearDragEnd(const PointerEvent& event)
{
    if (!_beingDragged)
        return;
    _beingDragged = false;
    const bool floats = _dragType == DragType::VERTICAL_FLOAT || _dragType == DragType::HORIZONTAL_VERTICAL_FLOAT;
    Object* over = event._cancelled ? nullptr : Under(event);
    if (!floats && over && OnDragEnd.HasListener())
        OnDragEnd.Raise(*this, *over);
    else if (!floats) {
        event._cancelled ? ResetPosition() : GlideBack();
        OnOutOfScreen.Raise(*this);
    }
    if (!floats && !IsOnPlace(over))
        TapsInVain::NoteInVain();
    SetInteractivity(true, 1); // the child can drag the object again, also with the FLOAT types
}

/// Ends the drag: when the app comes back, nobody knows where the finger is.
void DragHandler::OnPause()
{
    if (!_beingDragged)
        return;
    _beingDragged = false;
    ResetPosition();
    SetInteractivity(true, 1);
    OnOutOfScreen.Raise(*this);
    Pointers::CancelAll();
}
