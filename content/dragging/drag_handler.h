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

/// Lets a child drag its object. What a drop means is up to the template, which listens:
///
///     card.Init(3, _zone);
///     card.OnDragEnd.Add(this, [this](DragHandler& card, Object& over) { … card.ResetPosition(); });
class DragHandler final : public Component, public HearsDrag, public TakenFromBeside, public MustBeOn {
public:
    void Init(int id, Object* dragZone);
    void Init(int id, Object* dragZone, std::vector<std::string> correctDropKeys);
    /// False lets touches pass to what is below the object.
    void SetInteractivity(bool value, float alphaValue);
    void ResetPosition(); // back to where the drag began, at once
    void GlideBack();     // glides back to where the drag began, as after a wrong drop; can be caught on its way
    bool IsBeingDragged() const { return _beingDragged; }

    Event<DragHandler&> OnDragBegin;
    Event<DragHandler&, Object*> OnDragging; // with what is under the finger, or null
    /// Raised when the object is dropped on something, or just beside an object tagged "DropTarget"; never for the
    /// FLOAT drag types.
    Event<DragHandler&, Object&> OnDragEnd;
    Event<DragHandler&> OnOutOfScreen; // dropped on nothing, or interrupted; the object is back, or gliding back

    int Id = 0;
    std::vector<std::string> CorrectDropKeys; // of the slots where it belongs

    DragType _dragType{};
    bool _makeClone = false;   // leaves a copy in the object's place while it is dragged
    float _cloneSizeRatio = 1; // scales the dragged object while that copy is there
    Ref<Object> _dragZone;     // its parent while dragged, in front of the slots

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
