#pragma once
#include "engine/core.h"

/// What the tools say while an author may be at something else. Each waits until no other popup shows, so that none
/// takes another's place.
namespace Questions {

struct Question {
    std::string _message, _yes, _no, _title;
    bool _canBeEscaped = true; // to "no"
};
Answer<bool> Agreed(Question question);
Routine Tell(std::string message, std::string title);

}
