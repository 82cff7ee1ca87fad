#include "backend/requests/build.h"
#include "backend/requests/requests.h"
#include "engine/storage/lenient_json.h"

// Requests about lessons, books and worksheets, and how far the child has got in them.

namespace {

struct StatusReport {
    ByName<BackendResponse::DeliverableStatus> _status;
    OpaqueJson _payload;
    DESCRIBE_RECORD(StatusReport, _status, _payload)
};
struct TimedStatusReport {
    ByName<BackendResponse::DeliverableStatus> _status;
    int64_t _timeSpent = 0;
    OpaqueJson _payload;
    DESCRIBE_RECORD(TimedStatusReport, _status, _timeSpent, _payload)
};
struct ContentReport {
    ByName<ContentProgress> _completedStatus;
    OpaqueJson _payload;
    DESCRIBE_RECORD(ContentReport, _completedStatus, _payload)
};
struct TimedContentReport {
    ByName<ContentProgress> _status;
    int64_t _timeSpent = 0;
    OpaqueJson _payload;
    DESCRIBE_RECORD(TimedContentReport, _status, _timeSpent, _payload)
};
struct Feedback {
    int64_t _timeSpent = 0;
    int32_t _feedBack = 0;
    OpaqueJson _payload;
    DESCRIBE_RECORD(Feedback, _timeSpent, _feedBack, _payload)
};

}

/// Marks the request as a report if the status is FINISHED. The app sends a report again until the school accepts it.
/// STARTED is never sent again, because it could then arrive after FINISHED.
static RequestMessage ReportIfDone(BackendResponse::DeliverableStatus status, RequestMessage request)
{
    return status == BackendResponse::DeliverableStatus::FINISHED ? Report(std::move(request)) : request;
}

namespace Requests {

RequestFor<BackendResponse::Deliverables> Deliverables::GetDeliverables(Id studentId)
{
    return GetLasting("student/" + Part(studentId) + "/deliverables");
}

RequestFor<BackendResponse::Deliverables> Deliverables::GuidedReading::GetGuidedReadingDeliverables(Id studentId)
{
    return Get("student/" + Part(studentId) + "/guided-reading");
}

RequestFor<BackendResponse::Deliverables> WorksheetDeliverables::GetWorksheetDeliverables(Id studentId)
{
    return Get("student/" + Part(studentId) + "/worksheet-deliverables");
}

RequestFor<qirelora::content::freeplay::FreePlayDTO> Deliverables::GetArchives(Id studentId)
{
    return GetLasting("student/" + Part(studentId) + "/free-play-content-group");
}

RequestFor<Deliverables::Status> Deliverables::PostNormalDeliverableStatus(Status status, int64_t timeSpent,
                                                                           const OpaqueJson& payload)
{
    RequestMessage report =
        ReportIfDone(status, Post("student/deliverable", TimedStatusReport{status, timeSpent, payload}));
    report._bodyWithoutTime = ToJson(TimedStatusReport{status, 0, payload});
    return report;
}

RequestFor<Deliverables::Status> Deliverables::GuidedReading::PostDeliverable(Status status, int64_t timeSpent,
                                                                              const OpaqueJson& payload)
{
    return PostNormalDeliverableStatus(status, timeSpent, payload);
}

RequestFor<Deliverables::Status> Deliverables::PostGuidedReadingDeliverableStatus(Status status,
                                                                                  const OpaqueJson& payload)
{
    return ReportIfDone(status, Put("student/guided-reading/status", StatusReport{status, payload}));
}

RequestFor<Deliverables::Status> Deliverables::PostWorksheetDeliverableStatus(Status status, const OpaqueJson& payload)
{
    return ReportIfDone(status, Put("student/worksheet-deliverable/status", StatusReport{status, payload}));
}

// ---- one lesson or book ----

RequestFor<DeliverableEntity> Lessons::GetNormalDeliverableActivities(Id studentId, const DeliverableDTO& lesson)
{
    BackendResponse::Payload payload;
    std::vector<std::string> leftOut;
    if (!FromJsonLeniently(lesson._payload._text, payload, leftOut))
        payload = {};
    const ContentMetadata* content = lesson._contentMetadata(); // null if the app doesn't know this content yet
    const std::string& id = content ? content->_id : lesson._contentId;
    return Get("lesson/" + Part(id) + "/contents?studentId=" + Part(studentId) +
               "&deliverableId=" + Part(payload._deliverableId) + "&type=" + Part(payload._type));
}

RequestFor<DeliverableEntity> Lessons::GetGRDeliverableActivities(Id studentId, const DeliverableDTO& book)
{
    return Get("student/" + Part(studentId) + "/guided-reading/" + Part(book._contentId));
}

RequestFor<DeliverableEntity> Lessons::PostNormalDeliverableContentProgress(const OpaqueJson& payload)
{
    return Report(Put("lesson-content-student-status/", ContentReport{ContentProgress::COMPLETED, payload}));
}

RequestFor<DeliverableEntity> Lessons::PutGuidedReadingDeliverableContentProgress(int64_t timeSpent,
                                                                                  const OpaqueJson& payload)
{
    return Report(Put("student/guided-reading/content-status",
                      TimedContentReport{ContentProgress::COMPLETED, timeSpent, payload}));
}

RequestFor<BackendResponse::DeliverableContent>
Lessons::PutGuidedReadingContentFeedback(int64_t timeSpent, int32_t feedback, const OpaqueJson& payload)
{
    return Report(Put("student/guided-reading/content/feedback-progress", Feedback{timeSpent, feedback, payload}));
}

RequestFor<DeliverableEntity> Lessons::PostEnEStatus(const BackendResponse::EnEProgressDTO& progress)
{
    return Report(Put("lesson/ene-progress-update/", progress));
}

}
