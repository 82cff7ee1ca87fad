#pragma once
#include "games/host/store/game_constants.h"

namespace hexa_puzzle {

/// Base class of the game's managers. Each manager class has a single object: Instance() returns it, and makes it first
/// if the scene has none.
template <class T>
class Singleton : public Component {
public:
    static T& Instance()
    {
        if (!_found)
            _found = FirstInScene<T>(Hidden::Too);
        if (!_found)
            _found = &Make("Controller", nullptr).Add<T>();
        return static_cast<T&>(*_found);
    }

private:
    static inline Ref<Singleton> _found;

    DESCRIBE(Singleton, Component)
};

}
