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

/// Refuses to move until its scene says so, once the child has heard what to do; but a scene may forget that.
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
    bool _wasRefused = false; // the present drag
    Tween _flash;

    DESCRIBE(WaitingItem, DraggedObject, _isReady, SetDrag, PlayVo)
};

}
