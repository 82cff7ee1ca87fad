#pragma once
#include "backend/client/request_message.h"
#include "backend/records/assessments.h"
#include "backend/records/deliverables.h"
#include "backend/records/device_info.h"
#include "backend/records/free_play.h"
#include "backend/records/games_path.h"
#include "backend/records/login.h"
#include "backend/records/student_assets.h"
#include "core/extensions/login_parameters.h"
#include "engine/storage/json.h"

// These functions build all requests to the school, by topic. To send one, pass it to Backend::Dispatch. For `payload`,
// pass the `_payload` that came with the lesson or content: it contains the school's own notes.

namespace Request::General {
RequestFor<BackendResponse::QireloraAdWhiteList> GetQireloraAdWhiteListedSchools(int64_t studentId);
}

namespace Requests {

using BackendResponse::AssessmentEntity;
using BackendResponse::DeliverableDTO;
using BackendResponse::DeliverableEntity;
using Id = int64_t;
using Text = std::string;
using Answers = std::vector<BackendResponse::AssessmentQuestionsProgressEntity>;

namespace AssessmentBank {
RequestFor<BackendResponse::ABAssessment> GetABStudentAssessments(const Text& studentId);
}
namespace AssessmentQuestions {
RequestFor<AssessmentEntity> GetABAssessmentQuestions(Id studentId, const Text& assessmentId);
}
namespace QuestionProgress {
RequestFor<Text> PostABAssessmentQuestionProgress(const BackendResponse::ABAssessmentPayload& progress);
}

namespace CityBuilder {
RequestFor<OpaqueJson> GetCityItems();
RequestFor<OpaqueJson> BuyCityItem(Id studentId, Id itemId, const Text& itemUid);
RequestFor<OpaqueJson> GetCityBuilderMap(Id studentId);
RequestFor<OpaqueJson> PostCityBuilderMap(Id studentId, const OpaqueJson& state);
}

namespace Content {
RequestFor<std::vector<ContentMetadata>> GetContentMetadata();
RequestFor<std::vector<Text>> GetAvatars();
RequestFor<std::vector<ContentMetadata>> GetContentMetadataByProfileId(const Text& profileId, int32_t size);
}

namespace Deliverables {
using Status = BackendResponse::DeliverableStatus;
RequestFor<BackendResponse::Deliverables> GetDeliverables(Id studentId);
RequestFor<Status> PostNormalDeliverableStatus(Status status, int64_t timeSpent, const OpaqueJson& payload);
RequestFor<Status> PostGuidedReadingDeliverableStatus(Status status, const OpaqueJson& payload);
RequestFor<Status> PostWorksheetDeliverableStatus(Status status, const OpaqueJson& payload);
RequestFor<qirelora::content::freeplay::FreePlayDTO> GetArchives(Id studentId);
}
namespace Deliverables::GuidedReading {
RequestFor<BackendResponse::Deliverables> GetGuidedReadingDeliverables(Id studentId);
RequestFor<Status> PostDeliverable(Status status, int64_t timeSpent, const OpaqueJson& payload);
using Deliverables::GetArchives;
}
namespace WorksheetDeliverables {
RequestFor<BackendResponse::Deliverables> GetWorksheetDeliverables(Id studentId);
}

namespace Lessons {
RequestFor<DeliverableEntity> GetNormalDeliverableActivities(Id studentId, const DeliverableDTO& lesson);
RequestFor<DeliverableEntity> GetGRDeliverableActivities(Id studentId, const DeliverableDTO& book);
RequestFor<DeliverableEntity> PostNormalDeliverableContentProgress(const OpaqueJson& payload);
RequestFor<DeliverableEntity> PutGuidedReadingDeliverableContentProgress(int64_t timeSpent, const OpaqueJson& payload);
RequestFor<BackendResponse::DeliverableContent> PutGuidedReadingContentFeedback(int64_t timeSpent, int32_t feedback,
                                                                                const OpaqueJson& payload);
RequestFor<DeliverableEntity> PostEnEStatus(const BackendResponse::EnEProgressDTO& progress);
RequestFor<AssessmentEntity> GetAssessmentQuestions(Id studentId, const Text& assessmentId, AssessmentType type);
RequestFor<AssessmentEntity> PostAssessmentQuestionsProgress(const Answers& answers);
RequestFor<AssessmentEntity> PostAssessmentBankQuestionsProgress(const Answers& answers);
RequestFor<BackendResponse::BaselineAssessmentWrapper> GetBaselineAssessment(const Text& studentId);
}

namespace Gaming::Rewards {
RequestFor<qirelora::games::rewards::AllGames> GetAllGames(Id studentId);
RequestFor<qirelora::games::rewards::StarScores> FetchMineAndTopStars(Id studentId);
RequestFor<qirelora::games::rewards::AllowedScreenTime> GetAllowedScreenTime(Id studentId);
RequestFor<Text> PostGameProgress(Id studentId, const Text& gameId, int32_t coins, int64_t timeSpent, int32_t level);
}
namespace RewardSystem {
RequestFor<BackendResponse::Rewards> GetRewards(Id studentId);
}

namespace Login {
RequestFor<LoginInfo> UserLogin(const LoginParameters& parameters);
RequestFor<LoginInfo> UserLogin(const Text& studentCode);
}

namespace Student {
RequestFor<Profile> UpdateAvatar(const Text& profileId, const Text& avatar);
RequestFor<engine::TextMap<OpaqueJson>> GetNotifications(const Text& studentId);
}
namespace Student::Assets {
RequestFor<BackendResponse::StudentAssets> GetStudentAssets(Id studentId, const Text& contentId);
RequestFor<std::vector<BackendResponse::StudentAsset>> PostStudentAssets(Id studentId, const Text& contentId,
                                                                         const BackendResponse::StudentAssets& assets,
                                                                         const Text& assessmentId);
}
namespace Student::Template {
RequestFor<SignUploadResponse> PostSignUpload(const Text& fileName, Id studentId, Enumerations::AssetType type);
}
namespace UserDeviceInfo {
RequestFor<DeviceInfo> SendDeviceInfo(const DeviceInfo& device);
RequestFor<DeviceInfo> ReportDeviceInfo(const Text& userId, const DeviceInfo& device);
}

namespace Reports {
enum class EventType : int32_t { CONTENT_PLAYED = 1, CONTENT_COMPLETE, CONTENT_QUIT };
DESCRIBE_ENUM(EventType, CONTENT_PLAYED, CONTENT_COMPLETE, CONTENT_QUIT)

struct AnalyticEvent {
    Text _profileId;
    EventType _eventType{};
    std::optional<engine::TextMap<OpaqueJson>> _eventParameters;
    DESCRIBE_RECORD(AnalyticEvent, _profileId, _eventType, _eventParameters)
};
RequestFor<engine::TextMap<Text>> ReportEvent(const AnalyticEvent& event);
}

}
