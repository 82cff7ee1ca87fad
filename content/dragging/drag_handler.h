#pragma once
#include "content/dragging/drop_aim.h"
#include "engine/core.h"
#include "engine/motion/tween.h"
#include "engine/scene/must_be_on.h"
#include "engine/ui/pointer.h"

namespace engine {
class CanvasGroup;
}

/// The directions in which an object can be dragged. With a FLOAT type, the object stays where the child lets go of it.
enum class DragType : int32_t { FREE, HORIZONTAL, VERTICAL, VERTICAL_FLOAT, HORIZONTAL_VERTICAL_FLOAT };
DESCRIBE_ENUM(DragType, FREE, HORIZONTAL, VERTICAL, VERTICAL_FLOAT, HORIZONTAL_VERTICAL_FLOAT)

/// Lets a child drag the object that has this component. The template decides what happens after a drop:
///
///     card.Init(3, _zone);
///     card.OnDragEnd.Add(this, [this](DragHandler& card, Object& over) { … card.ResetPosition(); });
class DragHandler final : public Component, public HearsDrag, public TakenFromBeside, public MustBeOn {
public:
    void Init(int id, Object* dragZone);
    void Init(int id, Object* dragZone, std::vector<std::string> correctDropKeys);
    /// If `value` is false, touches pass through the object to whatever is below it.
    void SetInteractivity(bool value, float alphaValue);
    void ResetPosition(); // puts the object back to where the drag began, at once
    void GlideBack();     // like ResetPosition(), but the object glides back, and the child can catch it on the way
    bool IsBeingDragged() const { return _beingDragged; }

    Event<DragHandler&> OnDragBegin;
    Event<DragHandler&, Object*> OnDragging; // also passes the object under the finger, or null
    /// Raised when the child drops this object on another object. Passes this component and the other object.
    ///
    /// With DragType::FREE, a drop just beside an object that is tagged "DropTarget" usually counts, too: see DropAim.
    /// With the FLOAT drag types, a drop raises no event.
    Event<DragHandler&, Object&> OnDragEnd;
    /// Raised when the child drops this object where there is no other object, even in the middle of the screen. Also
    /// raised when the drag is interrupted. By then, this object is back in its place, or gliding back.
    Event<DragHandler&> OnOutOfScreen;

    int Id = 0;
    std::vector<std::string> CorrectDropKeys; // the keys of the right slots, for templates that check them

    DragType _dragType{};
    bool _makeClone = false;   // if true, a copy stays in the object's place while the child drags the object
    float _cloneSizeRatio = 1; // factor by which the dragged object is scaled if _makeClone is true
    /// The object's parent while the child drags the object. This parent must be in front of the slots, or the slots
    /// would hide the object.
    Ref<Object> _dragZone;

    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;

private:
    void OnPause() override;
    CanvasGroup& Group();
    Object* Under(const PointerEvent& drop) const;

    bool _beingDragged = false;
    Ref<Object> _defaultParent;
    Point3 _initialPosition, _initialScale;
    Point _initialSize;
    int _initialIndex = 0;
    Tween _wayBack;
    DropAim _aim;
    Ref<Object> _clone;
    Ref<CanvasGroup> _canvasgroup;

    DESCRIBE(DragHandler, Component, Id, CorrectDropKeys, _dragType, _makeClone, _cloneSizeRatio, _dragZone,
             ResetPosition, GlideBack)
};
