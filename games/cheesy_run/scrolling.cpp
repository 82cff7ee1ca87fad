#include "games/cheesy_run/game_manager.h"
#include "games/kit/usual_frames.h"

namespace cheesy_run {

/// Moves left up to its limit.
class Scrolling : public Component {
protected:
    void OnFrame() override
    {
        const GameManager* run = GameManager::instance();
        if (!run || Time::Scale <= 0)
            return;
        Owner().SetPosition(Owner().Position() - Point3{(_speed + run->ExtraSpeed()) * UsualFrames(), 0, 0});
        if (Owner().Position()._x <= _limit)
            AtLimit();
    }
    virtual void AtLimit() = 0;

    float _speed = 0.1f; // units per 1/60 s
    float _limit = -15;

    DESCRIBE(Scrolling, Component, _speed, _limit)
};

class ObjectMove final : public Scrolling {
    void AtLimit() override { Destroy(); }

    DESCRIBE(ObjectMove, Scrolling)
};
COMPONENT(ObjectMove);

/// A background strip that scrolls without end. At its limit it jumps back to its start, where it looks the same.
class BackGroundScroll final : public Scrolling {
    void OnStart() override { _firstX = Owner().Position()._x; }
    void AtLimit() override { Owner().SetPosition(Owner().Position() + Point3{_firstX - _limit, 0, 0}); }

    float _firstX = 0;

    DESCRIBE(BackGroundScroll, Scrolling)
};
COMPONENT(BackGroundScroll);

}
