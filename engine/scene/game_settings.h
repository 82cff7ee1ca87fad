#pragma once
#include "function.h"

namespace engine {

/// Something that a game or activity may change for itself: time scale, gravity, volumes. The function gives what puts
/// the present state back: `static Restorable gravity{[]() -> Action { return [was = Gravity] { Gravity = was; }; }};`
class Restorable {
public:
    explicit Restorable(Action (*keep)());

private:
    friend class GameSettings;
    Action (*_keep)();
    Restorable* _next;
};

/// Notes all of it when a game begins, for its host.
class GameSettings {
public:
    GameSettings() = default;
    GameSettings(const GameSettings&) = delete;
    ~GameSettings() { Restore(); }
    void Note();
    void Restore(); // once; nothing happens without a note

private:
    Action _restore;
};

}
