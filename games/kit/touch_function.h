#pragma once
#include "engine/core.h"

namespace GameKit {

/// One thing that a touch does: it calls an operation by its name. Objects without that operation ignore the call.
struct TouchFunction {
    std::string _functionName;
    std::string _targetTag; // "TouchTarget": calls the object that touched, and passes it the touched one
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
