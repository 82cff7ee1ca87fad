#pragma once
#include "engine/scene/needed.h"
#include "games/airplane_side_scroller/view.h"

namespace airplane_side_scroller {

struct Pose {
    Point3 _position;
    Turn _rotation;
};
using Track = std::vector<Pose>; // one pose a frame

/// Replays an earlier attempt.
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

/// Records each attempt, and gives it to the next ghost in turn.
class SideFlightRecorder final : public Singleton<SideFlightRecorder> {
public:
    void StartRecord();
    void SetDeathTime();
    void StopRecord();
    void Checkpoint();
    void Clear();

    float _recordSpeed = 0.01f; // least time between two poses, in seconds
    Ref<SideFlightCamera> _cam; // optional; follows the ghost when _autoStartImmediately starts it
    bool _clearOnCheckpoint = false;

private:
    Routine Record();
    void StartPlayback();

    Needed<Object> _player;
    std::vector<Ref<SideFlightGhost>> _ghosts;
    bool _resetAllGhosts = true; // all ghosts start again with each attempt
    bool _autoStartImmediately = true;

    Track _track;
    Ref<Job> _recording;
    size_t _ghostCounter = 0; // the ghost whose turn it is

    DESCRIBE(SideFlightRecorder, Singleton<SideFlightRecorder>, _recordSpeed, _player, _ghosts, _cam, _resetAllGhosts,
             _autoStartImmediately, _clearOnCheckpoint)
};

}
