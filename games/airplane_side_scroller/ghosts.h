#pragma once
#include "engine/scene/needed.h"
#include "games/airplane_side_scroller/view.h"

namespace airplane_side_scroller {

struct Pose {
    Point3 _position;
    Turn _rotation;
};
using Track = std::vector<Pose>; // one pose a frame

/// Flies an earlier attempt once more.
class SideFlightGhost final : public Component {
public:
    void StartPlayback();
    void Clear();

    Track _track;
    size_t _deathTime = 0; // the pose at which it crashed
    bool _autoRepeat = false;

private:
    Routine Playback();
    Routine EmitSmoke();
    float _smokeEmitEverySecond = 0.05f; // 0: no smoke

    DESCRIBE(SideFlightGhost, Component, _autoRepeat, _smokeEmitEverySecond)
};

/// Records each attempt, and hands it to one of the ghosts, which take turns.
class SideFlightRecorder final : public Singleton<SideFlightRecorder> {
public:
    void StartRecord();
    void SetDeathTime();
    void StopRecord();
    void Checkpoint();
    void Clear();

    float _recordSpeed = 0.01f; // seconds between two poses, at least
    Ref<SideFlightCamera> _cam; // if any, it follows a ghost that starts at once
    bool _clearOnCheckpoint = false;

private:
    Routine Record();
    void StartPlayback();

    Needed<Object> _player;
    std::vector<Ref<SideFlightGhost>> _ghosts;
    bool _resetAllGhosts = true; // they start with each attempt
    bool _autoStartImmediately = true;

    Track _track;
    Ref<Job> _recording;
    size_t _ghostCounter = 0; // whose turn it is

    DESCRIBE(SideFlightRecorder, Singleton<SideFlightRecorder>, _recordSpeed, _player, _ghosts, _cam, _resetAllGhosts,
             _autoStartImmediately, _clearOnCheckpoint)
};

}
