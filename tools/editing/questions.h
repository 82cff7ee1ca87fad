#pragma once
#include "engine/core.h"

/// Questions and messages that may come while the author is busy with something else. Each waits until no other popup
/// shows, so that none replaces another.
namespace Questions {

struct Question {
    std::string _message, _yes, _no, _title;
    bool _canBeEscaped = true; // Escape then means "no"
};
Answer<bool> Agreed(Question question);
Routine Tell(std::string message, std::string title);

}
