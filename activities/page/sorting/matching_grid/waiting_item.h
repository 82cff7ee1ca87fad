#pragma once
#include "activities/page/common/dragging/dragged_object.h"
#include "activities/page/common/shell/activity_page.h"
#include "engine/sound/clip.h"

namespace matching_grid {

/// A page whose items can speak.
class SpokenPage : public ActivityPage {
public:
    std::vector<Clip> ItemSound;

private:
    DESCRIBE(SpokenPage, ActivityPage, ItemSound)
};

/// A thing that can't be dragged until its scene calls SetDrag, once the child has heard what to do. If the scene never
/// does, the thing can be dragged after a while.
class WaitingItem : public DraggedObject {
public:
    void StartDrag() override;
    void EndDrag() override;
    void SetDrag(bool isready) { _isReady = isready; }
    void PlayVo(int num);

protected:
    void OnStart() override;
    virtual Tween FlashDark();

private:
    bool _isReady = false;
    bool _wasRefused = false; // the current drag was refused
    Tween _flash;

    DESCRIBE(WaitingItem, DraggedObject, _isReady, SetDrag, PlayVo)
};

}
