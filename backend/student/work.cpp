#include "backend/client/app_calls.h"
#include "backend/requests/requests.h"
#include "backend/services/service_factory.h"
#include "backend/student/student_service_impl.h"

using namespace BackendResponse;
using namespace StatusCodes;
using enum DeliverableResponseType;

static const ServiceMaker<IStudentService> maker([]() -> std::shared_ptr<IStudentService> {
    return std::make_shared<StudentServiceImpl>();
});

// ---- the child ----

void StudentServiceImpl::SetCurrentProfile(const Profile& profile, const std::string& source)
{
    _loginLocation = source;
    _currentStudent = profile;
    OnSetCurrentProfile.Raise(&*_currentStudent);
}

void StudentServiceImpl::UpdateAvatar(const std::string& avatarUrl)
{
    if (!_currentStudent)
        return _avatarUpdateEvent.Raise(false);
    Ask(Requests::Student::UpdateAvatar(_currentStudent->_id, avatarUrl), &StudentServiceImpl::OnAvatarUpdate);
}

void StudentServiceImpl::OnAvatarUpdate(const ResponseMessage<Profile>& answer)
{
    const bool isGood = answer.IsGood() && answer._entity && _currentStudent;
    if (isGood && answer._entity->_id == _currentStudent->_id) {
        const int64_t studentId = _currentStudent->_studentId; // the answer may omit it
        _currentStudent = answer._entity;
        if (!_currentStudent->_studentId)
            _currentStudent->_studentId = studentId;
    }
    _avatarUpdateEvent.Raise(isGood);
}

// ---- lists of what is assigned; an answer that nobody waits for is dropped ----

// Codes for "the school no longer knows the child" that only requests about lessons and worksheets get.
constexpr int32_t NoStudentForLessons = 270, NoStudentForWorksheets = 306;

void StudentServiceImpl::GetDeliverables()
{
    Ask(Requests::Deliverables::GetDeliverables(StudentId()), &StudentServiceImpl::DeliverableListener);
}

void StudentServiceImpl::DeliverableListener(const ResponseMessage<Deliverables>& answer)
{
    if (!_deliverableReceiveEvent.HasListener())
        return;
    switch (answer._statusCode) {
    case SUCCESS: return _deliverableReceiveEvent.Raise(true, answer.Entity(), Found, answer._errorType);
    case NoStudentForLessons: return AppCalls::Call(AppCalls::StudentRecordNotFound);
    case QIRELORA_SCHOOL_DISABLE:
        return _deliverableReceiveEvent.Raise(true, nullptr, QireloraSchoolDisabled, ErrorType::None);
    default: _deliverableReceiveEvent.Raise(false, nullptr, Failure, answer._errorType);
    }
}

void StudentServiceImpl::GetGRDeliverables()
{
    Ask(Requests::Deliverables::GuidedReading::GetGuidedReadingDeliverables(StudentId()),
        &StudentServiceImpl::GRDeliverableListener);
}

void StudentServiceImpl::GRDeliverableListener(const ResponseMessage<Deliverables>& answer)
{
    if (!_grDeliverableReceiveEvent.HasListener())
        return;
    switch (answer._statusCode) {
    case SUCCESS: return _grDeliverableReceiveEvent.Raise(true, answer.Entity(), Found, ErrorType::None);
    case STUDENT_RECORD_NOT_FOUND: return AppCalls::Call(AppCalls::StudentRecordNotFound);
    case NO_DELIVERABLES_FOUND: return _grDeliverableReceiveEvent.Raise(true, nullptr, NoDeliverable, ErrorType::None);
    case QIRELORA_SCHOOL_DISABLE:
        return _grDeliverableReceiveEvent.Raise(true, nullptr, QireloraSchoolDisabled, ErrorType::None);
    default: _grDeliverableReceiveEvent.Raise(false, nullptr, Failure, answer._errorType);
    }
}

void StudentServiceImpl::GetWorksheetDeliverables()
{
    Ask(Requests::WorksheetDeliverables::GetWorksheetDeliverables(StudentId()), &StudentServiceImpl::WorksheetListener);
}

void StudentServiceImpl::WorksheetListener(const ResponseMessage<Deliverables>& answer)
{
    if (!_worksheetDeliverableReceiveEvent.HasListener())
        return;
    switch (answer._statusCode) {
    case SUCCESS: return _worksheetDeliverableReceiveEvent.Raise(true, answer.Entity(), Found, ErrorType::None);
    case NoStudentForWorksheets: return AppCalls::Call(AppCalls::StudentRecordNotFound);
    default: _worksheetDeliverableReceiveEvent.Raise(false, nullptr, Failure, answer._errorType);
    }
}

void StudentServiceImpl::GetArchives()
{
    Ask(Requests::Deliverables::GetArchives(StudentId()), &StudentServiceImpl::GetArchivesResponse);
}

void StudentServiceImpl::GetArchivesResponse(const ResponseMessage<qirelora::content::freeplay::FreePlayDTO>& answer)
{
    switch (answer._statusCode) {
    case SUCCESS: return _archiveReceiveEvent.Raise(true, answer.Entity(), answer._errorType);
    case NO_ARCHIVES_FOUND: return _archiveReceiveEvent.Raise(true, nullptr, ErrorType::None);
    case SERVER_FAILURE: return _archiveReceiveEvent.Raise(false, nullptr, ErrorType::HttpError);
    default: _archiveReceiveEvent.Raise(false, nullptr, answer._errorType);
    }
}

// ---- started, finished ----

void StudentServiceImpl::PostNormalDeliverableStatus(DeliverableStatus status, int64_t timeSpent,
                                                     const OpaqueJson& payload)
{
    Post(Requests::Deliverables::PostNormalDeliverableStatus(status, timeSpent, payload),
         &StudentServiceImpl::DeliverablePostedResponse);
}

void StudentServiceImpl::PutGuidedReadingDeliverableStatus(DeliverableStatus status, const OpaqueJson& payload)
{
    Post(Requests::Deliverables::PostGuidedReadingDeliverableStatus(status, payload),
         &StudentServiceImpl::DeliverablePostedResponse);
}

void StudentServiceImpl::PutWorksheetDeliverableStatus(DeliverableStatus status, const OpaqueJson& payload)
{
    Post(Requests::Deliverables::PostWorksheetDeliverableStatus(status, payload),
         &StudentServiceImpl::DeliverablePostedResponse);
}

void StudentServiceImpl::DeliverablePostedResponse(const ResponseMessage<DeliverableStatus>& answer)
{
    _deliverablePostEvent.Raise(answer.IsGood(), nullptr, NA, answer.IsGood() ? ErrorType::None : answer._errorType);
}
