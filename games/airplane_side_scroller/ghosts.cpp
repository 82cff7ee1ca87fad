#include "games/airplane_side_scroller/ghosts.h"
#include "core/extensions/collections.h"
#include "games/airplane_side_scroller/course.h"
#include <utility>

namespace airplane_side_scroller {

COMPONENT(SideFlightGhost);
COMPONENT(SideFlightRecorder);

void SideFlightGhost::StartPlayback()
{
    if (_track.empty())
        return;
    StopAll();
    Show();
    Start(Playback());
    if (_smokeEmitEverySecond > 0)
        Start(EmitSmoke());
}

Routine SideFlightGhost::Playback()
{
    do {
        for (size_t i = 0; i < _track.size(); ++i) {
            Owner().SetWorldPosition(_track[i]._position);
            Owner().SetRotation(_track[i]._rotation);
            if (i == _deathTime || i == 0)
                Effects().Play(i == _deathTime ? Effect::GhostCrash : Effect::GhostStart, _track[i]._position);
            co_await Seconds(SideFlightRecorder::instance()->_recordSpeed);
        }
    } while (_autoRepeat);
    StopAll();
}

Routine SideFlightGhost::EmitSmoke()
{
    for (;;) {
        co_await Seconds(_smokeEmitEverySecond);
        Effects().Emit(Effect::GhostSmoke, Owner().WorldPosition(), 1);
    }
}

void SideFlightGhost::Clear()
{
    Hide();
    _track.clear();
}

void SideFlightRecorder::StartRecord()
{
    if (_recording)
        return;
    if (!_track.empty())
        StartPlayback();
    _recording = Start(Record());
}

Routine SideFlightRecorder::Record()
{
    for (;;) {
        co_await Seconds(_recordSpeed);
        _track.push_back({_player->WorldPosition(), _player->Rotation()});
    }
}

void SideFlightRecorder::StartPlayback()
{
    _track.clear();
    _ghostCounter = PlaceInTurn(_ghosts, _ghostCounter + 1);
    if (!_resetAllGhosts)
        return;
    for (const Ref<SideFlightGhost>& ghost : _ghosts) {
        ghost->_autoRepeat = false;
        ghost->StartPlayback();
    }
}

void SideFlightRecorder::SetDeathTime() { _ghosts.at(_ghostCounter)->_deathTime = _track.size(); }

void SideFlightRecorder::StopRecord()
{
    if (!_recording)
        return;
    Stop(std::exchange(_recording, nullptr));
    SideFlightGhost& ghost = *_ghosts.at(_ghostCounter);
    ghost._track = _track;
    if (!_autoStartImmediately)
        return;
    ghost.StartPlayback();
    if (_cam)
        _cam->Follow(ghost.Owner());
}

void SideFlightRecorder::Checkpoint()
{
    if (_clearOnCheckpoint)
        Clear();
}

void SideFlightRecorder::Clear()
{
    _ghostCounter = 0;
    _track.clear();
    for (const Ref<SideFlightGhost>& ghost : _ghosts)
        ghost->Clear();
}

}
