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
/// function, so subscribe to the event first. A pointer in an event is null if the school gave nothing. The pointer is
/// valid only until your listener returns, so copy what you want to keep.
class IStudentService {
public:
    virtual ~IStudentService() = default;

    using DeliverablesDelegate = Event<bool, const BackendResponse::Deliverables*, DeliverableResponseType, ErrorType>;
    using LessonsDelegate = Event<bool, const BackendResponse::DeliverableEntity*, ErrorType, int>; // int: status code
    using AssessmentQuestionsDelegate = Event<bool, const BackendResponse::AssessmentEntity*, ErrorType, int>;
    using StudentAssetsDelegate = Event<bool, const BackendResponse::StudentAssets*, ErrorType>;
    using UploadListener = Function<void(const ResponseMessage<SignUploadResponse>&, ErrorType)>;

    Event<bool> _avatarUpdateEvent;
    // If the bool of an event is false, the request has failed.
    //
    // _deliverableReceiveEvent, _archiveReceiveEvent and _allGamesReceiveEvent can report an error although the bool is
    // true. Then no usable answer has come from the school, and the data is an older answer that the app has kept.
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

    /// Reports of status and progress are numbered, so that a listener can find out to which report an answer belongs.
    /// These are the numbers of the report that was sent last, and of the one that was answered last.
    int _latestPost = 0;
    int _answeredPost = 0;
    /// True if the school has received report number _answeredPost, or may have received it. Reports that failed count
    /// as answered, too. The school may have received such a report if the connection broke before the answer came.
    bool _hasSchoolPost = false;

    std::optional<Profile> _currentStudent; // set by SetCurrentProfile
    std::vector<Profile> _allStudents;
    std::string _loginLocation;
    std::optional<BackendResponse::Rewards> _studentReward; // the latest answer to GetRewards

    virtual void SetCurrentProfile(const Profile& profile, const std::string& source) = 0; // raises OnSetCurrentProfile
    virtual void UpdateAvatar(const std::string& avatarUrl) = 0;                           // raises _avatarUpdateEvent

    // Assigned work
    virtual void GetDeliverables() = 0;          // raises _deliverableReceiveEvent
    virtual void GetGRDeliverables() = 0;        // raises _grDeliverableReceiveEvent
    virtual void GetWorksheetDeliverables() = 0; // raises _worksheetDeliverableReceiveEvent
    virtual void GetArchives() = 0;              // the library of contents for free play; raises _archiveReceiveEvent
    // These functions report that the child has started or finished assigned work. All three raise
    // _deliverablePostEvent.
    virtual void PostNormalDeliverableStatus(BackendResponse::DeliverableStatus status, int64_t timeSpent,
                                             const OpaqueJson& payload) = 0;
    virtual void PutGuidedReadingDeliverableStatus(BackendResponse::DeliverableStatus status,
                                                   const OpaqueJson& payload) = 0;
    virtual void PutWorksheetDeliverableStatus(BackendResponse::DeliverableStatus status,
                                               const OpaqueJson& payload) = 0;

    // Contents of a lesson or book. Both functions raise _lessonsReceiveEvent.
    virtual void GetNormalDeliverableContents(int64_t studentId, const BackendResponse::DeliverableDTO& lesson) = 0;
    virtual void GetGRDeliverableContents(int64_t studentId, const BackendResponse::DeliverableDTO& book) = 0;

    // Reports of progress in a lesson or book. They raise _lessonsProgressPostEvent, except for the feedback, which
    // raises no event.
    virtual void PostNormalDeliverableContentProgress(const OpaqueJson& payload) = 0;
    virtual void PutGuidedReadingDeliverableContentProgress(int64_t timeSpent, const OpaqueJson& payload) = 0;
    virtual void PostEnEProgress(const BackendResponse::EnEProgressDTO& progress) = 0;
    virtual void PutGuidedReadingContentFeedback(int64_t timeSpent, int32_t feedback, const OpaqueJson& payload) = 0;

    // Assessments. Getting questions raises _assessmentQuestionsReceivedEvent. Reporting answers raises
    // _assessmentQuestionsProgressPostEvent.
    virtual void GetAssessmentQuestions(int64_t studentId, const std::string& assessmentId, AssessmentType type) = 0;
    virtual void GetAssessmentBankQuestions(int64_t studentId, const std::string& assessmentId) = 0;
    virtual void
    PostAssessmentQuestionsProgress(const std::vector<BackendResponse::AssessmentQuestionsProgressEntity>& answers) = 0;
    virtual void PostABAssessmentQuestionProgress(const std::string& assessmentId, const std::string& questionId,
                                                  int64_t timeSpent, bool isFirstQuestion, bool isLastQuestion,
                                                  bool isAnswerCorrect) = 0;
    virtual void GetBaselineAssessment() = 0;   // raises _baselineReceiveEvent
    virtual void GetABStudentAssessments() = 0; // raises _aBAssessmentEvent

    // Recordings and photos
    virtual void GetStudentAssets(const std::string& contentId) = 0; // raises _studentAssetsReceivedEvent
    virtual void PostStudentAssets(const std::string& contentId, const BackendResponse::StudentAssets& assets,
                                   const std::string& assessmentId) = 0; // raises _studentAssetsPostEvent
    /// Uploads a file. If the listener gets the error type None and an answer with the code 200, the upload has worked.
    /// Then call PostStudentAssets() to tell the school about the file.
    virtual void StudentAssetUploaderAPI(const std::string& filePath, Enumerations::AssetType type,
                                         UploadListener listener) = 0;

    // Stars and games
    virtual void GetRewards() = 0;           // raises _rewardsReceivedEvent
    virtual void FetchMineAndTopStars() = 0; // raises _topStarsReceiveEvent
    virtual void GetAllGames() = 0;          // raises _allGamesReceiveEvent
    virtual void GetAllowedScreentime() = 0; // raises _miniGameScreenTimeEvent
    virtual void PostGameProgress(const std::string& gameId, int32_t coins, int64_t timeSpent,
                                  int32_t level) = 0;         // raises _miniGameProgressEvent
    virtual void GetIfSchoolIsWhiteListedForQireloraAd() = 0; // raises _qireloraAdReceived
};

IStudentService& School(); // the service that the app uses
