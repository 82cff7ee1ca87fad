#pragma once
#include "backend/requests/dispatch.h"
#include "backend/services/student_service.h"

/// Sends requests to the school and turns the status codes of its answers into events. In the source files, the
/// function that handles an answer follows the one that sends the request.
class StudentServiceImpl : public IStudentService, public std::enable_shared_from_this<StudentServiceImpl> {
public:
    void SetCurrentProfile(const Profile& profile, const std::string& source) override;
    void UpdateAvatar(const std::string& avatarUrl) override;

    // work.cpp
    void GetDeliverables() override;
    void GetGRDeliverables() override;
    void GetWorksheetDeliverables() override;
    void GetArchives() override;
    void PostNormalDeliverableStatus(BackendResponse::DeliverableStatus status, int64_t timeSpent,
                                     const OpaqueJson& payload) override;
    void PutGuidedReadingDeliverableStatus(BackendResponse::DeliverableStatus status,
                                           const OpaqueJson& payload) override;
    void PutWorksheetDeliverableStatus(BackendResponse::DeliverableStatus status, const OpaqueJson& payload) override;

    // lessons.cpp
    void GetNormalDeliverableContents(int64_t studentId, const BackendResponse::DeliverableDTO& lesson) override;
    void GetGRDeliverableContents(int64_t studentId, const BackendResponse::DeliverableDTO& book) override;
    void PostNormalDeliverableContentProgress(const OpaqueJson& payload) override;
    void PutGuidedReadingDeliverableContentProgress(int64_t timeSpent, const OpaqueJson& payload) override;
    void PostEnEProgress(const BackendResponse::EnEProgressDTO& progress) override;
    void PutGuidedReadingContentFeedback(int64_t timeSpent, int32_t feedback, const OpaqueJson& payload) override;

    // assessments.cpp
    void GetAssessmentQuestions(int64_t studentId, const std::string& assessmentId, AssessmentType type) override;
    void GetAssessmentBankQuestions(int64_t studentId, const std::string& assessmentId) override;
    void PostAssessmentQuestionsProgress(
        const std::vector<BackendResponse::AssessmentQuestionsProgressEntity>& answers) override;
    void PostABAssessmentQuestionProgress(const std::string& assessmentId, const std::string& questionId,
                                          int64_t timeSpent, bool isFirstQuestion, bool isLastQuestion,
                                          bool isAnswerCorrect) override;
    void GetBaselineAssessment() override;
    void GetABStudentAssessments() override;

    // rewards.cpp
    void GetRewards() override;
    void FetchMineAndTopStars() override;
    void GetAllGames() override;
    void GetAllowedScreentime() override;
    void PostGameProgress(const std::string& gameId, int32_t coins, int64_t timeSpent, int32_t level) override;
    void GetIfSchoolIsWhiteListedForQireloraAd() override;

    // assets.cpp
    void GetStudentAssets(const std::string& contentId) override;
    void PostStudentAssets(const std::string& contentId, const BackendResponse::StudentAssets& assets,
                           const std::string& assessmentId) override;
    void StudentAssetUploaderAPI(const std::string& filePath, Enumerations::AssetType type,
                                 UploadListener listener) override;

private:
    template <class T>
    using Answered = void (StudentServiceImpl::*)(const ResponseMessage<T>&);

    using Count = std::shared_ptr<int>;

    /// Sends a request and passes the answer to the function `answered`. Ignores the answer if the child has signed out
    /// in the meantime. Requests about the same topic, such as the contents of a lesson, share a counter, `questions`.
    /// Only the answer to the latest of these requests is passed on.
    template <class T>
    void Ask(RequestFor<T> request, Answered<T> answered, Count questions = std::make_shared<int>())
    {
        const int number = ++*questions;
        Backend::Dispatch(std::move(request), [self = weak_from_this(), answered, student = StudentId(), questions,
                                               number](const ResponseMessage<T>& answer) {
            const auto service = self.lock();
            if (service && service->StudentId() == student && *questions == number)
                (service.get()->*answered)(answer);
        });
    }
    /// Sends the school a report of what the child has done, and passes the answer to the function `answered`. Each
    /// report has a number. Before `answered` is called, this number is put into _answeredPost. Listeners use it to
    /// find out which report was answered.
    template <class T>
    void Post(RequestFor<T> request, Answered<T> answered)
    {
        Backend::Dispatch(std::move(request),
                          [self = weak_from_this(), answered, post = ++_latestPost](const ResponseMessage<T>& answer) {
                              if (const auto service = self.lock()) {
                                  service->_answeredPost = post;
                                  service->_hasSchoolPost = answer._wasSent;
                                  (service.get()->*answered)(answer);
                              }
                          });
    }
    int64_t StudentId() const { return _currentStudent ? _currentStudent->_studentId : 0; }

    const Count _aboutLessons = std::make_shared<int>(), _aboutAssessments = std::make_shared<int>(),
                _aboutRecordings = std::make_shared<int>();

    void OnAvatarUpdate(const ResponseMessage<Profile>& answer);
    void DeliverableListener(const ResponseMessage<BackendResponse::Deliverables>& answer);
    void GRDeliverableListener(const ResponseMessage<BackendResponse::Deliverables>& answer);
    void WorksheetListener(const ResponseMessage<BackendResponse::Deliverables>& answer);
    void DeliverablePostedResponse(const ResponseMessage<BackendResponse::DeliverableStatus>& answer);
    void GetArchivesResponse(const ResponseMessage<qirelora::content::freeplay::FreePlayDTO>& answer);
    void OnDeliverableContentsResponse(const ResponseMessage<BackendResponse::DeliverableEntity>& answer);
    void PostDeliverableProgressResponse(const ResponseMessage<BackendResponse::DeliverableEntity>& answer);
    void GetAssessmentQuestionsResponse(const ResponseMessage<BackendResponse::AssessmentEntity>& answer);
    void PostAssessmentQuestionsProgressResponse(const ResponseMessage<BackendResponse::AssessmentEntity>& answer);
    void PostABAssessmentQuestionsProgressResponse(const ResponseMessage<std::string>& answer);
    void BaselineListener(const ResponseMessage<BackendResponse::BaselineAssessmentWrapper>& answer);
    void ABAssessmentListener(const ResponseMessage<BackendResponse::ABAssessment>& answer);
    void RewardsListener(const ResponseMessage<BackendResponse::Rewards>& answer);
    void StarsScoresResponse(const ResponseMessage<qirelora::games::rewards::StarScores>& answer);
    void AllGamesResponse(const ResponseMessage<qirelora::games::rewards::AllGames>& answer);
    void AllowedScreentimeResponse(const ResponseMessage<qirelora::games::rewards::AllowedScreenTime>& answer);
    void PostGameProgressResponse(const ResponseMessage<std::string>& answer);
    void QireloraAdWhiteListedSchoolsListener(const ResponseMessage<BackendResponse::QireloraAdWhiteList>& answer);
    void GetStudentAssetsResponse(const ResponseMessage<BackendResponse::StudentAssets>& answer);
    void PostStudentAssetsResponse(const ResponseMessage<std::vector<BackendResponse::StudentAsset>>& answer);
};
