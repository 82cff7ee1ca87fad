#pragma once
#include "backend/records/assessments.h"
#include "backend/records/deliverables.h"
#include "backend/records/free_play.h"
#include "backend/records/games_path.h"
#include "backend/records/login.h"
#include "backend/records/response_message.h"
#include "backend/records/student_assets.h"
#include "engine/core.h"

enum class DeliverableResponseType : int32_t {
    Found = 0,
    NoDeliverable = 1,
    QireloraSchoolDisabled = 2,
    Failure = 4,
    NA = 5,
    NoStudentRecord = 6
};
enum class BaselineStatus : int32_t { Success, SuccessWithNoAssessment, Failed };

/// Fetches the signed-in child's work from the school, and reports back what the child has done.
///
/// Every function that asks the school returns at once. The answer comes through the event that is named beside the
/// function, so subscribe to the event first. A pointer in an event is null if the school gave nothing. It is valid
/// only during the call, so copy what you want to keep.
class IStudentService {
public:
    virtual ~IStudentService() = default;

    using DeliverablesDelegate = Event<bool, const BackendResponse::Deliverables*, DeliverableResponseType, ErrorType>;
    using LessonsDelegate = Event<bool, const BackendResponse::DeliverableEntity*, ErrorType, int>; // last: status code
    using AssessmentQuestionsDelegate = Event<bool, const BackendResponse::AssessmentEntity*, ErrorType, int>;
    using StudentAssetsDelegate = Event<bool, const BackendResponse::StudentAssets*, ErrorType>;
    using UploadListener = Function<void(const ResponseMessage<SignUploadResponse>&, ErrorType)>;

    Event<bool> _avatarUpdateEvent;
    // If the first value is true although the error is NoNetwork, the data is from an earlier answer, which was kept on
    // this device. The same is true of the events for archives and games.
    DeliverablesDelegate _deliverableReceiveEvent;
    DeliverablesDelegate _grDeliverableReceiveEvent;
    DeliverablesDelegate _worksheetDeliverableReceiveEvent;
    DeliverablesDelegate _deliverablePostEvent;
    Event<bool, const qirelora::content::freeplay::FreePlayDTO*, ErrorType> _archiveReceiveEvent;
    LessonsDelegate _lessonsReceiveEvent;
    LessonsDelegate _lessonsProgressPostEvent;
    Event<bool, ErrorType> _rewardsReceivedEvent;
    AssessmentQuestionsDelegate _assessmentQuestionsReceivedEvent;
    AssessmentQuestionsDelegate _assessmentQuestionsProgressPostEvent;
    Event<BaselineStatus, const BackendResponse::BaselineAssessmentWrapper*, ErrorType> _baselineReceiveEvent;
    StudentAssetsDelegate _studentAssetsReceivedEvent;
    StudentAssetsDelegate _studentAssetsPostEvent;
    Event<const Profile*> OnSetCurrentProfile;
    Event<bool, const qirelora::games::rewards::StarScores*, ErrorType> _topStarsReceiveEvent;
    Event<bool, const qirelora::games::rewards::AllGames*, ErrorType> _allGamesReceiveEvent;
    Event<bool, const qirelora::games::rewards::AllowedScreenTime*, ErrorType> _miniGameScreenTimeEvent;
    Event<bool, ErrorType> _miniGameProgressEvent;
    Event<bool, const BackendResponse::ABAssessment*> _aBAssessmentEvent;
    Event<bool, const BackendResponse::QireloraAdWhiteList*> _qireloraAdReceived;

    /// The reports of status and progress are numbered, so that a listener can tell to which one an answer belongs.
    int _latestPost = 0;
    int _answeredPost = 0;
    bool _hasSchoolPost = false; // true if the school may have received report number _answeredPost

    std::optional<Profile> _currentStudent; // set by SetCurrentProfile
    std::vector<Profile> _allStudents;
    std::string _loginLocation;
    std::optional<BackendResponse::Rewards> _studentReward; // the latest answer to GetRewards

    virtual void SetCurrentProfile(const Profile& profile, const std::string& source) = 0; // OnSetCurrentProfile
    virtual void UpdateAvatar(const std::string& avatarUrl) = 0;                           // _avatarUpdateEvent

    // Assigned work
    virtual void GetDeliverables() = 0;          // _deliverableReceiveEvent
    virtual void GetGRDeliverables() = 0;        // _grDeliverableReceiveEvent
    virtual void GetWorksheetDeliverables() = 0; // _worksheetDeliverableReceiveEvent
    virtual void GetArchives() = 0;              // _archiveReceiveEvent: free play
    // Status of assigned work: _deliverablePostEvent
    virtual void PostNormalDeliverableStatus(BackendResponse::DeliverableStatus status, int64_t timeSpent,
                                             const OpaqueJson& payload) = 0;
    virtual void PutGuidedReadingDeliverableStatus(BackendResponse::DeliverableStatus status,
                                                   const OpaqueJson& payload) = 0;
    virtual void PutWorksheetDeliverableStatus(BackendResponse::DeliverableStatus status,
                                               const OpaqueJson& payload) = 0;

    // Contents of a lesson or book: _lessonsReceiveEvent
    virtual void GetNormalDeliverableContents(int64_t studentId, const BackendResponse::DeliverableDTO& lesson) = 0;
    virtual void GetGRDeliverableContents(int64_t studentId, const BackendResponse::DeliverableDTO& book) = 0;

    // Progress in a lesson or book: _lessonsProgressPostEvent. Sending feedback raises no event.
    virtual void PostNormalDeliverableContentProgress(const OpaqueJson& payload) = 0;
    virtual void PutGuidedReadingDeliverableContentProgress(int64_t timeSpent, const OpaqueJson& payload) = 0;
    virtual void PostEnEProgress(const BackendResponse::EnEProgressDTO& progress) = 0;
    virtual void PutGuidedReadingContentFeedback(int64_t timeSpent, int32_t feedback, const OpaqueJson& payload) = 0;

    // Assessments: _assessmentQuestionsReceivedEvent, then _assessmentQuestionsProgressPostEvent
    virtual void GetAssessmentQuestions(int64_t studentId, const std::string& assessmentId, AssessmentType type) = 0;
    virtual void GetAssessmentBankQuestions(int64_t studentId, const std::string& assessmentId) = 0;
    virtual void
    PostAssessmentQuestionsProgress(const std::vector<BackendResponse::AssessmentQuestionsProgressEntity>& answers) = 0;
    virtual void PostABAssessmentQuestionProgress(const std::string& assessmentId, const std::string& questionId,
                                                  int64_t timeSpent, bool isFirstQuestion, bool isLastQuestion,
                                                  bool isAnswerCorrect) = 0;
    virtual void GetBaselineAssessment() = 0;   // _baselineReceiveEvent
    virtual void GetABStudentAssessments() = 0; // _aBAssessmentEvent

    // Recordings and photos
    virtual void GetStudentAssets(const std::string& contentId) = 0; // _studentAssetsReceivedEvent
    virtual void PostStudentAssets(const std::string& contentId, const BackendResponse::StudentAssets& assets,
                                   const std::string& assessmentId) = 0; // _studentAssetsPostEvent
    /// Uploads a file. This has worked if the error type is None and the answer's code is 200. Afterwards, call
    /// PostStudentAssets() to tell the school about the file.
    virtual void StudentAssetUploaderAPI(const std::string& filePath, Enumerations::AssetType type,
                                         UploadListener listener) = 0;

    // Stars and games
    virtual void GetRewards() = 0;           // _rewardsReceivedEvent
    virtual void FetchMineAndTopStars() = 0; // _topStarsReceiveEvent
    virtual void GetAllGames() = 0;          // _allGamesReceiveEvent
    virtual void GetAllowedScreentime() = 0; // _miniGameScreenTimeEvent
    virtual void PostGameProgress(const std::string& gameId, int32_t coins, int64_t timeSpent,
                                  int32_t level) = 0;         // _miniGameProgressEvent
    virtual void GetIfSchoolIsWhiteListedForQireloraAd() = 0; // _qireloraAdReceived
};

IStudentService& School(); // the service that the app uses
