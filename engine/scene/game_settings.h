#pragma once
#include "function.h"

namespace engine {

/// A setting that a game or activity may change for itself, such as gravity or a volume. You pass a function that notes
/// the present value and returns an action that restores it:
/// `static Restorable gravity{[]() -> Action { return [was = Gravity] { Gravity = was; }; }};`
class Restorable {
public:
    explicit Restorable(Action (*keep)());

private:
    friend class GameSettings;
    Action (*_keep)();
    Restorable* _next;
};

/// Notes the values of all Restorables before a game, and restores them afterwards. The code that opens a game keeps a
/// GameSettings object for this.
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
