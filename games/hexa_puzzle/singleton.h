#pragma once
#include "games/host/store/game_constants.h"

namespace hexa_puzzle {

/// Base of the game's managers. Instance() makes the manager if the scene has none.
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
