#pragma once
#include "backend/client/outbox.h"

/// A report to the school that can be sent again as it was. The school's answers reach everybody who listens; this one
/// knows its own. As long as it lives, it is the child who says "again"; then the outbox sends what is left.
class SchoolPost {
public:
    void Keep(const RequestMessage& report);    // before it is sent; it goes by itself once this is gone
    void Correct(const RequestMessage& report); // what was kept
    void Send(Action submit);
    /// The same for a child who waits before the loading picture. After some seconds without an answer it goes on: what
    /// it has done is safe.
    void Send(Action submit, Component& waiting, Action goOn);
    void SendAgain();
    bool IsAnswered(); // now, inside a listener; only once

private:
    Action _submitAction;
    Ref<Component> _waiting;
    Action _goOn;
    Outbox::Held _report;
    int _number = 0;
};
