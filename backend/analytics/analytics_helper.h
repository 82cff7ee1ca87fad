#pragma once
#include "backend/analytics/analytic_param.h"
#include <cstdint>

class AnalyticsService;
class AnalyticParamGroup;

/// Reports how the app is used. Each function reports one event, or nothing if it gets an unknown value. Errors are
/// never passed on to the caller.
/// A parameter of type Text is either an id, such as `lessonId`, or a constant of AnalyticParam, such as
/// VAL_SOURCE_QRCODE.
class AnalyticsHelper {
public:
    using Text = std::string_view;
    explicit AnalyticsHelper(AnalyticsService& service) : _service(service) {}

    // ---- signing in ----

    void ReportEventStudentLogin(Text source, Text status);
    void ReportEventStudentLogout(Text status);
    void ReportEventError(Text error);

    // ---- playing ----
    void ReportEventContentPlay(Text source, Text contentType, Text progress, Text contentId, int64_t seconds);
    void ReportEventNavigateAssessmentBank(Text assessmentId);
    void ReportEventQirelAnimationPlaying(Text animationType);

    // ---- visits and clicks ----
    void ReportEventVisitedAvatar();
    void ReportEventVisitedLearnSection(Text subSection);
    void ReportEventVisitedQireloraSection(Text subSection);
    void ReportEventVisitedGamingSection();
    void ReportEventVisitedLessonContents(Text lessonId);
    void ReportEventVisitedGuidedReadingBookContents(Text bookId);
    void ReportEventVWorksheetDownload();
    void ReportEventClickedOnSupportChannel();
    void ReportEventVisitedContactUsZV();
    void ReportPrivacyPolicyClick();
    void ReportEventTermsAndConditionsClick();

private:
    void Report(const AnalyticParamGroup& event);
    AnalyticsService& _service;
};
