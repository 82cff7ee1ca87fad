#pragma once
#include "engine/core.h"

namespace GameKit {

/// One thing that happens when two objects touch: a function of an object is called by its name. Objects without such a
/// function ignore the call.
struct TouchFunction {
    std::string _functionName;
    /// Tag of the object whose function is called. "TouchTarget" isn't a tag: when a player touches a coin, for
    /// example, this value means the player. The player's function then gets the coin instead of _functionParameter.
    std::string _targetTag;
    float _functionParameter = 0;

    void Call(Object& touched, Object* toucher) const
    {
        if (_functionName.empty() || _targetTag.empty())
            return;
        if (_targetTag != "TouchTarget") {
            if (Object* target = FindTagged(Name(_targetTag)))
                target->Send(_functionName, _functionParameter);
        } else if (toucher)
            toucher->Send(_functionName, Ref<Object>(&touched));
    }

    DESCRIBE_RECORD(TouchFunction, _functionName, _targetTag, _functionParameter)
};

}
