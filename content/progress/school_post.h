#pragma once
#include "backend/client/outbox.h"

/// Sends a report to the school, and can send it again unchanged. The school's answers to all reports raise the same
/// event. TakeAnswer() finds out which answer is for this report.
/// As long as the SchoolPost exists, the report is only sent again if the child wants that. Afterwards the Outbox,
/// which stores unsent reports, sends it.
class SchoolPost {
public:
    /// Stores the report before it is sent. If this object is destroyed before Send(), the outbox sends the report.
    void Keep(const RequestMessage& report);
    void Correct(const RequestMessage& report); // replaces the stored report
    void Send(Action submit);
    /// Sends the report while the child sees the loading picture. If the school doesn't answer within some seconds,
    /// calls `goOn`: the child needn't wait, as the report is stored.
    void Send(Action submit, Component& waiting, Action goOn);
    void SendAgain();
    /// Call this in a listener for the school's answers. Returns true if the present answer is for this report, but
    /// only once for each answer.
    bool TakeAnswer();

private:
    Action _submitAction;
    Ref<Component> _waiting;
    Action _goOn;
    Outbox::Held _report;
    int _number = 0;
};
