#include "backend/analytics/analytics_helper.h"
#include "backend/analytics/analytics_service.h"
#include "backend/client/qirel_client.h"
#include "backend/services/environment_service.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"

using P = AnalyticParam;

static const AnalyticChoice loginSource{
    "Source", {P::VAL_SOURCE_QRCODE, P::VAL_SOURCE_STUDENT_CODE, P::VAL_SOURCE_DEEPLINK, P::VAL_SOURCE_AUTOLOGIN}};
static const AnalyticChoice loginStatus{"Status", {P::VAL_STATUS_SUCCESS, P::VAL_STATUS_FAILURE}};
static const AnalyticChoice errorType{"Source",
                                      {P::INVALID_QRCODE_DATA, P::LEADER_EMAIL_INCORRECT, P::LEADER_MOBILE_INCORRECT,
                                       P::LEADER_ACCOUNT_DELETED_DEACTIVATED, P::STUDENT_ACCOUNT_DELETED_DEACTIVATED,
                                       P::SCHOOL_RESTRICTED, P::INVALID_STUDENT_CODE, P::SERVER_FAILURE,
                                       P::LESSON_UNASSIGNED, P::NETWORK_ERROR, P::DATA_ISSUE}};
static const AnalyticChoice playSource{"Source",
                                       {P::VAL_SOURCE_LEARN_SECTION_INCOMPLETE, P::VAL_SOURCE_LEARN_SECTION_COMPLETED,
                                        P::VAL_SOURCE_SECTION_QIRELORA, P::VAL_SOURCE_SECTION_GAMING_PATH,
                                        P::VAL_SOURCE_SECTION_ASSESSMENT_BANK}};
static const AnalyticChoice playType{
    "ContentType",
    {P::VAL_CONTENT_TYPE_LESSON_ACTIVITY, P::VAL_CONTENT_TYPE_FA, P::VAL_CONTENT_FREE_PLAY_ACTIVITY,
     P::VAL_CONTENT_TYPE_BASELINE, P::VAL_CONTENT_TYPE_GR_ACTIVITY, P::VAL_CONTENT_TYPE_EnE, P::VAL_CONTENT_TYPE_GAME,
     P::VAL_CONTENT_TYPE_EBOOK, P::VAL_QIRELORA_SECTION_VIDEOS, P::VAL_QIRELORA_SECTION_LETTERANDSOUNDS,
     P::VAL_QIRELORA_SECTION_ACTIVITIES, P::VAL_CONTENT_TYPE_ASSESSMENT_BANK}};
static const AnalyticChoice playStatus{"Status", {P::VAL_STATUS_COMPLETE, P::VAL_STATUS_QUIT}};
static const AnalyticChoice learnSection{
    "SubSection", {P::VAL_SOURCE_LEARN_SECTION_COMPLETED, P::VAL_SOURCE_LEARN_SECTION_INCOMPLETE}};
static const AnalyticChoice freePlaySection{"SubSection",
                                            {P::VAL_QIRELORA_SECTION_EBOOKS, P::VAL_QIRELORA_SECTION_VIDEOS,
                                             P::VAL_QIRELORA_SECTION_LETTERANDSOUNDS,
                                             P::VAL_QIRELORA_SECTION_ACTIVITIES, P::VAL_QIRELORA_SECTION_GAMES}};
static const AnalyticChoice mascotAction{
    "AnimationType",
    {P::VAL_QIREL_ANIMATION_INTRODUCTION, P::VAL_QIREL_ANIMATION_TIMEUP, P::VAL_QIREL_ANIMATION_PLAYINGTIMEISLOCKED,
     P::VAL_QIREL_ANIMATION_GIVEEXTRAPLAYINGTIME, P::VAL_QIREL_ANIMATION_TERMSGAMESCOMPLETED,
     P::VAL_QIREL_ANIMATION_QIRELIDLE}};

// ---- who is signed in ----

static const std::optional<Profile>& Student() { return School()._currentStudent; }

/// Empty before anybody has signed in.
static std::string StudentId() { return Student() ? std::to_string(Student()->_studentId) : ""; }
static std::string SchoolId() { return Student() ? std::to_string(Student()->_schoolId) : ""; }

static AnalyticParamGroup WithStudent(AnalyticParamGroup event)
{
    event.Add("StudentId", StudentId()).Add("SchoolId", SchoolId());
    return event;
}

static AnalyticParamGroup SchoolFirst(std::string_view eventName)
{
    AnalyticParamGroup event(eventName);
    event.Add("SchoolId", SchoolId()).Add("StudentId", StudentId());
    return event;
}

static std::vector<AnalyticParam> UserProperties()
{
    std::vector<AnalyticParam> properties;
    if (Student())
        properties = {{"StudentId", StudentId()}, {"SchoolId", SchoolId()}};
    if (const auto& client = ServiceFactory::instance().EnvironmentService()._client)
        properties.push_back({"Environment", std::string(EnumName(client->_buildType()))});
    return properties;
}

void AnalyticsHelper::Report(const AnalyticParamGroup& event)
{
    if (event._isValid)
        _service.ReportEvent(event, UserProperties());
}

// ---- signing in ----

void AnalyticsHelper::ReportEventStudentLogin(Text source, Text status)
{
    AnalyticParamGroup event("StudentLogin");
    event.Add(loginSource, source).Add(loginStatus, status);
    Report(status == P::VAL_STATUS_SUCCESS ? WithStudent(event) : event);
}

void AnalyticsHelper::ReportEventStudentLogout(Text status)
{
    Report(WithStudent(AnalyticParamGroup("StudentLogout").Add(loginStatus, status)));
}

void AnalyticsHelper::ReportEventError(Text error)
{
    Report(WithStudent(AnalyticParamGroup("ReportedError").Add(errorType, error)));
}

// ---- playing ----

void AnalyticsHelper::ReportEventContentPlay(Text source, Text contentType, Text progress, Text contentId,
                                             int64_t seconds)
{
    AnalyticParamGroup event("ContentPlay");
    if (!source.empty())
        event.Add(playSource, source);
    if (!contentType.empty())
        event.Add(playType, contentType);
    event.Add(playStatus, progress).Add("ContentId", contentId);
    Report(WithStudent(event).Add("Time", std::to_string(seconds)));
}

void AnalyticsHelper::ReportEventNavigateAssessmentBank(Text assessmentId)
{
    Report(WithStudent(AnalyticParamGroup("NavigateAssessmentBank").Add("AssessmentID", assessmentId)));
}

void AnalyticsHelper::ReportEventQirelAnimationPlaying(Text animationType)
{
    // The event's name lacks an "a". This is intended: the reports use this spelling.
    Report(SchoolFirst("QirelAnimtionPlaying").Add(mascotAction, animationType));
}

// ---- visits and clicks ----

void AnalyticsHelper::ReportEventVisitedAvatar() { Report(SchoolFirst("VisitedAvatar")); }

void AnalyticsHelper::ReportEventVisitedLearnSection(Text subSection)
{
    Report(SchoolFirst("VisitedLearnSection").Add(learnSection, subSection));
}

void AnalyticsHelper::ReportEventVisitedQireloraSection(Text subSection)
{
    Report(SchoolFirst("VisitedQireloraSection").Add(freePlaySection, subSection));
}

void AnalyticsHelper::ReportEventVisitedGamingSection() { Report(SchoolFirst("VisitedGamingSection")); }

void AnalyticsHelper::ReportEventVisitedLessonContents(Text lessonId)
{
    AnalyticParamGroup event = SchoolFirst("VisitedLessonContents");
    if (!lessonId.empty())
        event.Add("LessonId", lessonId);
    Report(event);
}

void AnalyticsHelper::ReportEventVisitedGuidedReadingBookContents(Text bookId)
{
    AnalyticParamGroup event = SchoolFirst("VisitedGuidedReadingBookContents");
    if (!bookId.empty())
        event.Add("GRId", bookId);
    Report(event);
}

void AnalyticsHelper::ReportEventVWorksheetDownload() { Report(WithStudent(AnalyticParamGroup("WorksheetDownload"))); }
void AnalyticsHelper::ReportEventClickedOnSupportChannel() { Report(SchoolFirst("ClickOnSupportChannel")); }
void AnalyticsHelper::ReportEventVisitedContactUsZV() { Report(SchoolFirst("ContactUsZV")); }
void AnalyticsHelper::ReportPrivacyPolicyClick() { Report(AnalyticParamGroup("PrivacyPolicyClick")); }
void AnalyticsHelper::ReportEventTermsAndConditionsClick() { Report(AnalyticParamGroup("TermsAndConditionsClick")); }
