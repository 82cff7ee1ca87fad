#pragma once
#include "engine/core.h"

namespace GameKit {

/// One thing that a touch does: an operation, called by its name. Who doesn't have it ignores the call.
struct TouchFunction {
    std::string _functionName;
    std::string _targetTag; // "TouchTarget": who touched; it is told the touched object in place of the number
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
