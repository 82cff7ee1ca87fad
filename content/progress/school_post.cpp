#include "content/progress/school_post.h"
#include "backend/requests/dispatch.h"
#include "backend/services/student_service.h"
#include "core/vocabulary/childs_patience.h"
#include <utility>

void SchoolPost::Keep(const RequestMessage& report) { _report = Backend::Client()._outbox.Keep(report); }

void SchoolPost::Correct(const RequestMessage& report)
{
    if (_report)
        Backend::Client()._outbox.Change(_report, report);
}

void SchoolPost::Send(Action submit)
{
    _submitAction = std::move(submit);
    SendAgain();
}

void SchoolPost::Send(Action submit, Component& waiting, Action goOn)
{
    _waiting = &waiting;
    _goOn = std::move(goOn);
    Send(std::move(submit));
}

void SchoolPost::SendAgain()
{
    _submitAction();
    _report = Backend::Client()._outbox.Latest();
    _number = School()._latestPost;
    if (_waiting)
        _waiting->After(ChildsPatience, [this, number = _number] {
            if (number != _number)
                return;
            _number = -1;    // ignore a late answer
            _report.reset(); // the next report is a new one
            _goOn();
        });
}

bool SchoolPost::TakeAnswer()
{
    if (_number != School()._answeredPost)
        return false;
    _number = -1;
    return true;
}
