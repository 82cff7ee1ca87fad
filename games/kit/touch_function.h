#pragma once
#include "engine/core.h"

namespace GameKit {

/// One thing that a touch does: it calls an operation by its name. Objects without that operation ignore the call.
struct TouchFunction {
    std::string _functionName;
    /// Tag of the object that is called. "TouchTarget" stands for the object that touched; its operation gets the
    /// touched object instead of the parameter below.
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
