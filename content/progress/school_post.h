#pragma once
#include "backend/client/outbox.h"

/// Sends one report to the school. If the school can't be reached, call SendAgain() to send the same report once more.
/// The outbox also stores the report. Once this object is destroyed, the outbox sends the report again if the school
/// hasn't accepted it.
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
    /// Call this in a listener for the school's answers, as the listener hears the answers to all reports. Returns true
    /// if the answer that has just arrived is for this report. A second call for the same answer returns false.
    bool TakeAnswer();

private:
    Action _submitAction;
    Ref<Component> _waiting;
    Action _goOn;
    Outbox::Held _report;
    int _number = 0;
};
