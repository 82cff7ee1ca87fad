#include "backend/requests/requests.h"
#include "backend/tests/at_school.h"

using namespace BackendResponse;

/// The whole catalogue: method, path and body as the school expects them.
TEST_F(AtSchool, EveryRequestAsItIsSent)
{
    const OpaqueJson note{R"({"b":1.50,"a":null})"};
    DeliverableDTO lesson;
    lesson._contentId = "a b";
    lesson._payload._text = R"({"_deliverableId":12,"_type":"LESSON"})"; // a school may have numbers for ids
    StudentAssets photo{{{"IMAGE", "u"}}};
    LoginParameters parameters;
    parameters["_student"] = "S";
    AssessmentQuestionsProgressEntity answer;
    answer._payload = note;
    answer.status = "COMPLETED";
    DeviceInfo device;
    device._studentId = 7;
    device._firebaseToken = "token";
    using namespace Requests;
    using enum DeliverableStatus;

    const struct {
        RequestMessage request;
        const char* sent;
    } cases[] = {
        {Request::General::GetQireloraAdWhiteListedSchools(7), "GET student/qirel-academy/7 "},
        {AssessmentBank::GetABStudentAssessments("7"), "GET student/assessment-bank/7 "},
        {AssessmentQuestions::GetABAssessmentQuestions(7, "q"),
         "GET student/assessment-bank/questions?studentId=7&assessmentId=q "},
        {CityBuilder::GetCityItems(), "GET cb-items "},
        {CityBuilder::BuyCityItem(7, 8, "u"), R"(POST student/buy-cbitem {"_studentId":7,"_itemId":8,"_itemUid":"u"})"},
        {CityBuilder::GetCityBuilderMap(7), "GET student/7/cbmap "},
        {CityBuilder::PostCityBuilderMap(7, note),
         R"(POST student/cbmap {"_studentId":7,"_cbState":{"b":1.50,"a":null}})"},
        {Content::GetContentMetadata(), "GET contentmetadata "},
        {Content::GetContentMetadataByProfileId("p", 5), "GET contentmetadata/ "},
        {Content::GetAvatars(), "GET avatar "},
        {Requests::Deliverables::GuidedReading::GetGuidedReadingDeliverables(7), "GET student/7/guided-reading "},
        {Requests::Deliverables::GetDeliverables(7), "GET student/7/deliverables "},
        {Requests::Deliverables::PostNormalDeliverableStatus(FINISHED, 120, note),
         R"(POST student/deliverable {"_status":"FINISHED","_timeSpent":120,"_payload":{"b":1.50,"a":null}})"},
        {Requests::Deliverables::GuidedReading::PostDeliverable(STARTED, 0, {}),
         R"(POST student/deliverable {"_status":"STARTED","_timeSpent":0,"_payload":null})"},
        {Requests::Deliverables::PostGuidedReadingDeliverableStatus(STARTED, note),
         R"(PUT student/guided-reading/status {"_status":"STARTED","_payload":{"b":1.50,"a":null}})"},
        {Requests::Deliverables::PostWorksheetDeliverableStatus(STARTED, {}),
         R"(PUT student/worksheet-deliverable/status {"_status":"STARTED","_payload":null})"},
        {Requests::Deliverables::GetArchives(7), "GET student/7/free-play-content-group "},
        {Gaming::Rewards::GetAllGames(7), "GET play/7/all-games "},
        {Gaming::Rewards::FetchMineAndTopStars(7), "GET leaderboard/7/stars "},
        {Gaming::Rewards::GetAllowedScreenTime(7), "GET play/7/screen-time "},
        {Gaming::Rewards::PostGameProgress(7, "g1", 3, 60, 2),
         R"(PUT play/7/g1/game-progress {"_coinsCollected":3,"_timeSpent":60,"_currentLevel":2})"},
        {Lessons::GetNormalDeliverableActivities(7, lesson),
         "GET lesson/a%20b/contents?studentId=7&deliverableId=12&type=LESSON "},
        {Lessons::GetGRDeliverableActivities(7, lesson), "GET student/7/guided-reading/a%20b "},
        {Lessons::PostNormalDeliverableContentProgress(note),
         R"(PUT lesson-content-student-status/ {"_completedStatus":"COMPLETED","_payload":{"b":1.50,"a":null}})"},
        {Lessons::PutGuidedReadingDeliverableContentProgress(9, {}),
         R"(PUT student/guided-reading/content-status {"_status":"COMPLETED","_timeSpent":9,"_payload":null})"},
        {Lessons::PutGuidedReadingContentFeedback(9, 2, {}),
         R"(PUT student/guided-reading/content/feedback-progress {"_timeSpent":9,"_feedBack":2,"_payload":null})"},
        {Lessons::PostEnEStatus({5, 1, "c", "7"}),
         R"(PUT lesson/ene-progress-update/ {"_eneId":5,"_levelId":1,"_contentId":"c","_studentId":"7"})"},
        {Lessons::GetAssessmentQuestions(7, "q", AssessmentType::ASSESSMENT_BANK),
         "GET assessment/content/q/questions?studentId=7&entityType=ASSESSMENT_BANK "},
        {Lessons::PostAssessmentQuestionsProgress({answer}),
         R"(PUT assessment-question-student-progress [{"_timeSpent":0,"_attemptCount":0,"_isAnswerCorrect":false,)"
         R"("_payload":{"b":1.50,"a":null},"_deliverablePayload":null,"_contentId":null,"_questionId":null,)"
         R"("status":"COMPLETED","_firstQuestion":false,"_lastQuestion":false,"_answerCorrect":false}])"},
        {Lessons::PostAssessmentBankQuestionsProgress({}), "POST student/assessment-bank/question-progress []"},
        {Lessons::GetBaselineAssessment("7"), "GET student/7/ba "},
        {Login::UserLogin(parameters), R"(POST student-login {"_student":"S"})"},
        {Login::UserLogin("CODE"), R"(POST student-login-uuid {"_uuidCode":"CODE"})"},
        {QuestionProgress::PostABAssessmentQuestionProgress({7, "a", {"q", "COMPLETED", 4, true, false, true}}),
         R"(POST student/assessment-bank/question-progress {"_studentId":7,"_assessmentId":"a","_payload":)"
         R"({"_questionId":"q","_status":"COMPLETED","_timeSpent":4,"_firstQuestion":true,"_lastQuestion":false,)"
         R"("_answerCorrect":true}})"},
        {RewardSystem::GetRewards(7), "GET student/7/rewards "},
        {Student::Assets::GetStudentAssets(7, "c"), "GET student/7/content/c/assets "},
        {Student::Assets::PostStudentAssets(7, "c", photo, ""),
         R"(POST student/asset {"_studentId":7,"_contentId":"c","_assets":[{"_type":"IMAGE","_url":"u"}]})"},
        {Student::Assets::PostStudentAssets(7, "c", photo, "a"),
         R"(POST student/asset {"_studentId":7,"_contentId":"c","_assets":[{"_type":"IMAGE","_url":"u"}],"_assessmentId":"a"})"},
        {Student::UpdateAvatar("p", "u"), R"(PUT profile/p/update {"_avatar":"u"})"},
        {Student::GetNotifications("7"), "GET student/7/notifications "},
        {Student::Template::PostSignUpload("f.mp3", 7, Enumerations::AssetType::STUDENT_AUDIOS),
         R"(POST student-file-upload-signed-url {"_name":"f.mp3","_studentId":7,"_type":"STUDENT_AUDIOS"})"},
        {WorksheetDeliverables::GetWorksheetDeliverables(7), "GET student/7/worksheet-deliverables "},
        {UserDeviceInfo::ReportDeviceInfo("7", device),
         R"(POST user-device {"_studentId":7,"_firebaseToken":"token","_appVersion":"","_engineVersion":"",)"
         R"("_operatingSystem":"","_operatingSystemDetails":"","_graphicMemorySize":"","_systemMemorySize":"",)"
         R"("_type":"","_name":"","_model":"","_appLanguage":""})"},
        {Reports::ReportEvent({"p", Reports::EventType::CONTENT_QUIT, {}}),
         R"(POST analytics {"_profileId":"p","_eventType":3})"},
    };
    const std::string base = _school._address + "v1.4/";
    for (const auto& [request, sent] : cases) {
        ASSERT_TRUE(request._requestPath.starts_with(base));
        std::string got(EnumName(request._requestType));
        got += " " + request._requestPath.substr(base.size()) + " ";
        for (const char c : request._body) // no text in these bodies has a blank
            if (!isspace(uint8_t(c)))
                got += c;
        EXPECT_EQ(got, sent);
    }
}

TEST(Deliverables, TheirStatusSaysWhetherTheyAreDoneOrStillToDo)
{
    using enum DeliverableStatus;
    std::vector<DeliverableDTO> all;
    for (const DeliverableStatus status : {ASSIGNED, FINISHED, STARTED, PRACTICAL, FINISHED, ARCHIVED})
        all.emplace_back()._deliverableStatus = status;
    EXPECT_EQ(CompletedCount(all), 2);
    std::vector<DeliverableStatus> open;
    for (const DeliverableDTO& one : InComplete(all))
        open.push_back(one._deliverableStatus);
    EXPECT_EQ(open, (std::vector{ASSIGNED, STARTED, ARCHIVED}));
}
