#pragma once
#include "engine/scene/needed.h"
#include "games/airplane_side_scroller/view.h"

namespace airplane_side_scroller {

struct Pose {
    Point3 _position;
    Turn _rotation;
};
using Track = std::vector<Pose>; // one pose a frame

/// A ghost: a copy of the plane that repeats an earlier attempt of the child.
class SideFlightGhost final : public Component {
public:
    void StartPlayback();
    void Clear();

    Track _track;
    size_t _deathTime = 0; // index of the pose at which the plane crashed
    bool _autoRepeat = false;

private:
    Routine Playback();
    Routine EmitSmoke();
    float _smokeEmitEverySecond = 0.05f; // 0: no smoke

    DESCRIBE(SideFlightGhost, Component, _autoRepeat, _smokeEmitEverySecond)
};

/// Records each attempt to fly the course, and gives the recording to a ghost, which then repeats it. The next
/// recording goes to the next ghost in the list.
class SideFlightRecorder final : public Singleton<SideFlightRecorder> {
public:
    void StartRecord();
    void SetDeathTime();
    void StopRecord();
    void Checkpoint();
    void Clear();

    float _recordSpeed = 0.01f; // least time between two poses, in seconds
    Ref<SideFlightCamera> _cam; // optional; after each attempt, this camera follows the ghost that repeats it
    bool _clearOnCheckpoint = false;

private:
    Routine Record();
    void StartPlayback();

    Needed<Object> _player;
    std::vector<Ref<SideFlightGhost>> _ghosts;
    bool _resetAllGhosts = true;       // all ghosts start again with each attempt
    bool _autoStartImmediately = true; // a ghost starts as soon as it has got a recording

    Track _track;
    Ref<Job> _recording;
    size_t _ghostCounter = 0; // index of the ghost that gets the present recording

    DESCRIBE(SideFlightRecorder, Singleton<SideFlightRecorder>, _recordSpeed, _player, _ghosts, _cam, _resetAllGhosts,
             _autoStartImmediately, _clearOnCheckpoint)
};

}
