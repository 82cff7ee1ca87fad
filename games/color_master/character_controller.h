#pragma once
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "engine/scene/object.h"
#include "engine/sound/clip.h"
#include "games/color_master/track_manager.h"

namespace engine {
class Animator;
class Solid;
}

namespace color_master {

class FirstRun;

/// The runner. It runs forward by itself. It recognises the things that it meets by their names.
class CharacterController final : public Component, public HearsTrigger {
public:
    void StartRunning();
    void GameOverParams();
    void Steer(int side); // -1 left, 1 right, 0 straight on
    void LetGo();         // called when an arrow button is released; the other button steers if it is still held
    bool IsRunning() const { return _isRunning; }
    Colour GetColour() const { return _paint._colour; }

    Needed<TrackManager> _activeTrackManager;

private:
    void OnStart() override { Enter(*_activeTrackManager); }
    void OnFrame() override;
    void HearTriggerEnter(const Contact& contact) override;
    void Enter(TrackManager& piece);

    float _moveSpeed = 6, _forwardSpeed = 6;
    float _xPos = 4.8f; // the runner's x stays between -_xPos and _xPos
    Needed<Animator> _animator;
    Clip _soundGate, _soundBump;
    int _side = 0;
    bool _isRunning = false;
    Paint _paint;
    Needed<Solid> _sign; // a sign on the runner; the only wall that the runner can pass through has the same sign
    Needed<FirstRun> _firstRun;

    DESCRIBE(CharacterController, Component, _activeTrackManager, _moveSpeed, _forwardSpeed, _xPos, _animator,
             _soundGate, _soundBump, _sign, _firstRun, Steer, LetGo)
};

}
