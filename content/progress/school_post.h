#pragma once
#include "backend/client/outbox.h"

/// A report to the school that can be sent again unchanged. Every listener hears every answer of the school; a
/// SchoolPost recognises the answer to its own report. As long as the SchoolPost exists, the report is only sent again
/// if the child wants that; afterwards the Outbox, which stores unsent reports, sends it.
class SchoolPost {
public:
    void Keep(const RequestMessage& report); // stores it before it is sent; the outbox sends it if this object is gone
    void Correct(const RequestMessage& report); // replaces the stored report
    void Send(Action submit);
    /// Sends the report while the child waits at the loading picture. After some seconds without an answer it calls
    /// goOn, as the child's work is safe.
    void Send(Action submit, Component& waiting, Action goOn);
    void SendAgain();
    /// Call this in a listener for the school's answers. True if the present answer is to this report, but only at the
    /// first call.
    bool TakeAnswer();

private:
    Action _submitAction;
    Ref<Component> _waiting;
    Action _goOn;
    Outbox::Held _report;
    int _number = 0;
};
