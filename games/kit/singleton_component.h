#pragma once
#include "games/host/store/game_constants.h"
#include <utility>

namespace PuzzleKit {

/// Base of a manager that exists once in a scene. Others can use it even before its own OnCreate has been called.
template <class T>
class SingletonComponent : public Component {
public:
    static Maybe<T> Instance() // returns null and logs a message if the scene has none
    {
        if (!_found)
            _found = FirstInScene<T>();
        if (!_found) {
            Log("[SingletonComponent] Returning null instance for component of type {}.", NameOf<T>());
            return nullptr;
        }
        if (!std::exchange(_found->_isInitialised, true))
            _found->Initialize();
        return Maybe(static_cast<T*>(_found.Get()));
    }

protected:
    virtual void Initialize() {} // called once, before the manager is first used
    void OnCreate() override { Instance(); }

private:
    static inline Ref<SingletonComponent> _found;
    bool _isInitialised = false;

    DESCRIBE(SingletonComponent, Component)
};

}
