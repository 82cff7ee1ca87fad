#pragma once
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "engine/scene/object.h"
#include "engine/sound/clip.h"

namespace cheesy_run {

/// The mouse. It can jump a second time before it lands. The names of cats, traps and cheeses must begin with "Enemy",
/// "Trap" and "Cheese", so that the mouse recognises them.
class Mouse final : public Component, public HearsTrigger {
public:
    void MouseJump();
    void TimesUp() { StopRun(*_timeMenu, _enemySound); }
    bool IsStopped() const { return _gameOverMenu->IsShown(); }

private:
    void HearTriggerEnter(const Contact& contact) override;
    void HearTriggerStay(const Contact& contact) override;
    void StopRun(Object& reason, Clip sound);
    void Eat(Object& cheese);

    int _maxJump = 10;
    Clip _jumpSound, _enemySound, _trapSound;
    std::vector<Clip> _cheeseSound;
    Needed<Object> _trapMenu, _enemyMenu, _timeMenu, _gameOverMenu, _chestsMenu;
    int _jumpsLeft = 2;

    DESCRIBE(Mouse, Component, _maxJump, _jumpSound, _enemySound, _trapSound, _cheeseSound, _trapMenu, _enemyMenu,
             _timeMenu, _gameOverMenu, _chestsMenu, MouseJump)
};

}
