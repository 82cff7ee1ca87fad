#include "backend/analytics/analytics_service.h"
#include "backend/client/qirel_client.h"
#include "backend/services/environment_service.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "engine/scene/world.h"
#include <gtest/gtest.h>

namespace {

class Notebook final : public AnalyticEventListener {
public:
    explicit Notebook(std::string& text) : _text(text) {}
    void ReportEvent(const AnalyticParamGroup& event, const std::vector<AnalyticParam>& userProperties) override
    {
        _text = event.Line();
        for (const AnalyticParam& property : userProperties)
            _text.append(" | ").append(property._keyParam).append(" = ").append(property._value);
    }
    std::string& _text;
};

struct Row {
    bool _isSignedIn;
    Function<void(AnalyticsHelper&)> _report;
    const char* _heard; // nothing: the event was dropped
};

}

TEST(Analytics, EventsHaveTheirParametersInOrderAndOnlyKnownValues)
{
    using P = AnalyticParam;
    const Row rows[] = {
        {true, [](AnalyticsHelper& h) { h.ReportEventStudentLogin(P::VAL_SOURCE_AUTOLOGIN, P::VAL_STATUS_SUCCESS); },
         "StudentLogin: Source = AutoLogin, Status = Success, StudentId = 5, SchoolId = 9"
         " | StudentId = 5 | SchoolId = 9 | Environment = Production"},
        {true, [](AnalyticsHelper& h) { h.ReportEventStudentLogin("Manual", P::VAL_STATUS_SUCCESS); }, ""},
        {false, [](AnalyticsHelper& h) { h.ReportEventError(P::DATA_ISSUE); },
         "ReportedError: Source = DataIssue, StudentId = , SchoolId =  | Environment = Production"},
        {true,
         [](AnalyticsHelper& h) {
             h.ReportEventContentPlay("", P::VAL_CONTENT_TYPE_BASELINE, P::VAL_STATUS_QUIT, "C7", 12);
         },
         "ContentPlay: ContentType = Baseline Assessment, Status = Quit, ContentId = C7, StudentId = 5, SchoolId = 9,"
         " Time = 12 | StudentId = 5 | SchoolId = 9 | Environment = Production"},
        {true, [](AnalyticsHelper& h) { h.ReportEventContentPlay("", P::VAL_CONTENT_TYPE_LESSON, "Quit", "C7", 12); },
         ""},
        {true, [](AnalyticsHelper& h) { h.ReportEventVisitedLessonContents(""); },
         "VisitedLessonContents: SchoolId = 9, StudentId = 5"
         " | StudentId = 5 | SchoolId = 9 | Environment = Production"},
        {true, [](AnalyticsHelper& h) { h.ReportEventQirelAnimationPlaying(P::VAL_QIREL_ANIMATION_QIRELIDLE); },
         "QirelAnimtionPlaying: SchoolId = 9, StudentId = 5, AnimationType = Qirel idle"
         " | StudentId = 5 | SchoolId = 9 | Environment = Production"},
        {false, [](AnalyticsHelper& h) { h.ReportPrivacyPolicyClick(); },
         "PrivacyPolicyClick | Environment = Production"},
    };

    ServiceFactory& services = ServiceFactory::instance();
    QirelClient& client = Make("Client", nullptr).Add<QirelClient>();
    services.EnvironmentService()._client = &client;
    AnalyticsService& analytics = services.AnalyticsService();
    std::string heard;
    analytics._analyticsPlatforms.push_back(std::make_unique<Notebook>(heard));
    for (const Row& row : rows) {
        services.StudentService()._currentStudent.reset();
        if (row._isSignedIn) {
            Profile child;
            child._studentId = 5;
            child._schoolId = 9;
            services.StudentService()._currentStudent = child;
        }
        heard.clear();
        row._report(analytics._helper);
        EXPECT_EQ(heard, row._heard);
    }
    client.Owner().DestroyNow();
    ServiceFactory::Reset();
}

TEST(Analytics, AnEventDescribesItself)
{
    AnalyticParamGroup event("StudentLogin");
    EXPECT_EQ(event.ToString(), "Event Details :\n\tEvent Name : StudentLogin\n\tParameters Empty");
    event.Add("Source", "QRCode");
    EXPECT_EQ(event.ToString(), "Event Details :\n\tEvent Name : StudentLogin\n\tParameters Details :\n"
                                "\t\tParameter : Source\n\t\tValue : QRCode\n");
}
