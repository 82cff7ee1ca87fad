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
    /// Sends the report by calling `submit`. If the school doesn't answer within some seconds, `goOn` is called, so
    /// that the child needn't wait longer. `goOn` isn't called if the component `waiting` has been destroyed.
    void Send(Action submit);
    void Send(Action submit, Component& waiting, Action goOn);
    void SendAgain();
    /// Returns true if the answer that has just arrived from the school is for this report. Call this in your listener,
    /// because listeners hear the answers to all reports. A second call for the same answer returns false.
    bool TakeAnswer();

private:
    Action _submitAction;
    Ref<Component> _waiting;
    Action _goOn;
    Outbox::Held _report;
    int _number = 0;
};
