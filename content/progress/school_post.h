#pragma once
#include "engine/core.h"

/// A report to the school that can be sent again as it was. The school's answers reach everybody who listens; this one
/// knows its own.
class SchoolPost {
public:
    void Send(Action submit);
    void SendAgain();
    bool IsAnswered(); // now, inside a listener; only once

private:
    Action _submitAction;
    int _number = 0;
};
