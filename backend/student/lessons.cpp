#include "backend/client/app_calls.h"
#include "backend/requests/requests.h"
#include "backend/student/student_service_impl.h"

using namespace BackendResponse;

void StudentServiceImpl::GetNormalDeliverableContents(int64_t studentId, const DeliverableDTO& lesson)
{
    Ask(Requests::Lessons::GetNormalDeliverableActivities(studentId, lesson),
        &StudentServiceImpl::OnDeliverableContentsResponse, _aboutLessons);
}

void StudentServiceImpl::GetGRDeliverableContents(int64_t studentId, const DeliverableDTO& book)
{
    Ask(Requests::Lessons::GetGRDeliverableActivities(studentId, book),
        &StudentServiceImpl::OnDeliverableContentsResponse, _aboutLessons);
}

namespace {

struct ItemDone {
    OpaqueJson _payload; // made by the school; identifies the child and the item
    DESCRIBE_RECORD(ItemDone, _payload)
};

}

/// Marks an item as completed if the outbox still contains the report that the child has finished this item.
static void CountWhatWaits(std::vector<DeliverableContent>& contents)
{
    for (const char* path : {"lesson-content-student-status/", "student/guided-reading/content-status"})
        for (const std::string& report : Backend::Client()._outbox.Bodies(path))
            if (ItemDone done; FromJson(report, done) && !done._payload._text.empty())
                for (DeliverableContent& content : contents)
                    if (content._payload == done._payload)
                        content._status = ContentProgress::COMPLETED;
}

static void CountWhatWaits(LessonAssociatedEnE& enrichment, int64_t studentId)
{
    for (const std::string& report : Backend::Client()._outbox.Bodies("lesson/ene-progress-update/")) {
        EnEProgressDTO done;
        if (!FromJson(report, done) || done._eneId != enrichment._id || done._studentId != std::to_string(studentId))
            continue;
        for (Level& level : enrichment._levels)
            for (LevelContents& content : level._contents)
                if (level._id == done._levelId && content._contentId == done._contentId)
                    content._status = ContentProgress::COMPLETED;
    }
}

void StudentServiceImpl::OnDeliverableContentsResponse(const ResponseMessage<DeliverableEntity>& answer)
{
    if (answer._statusCode == StatusCodes::STUDENT_RECORD_NOT_FOUND)
        return AppCalls::Call(AppCalls::StudentRecordNotFound);
    std::optional<DeliverableEntity> lesson = answer._entity;
    if (lesson)
        CountWhatWaits(lesson->_deliverableContents);
    if (lesson && lesson->_deliverableAssociatedEne && _currentStudent)
        CountWhatWaits(*lesson->_deliverableAssociatedEne, _currentStudent->_studentId);
    _lessonsReceiveEvent.Raise(answer.IsGood(), lesson ? &*lesson : nullptr, answer._errorType, answer._statusCode);
}

// ---- progress ----

void StudentServiceImpl::PostNormalDeliverableContentProgress(const OpaqueJson& payload)
{
    Post(Requests::Lessons::PostNormalDeliverableContentProgress(payload),
         &StudentServiceImpl::PostDeliverableProgressResponse);
}

void StudentServiceImpl::PutGuidedReadingDeliverableContentProgress(int64_t timeSpent, const OpaqueJson& payload)
{
    Post(Requests::Lessons::PutGuidedReadingDeliverableContentProgress(timeSpent, payload),
         &StudentServiceImpl::PostDeliverableProgressResponse);
}

void StudentServiceImpl::PostEnEProgress(const EnEProgressDTO& progress)
{
    Post(Requests::Lessons::PostEnEStatus(progress), &StudentServiceImpl::PostDeliverableProgressResponse);
}

void StudentServiceImpl::PostDeliverableProgressResponse(const ResponseMessage<DeliverableEntity>& answer)
{
    if (!_lessonsProgressPostEvent.HasListener())
        return Log("No listener for lesson progress");
    _lessonsProgressPostEvent.Raise(answer.IsGood(), answer.Entity(), answer._errorType, answer._statusCode);
}

void StudentServiceImpl::PutGuidedReadingContentFeedback(int64_t timeSpent, int32_t feedback, const OpaqueJson& payload)
{
    Backend::Dispatch(Requests::Lessons::PutGuidedReadingContentFeedback(timeSpent, feedback, payload), nullptr);
}
