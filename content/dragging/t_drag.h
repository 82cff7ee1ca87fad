#pragma once
#include "content/dragging/drop_aim.h"
#include "engine/core.h"
#include "engine/motion/tween.h"
#include "engine/scene/must_be_on.h"
#include "engine/ui/pointer.h"

class TDrop;

/// Drags a small copy of its object, or the object itself, onto a TDrop. Only one is dragged at a time in the whole
/// app.
class TDrag final : public Component, public HearsDrag, public TakenFromBeside, public MustBeOn {
public:
    void Populate(int id); // drags a copy, which becomes a child of this object
    void Populate(int id, Object* parent, bool stopClone);
    void ResetPosition();     // back to where the drag began, at once
    void GlideBack();         // glides back to where the drag began, as after a wrong drop; can be caught on its way
    void DestroyGameObject(); // destroys what is being dragged
    bool IsBeingDragged() const { return _draggedState; }

    Event<> OnRefused; // raised when a child tries to drag the object while _isDragDisabled

    static constexpr int FitsEverywhere = -1;
    int _id = 0;
    Ref<Object> cloningPrefab; // if null, the object itself is copied
    bool _isDragDisabled = false;
    Ref<Object> _dragParent;
    bool _stopClone = false; // true: drags the object itself, not a copy
    Ref<Object> clone;       // what is being dragged

    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;

private:
    void OnPause() override;
    void OnDisable() override;
    Object& MakeCopy() const;
    TDrop* PlaceFor(const PointerEvent& drop) const;
    void GiveUp();
    void LetCopyGlideBack();

    static inline Ref<TDrag> _dragging; // the only one being dragged, in the whole app
    bool _draggedState = false;
    Ref<Object> _defaultParent;
    Point3 _initialPosition, _initialScale;
    int _initialIndex = 0;
    Tween _wayBack;
    DropAim _aim;

    DESCRIBE(TDrag, Component, _id, cloningPrefab, _isDragDisabled, _dragParent, _stopClone, ResetPosition, GlideBack)
};
