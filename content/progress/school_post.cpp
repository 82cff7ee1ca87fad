#include "content/progress/school_post.h"
#include "backend/requests/dispatch.h"
#include "backend/services/student_service.h"
#include <utility>

void SchoolPost::Send(Action submit)
{
    _submitAction = std::move(submit);
    SendAgain();
}

void SchoolPost::SendAgain()
{
    _submitAction();
    _report = Backend::Client()._outbox.Latest();
    _number = School()._latestPost;
}

bool SchoolPost::IsAnswered()
{
    if (_number != School()._answeredPost)
        return false;
    _number = -1;
    return true;
}
