#pragma once
#include "function.h"

namespace engine {

/// Something that a game or activity may change for itself: time scale, gravity, volumes. The function returns what
/// restores its state: `static Restorable gravity{[]() -> Action { return [was = Gravity] { Gravity = was; }; }};`
class Restorable {
public:
    explicit Restorable(Action (*keep)());

private:
    friend class GameSettings;
    Action (*_keep)();
    Restorable* _next;
};

/// The code that opens a game keeps one of these: it notes the state of all Restorables before the game, and restores
/// it afterwards.
class GameSettings {
public:
    GameSettings() = default;
    GameSettings(const GameSettings&) = delete;
    ~GameSettings() { Restore(); }
    void Note();
    void Restore(); // does nothing unless Note() was called since the last Restore()

private:
    Action _restore;
};

}
