#pragma once
#include "content/dragging/drop_aim.h"
#include "engine/core.h"
#include "engine/motion/tween.h"
#include "engine/scene/must_be_on.h"
#include "engine/ui/pointer.h"

class TDrop;

/// Lets a child drag the object that has this component, or a small copy of that object, onto a TDrop. In the whole
/// app, only one TDrag can be dragged at a time.
class TDrag final : public Component, public HearsDrag, public TakenFromBeside, public MustBeOn {
public:
    /// Sets _id, and lets the child drag a copy. The copy's parent is this object.
    void Populate(int id);
    /// Sets _id, _dragParent and _stopClone.
    void Populate(int id, Object* parent, bool stopClone);
    void ResetPosition(); // puts the object back to where the drag began, at once
    /// Lets the object glide back to where the drag began. The child can catch the object on the way. If the child
    /// dragged a copy, the copy glides back to the object and disappears there.
    void GlideBack();
    void DestroyGameObject(); // destroys what is being dragged
    bool IsBeingDragged() const { return _draggedState; }

    Event<> OnRefused; // raised when a child tries to drag the object while _isDragDisabled

    static constexpr int FitsEverywhere = -1; // an _id that every TDrop accepts
    int _id = 0;
    Ref<Object> cloningPrefab; // the object that is copied for the drag; if null, this object is copied
    bool _isDragDisabled = false;
    Ref<Object> _dragParent; // the parent of whatever is being dragged
    bool _stopClone = false; // true: the child drags the object itself; false: it drags a copy
    Ref<Object> clone;       // what the child is dragging: a copy, or the object itself if _stopClone is true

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

    static inline Ref<TDrag> _dragging; // the TDrag that is being dragged, in the whole app
    bool _draggedState = false;
    Ref<Object> _defaultParent;
    Point3 _initialPosition, _initialScale;
    int _initialIndex = 0;
    Tween _wayBack;
    DropAim _aim;

    DESCRIBE(TDrag, Component, _id, cloningPrefab, _isDragDisabled, _dragParent, _stopClone, ResetPosition, GlideBack)
};
