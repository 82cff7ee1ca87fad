#pragma once
#include "activities/page/common/dragging/dragged_object.h"
#include "activities/page/common/shell/activity_page.h"
#include "engine/sound/clip.h"

namespace matching_grid {

/// Base of pages with a voice for each item.
class SpokenPage : public ActivityPage {
public:
    std::vector<Clip> ItemSound;

private:
    DESCRIBE(SpokenPage, ActivityPage, ItemSound)
};

/// A thing that the child can't drag until the introduction has ended. Then its scene calls SetDrag(true). If the scene
/// never does, the child can drag the thing after 30 seconds.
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
    bool _wasRefused = false; // true if the child has tried to drag the thing too early
    Tween _flash;

    DESCRIBE(WaitingItem, DraggedObject, _isReady, SetDrag, PlayVo)
};

}
