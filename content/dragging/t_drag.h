#pragma once
#include "content/dragging/drop_aim.h"
#include "engine/core.h"
#include "engine/motion/tween.h"
#include "engine/scene/must_be_on.h"
#include "engine/ui/pointer.h"

class TDrop;

/// Drags a small copy of its object, or the object itself, onto a TDrop. One at a time in the whole app.
class TDrag final : public Component, public HearsDrag, public TakenFromBeside, public MustBeOn {
public:
    void Populate(int id); // drags a copy, which lies on this object
    void Populate(int id, Object* parent, bool stopClone);
    void ResetPosition();     // back to where the drag began, at once
    void GlideBack();         // ... softly: what a child sees after a wrong drop. It can be taken again on its way
    void DestroyGameObject(); // the dragged one
    bool IsBeingDragged() const { return _draggedState; }

    Event<> OnRefused; // a child tries to drag it while it is disabled

    static constexpr int FitsEverywhere = -1;
    int _id = 0;
    Ref<Object> cloningPrefab; // none: the object itself is copied
    bool _isDragDisabled = false;
    Ref<Object> _dragParent;
    bool _stopClone = false; // drag the object itself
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

    static inline Ref<TDrag> _dragging; // the one in the whole app
    bool _draggedState = false;
    Ref<Object> _defaultParent;
    Point3 _initialPosition, _initialScale;
    int _initialIndex = 0;
    Tween _wayBack;
    DropAim _aim;

    DESCRIBE(TDrag, Component, _id, cloningPrefab, _isDragDisabled, _dragParent, _stopClone, ResetPosition, GlideBack)
};
