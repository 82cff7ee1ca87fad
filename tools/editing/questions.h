#pragma once
#include "engine/core.h"

/// Popups with questions and messages that may appear while the author is busy with something else. Each popup waits
/// until no other popup is open. Otherwise a new question could replace the question that the author is reading.
namespace Questions {

struct Question {
    std::string _message, _yes, _no, _title;
    bool _canBeEscaped = true; // true: the Escape key means "no"
};
Answer<bool> Agreed(Question question); // true if the author answers "yes"
Routine Tell(std::string message, std::string title);

}
