#include "backend/requests/build.h"
#include "backend/requests/requests.h"

// Requests about signing in, the child itself, its stars, games, recordings and photos.

namespace {

struct StudentCode {
    std::string _uuidCode;
    DESCRIBE_RECORD(StudentCode, _uuidCode)
};
struct Avatar {
    std::string _avatar;
    DESCRIBE_RECORD(Avatar, _avatar)
};
struct GameReport {
    int32_t _coinsCollected = 0;
    int64_t _timeSpent = 0;
    int32_t _currentLevel = 0;
    DESCRIBE_RECORD(GameReport, _coinsCollected, _timeSpent, _currentLevel)
};
struct NewAssets {
    int64_t _studentId = 0;
    std::string _contentId;
    std::vector<BackendResponse::StudentAsset> _assets;
    DESCRIBE_RECORD(NewAssets, _studentId, _contentId, _assets)
};
struct NewAssessmentAssets : NewAssets {
    std::string _assessmentId;
    DESCRIBE_RECORD(NewAssessmentAssets, _assessmentId)
};
struct UploadWish {
    std::string _name;
    int64_t _studentId = 0;
    ByName<Enumerations::AssetType> _type;
    DESCRIBE_RECORD(UploadWish, _name, _studentId, _type)
};
struct NewCityItem {
    int64_t _studentId = 0;
    int64_t _itemId = 0;
    std::string _itemUid;
    DESCRIBE_RECORD(NewCityItem, _studentId, _itemId, _itemUid)
};
struct CityMap {
    int64_t _studentId = 0;
    OpaqueJson _cbState;
    DESCRIBE_RECORD(CityMap, _studentId, _cbState)
};

}

RequestFor<BackendResponse::QireloraAdWhiteList> Request::General::GetQireloraAdWhiteListedSchools(int64_t studentId)
{
    return Get("student/qirel-academy/" + Part(studentId));
}

namespace Requests {

RequestFor<LoginInfo> Login::UserLogin(const LoginParameters& parameters) { return Post("student-login", parameters); }

RequestFor<LoginInfo> Login::UserLogin(const Text& studentCode)
{
    return Post("student-login-uuid", StudentCode{studentCode});
}

RequestFor<Profile> Student::UpdateAvatar(const Text& profileId, const Text& avatar)
{
    return Put("profile/" + Part(profileId) + "/update", Avatar{avatar});
}

RequestFor<engine::TextMap<OpaqueJson>> Student::GetNotifications(const Text& studentId)
{
    return Get("student/" + Part(studentId) + "/notifications");
}

RequestFor<DeviceInfo> UserDeviceInfo::SendDeviceInfo(const DeviceInfo& device) { return Post("user-device", device); }

RequestFor<DeviceInfo> UserDeviceInfo::ReportDeviceInfo(const Text& userId, const DeviceInfo& device)
{
    return RequestBuilder(RequestType::POST, "user-device")
        .AddRequestParameter("userId", userId)
        .AddBody(ToJson(device, {._leaveOutEmpty = true}))
        .Build();
}

RequestFor<engine::TextMap<Text>> Reports::ReportEvent(const AnalyticEvent& event)
{
    return RequestBuilder(RequestType::POST, "analytics").AddBody(ToJson(event, {._leaveOutEmpty = true})).Build();
}

RequestFor<std::vector<ContentMetadata>> Content::GetContentMetadataByProfileId(const Text& profileId, int32_t size)
{
    return RequestBuilder(RequestType::GET, "contentmetadata/")
        .AddRequestParameter("profileId", profileId)
        .AddRequestParameter("size", std::to_string(size))
        .Build();
}

RequestFor<std::vector<ContentMetadata>> Content::GetContentMetadata() { return Get("contentmetadata"); }

RequestFor<std::vector<Text>> Content::GetAvatars() { return Get("avatar"); }

// ---- stars and games ----

RequestFor<BackendResponse::Rewards> RewardSystem::GetRewards(Id studentId)
{
    return Get("student/" + Part(studentId) + "/rewards");
}

namespace Gaming::Rewards {

using namespace qirelora::games::rewards;

RequestFor<AllGames> GetAllGames(Id studentId) { return GetLasting("play/" + Part(studentId) + "/all-games"); }

RequestFor<StarScores> FetchMineAndTopStars(Id studentId)
{
    return GetLasting("leaderboard/" + Part(studentId) + "/stars");
}

static std::string ScreenTimePath(Id studentId) { return "play/" + Part(studentId) + "/screen-time"; }

RequestFor<AllowedScreenTime> GetAllowedScreenTime(Id studentId) { return Get(ScreenTimePath(studentId)); }

RequestFor<Text> PostGameProgress(Id studentId, const Text& gameId, int32_t coins, int64_t timeSpent, int32_t level)
{
    const std::string path = "play/" + Part(studentId) + "/" + Part(gameId) + "/game-progress";
    RequestMessage report = Report(Put(path, GameReport{coins, timeSpent, level}));
    if (timeSpent > 0) {
        report._bodyWithoutTime = ToJson(GameReport{coins, 0, level});
        report._timePath = ScreenTimePath(studentId);
    }
    return report;
}

}

// ---- recordings and photos ----

RequestFor<BackendResponse::StudentAssets> Student::Assets::GetStudentAssets(Id studentId, const Text& contentId)
{
    return Get("student/" + Part(studentId) + "/content/" + Part(contentId) + "/assets");
}

RequestFor<std::vector<BackendResponse::StudentAsset>>
Student::Assets::PostStudentAssets(Id studentId, const Text& contentId, const BackendResponse::StudentAssets& assets,
                                   const Text& assessmentId)
{
    const NewAssets report{studentId, contentId, assets._assets};
    if (assessmentId.empty())
        return Post("student/asset", report);
    return Post("student/asset", NewAssessmentAssets{report, assessmentId});
}

RequestFor<SignUploadResponse> Student::Template::PostSignUpload(const Text& fileName, Id studentId,
                                                                 Enumerations::AssetType type)
{
    return RequestBuilder(RequestType::POST, "student-file-upload-signed-url")
        .AddHeader(RequestMessage::KEY_HEADER_CONTENT_TYPE, RequestMessage::KEY_HEADER_CONTENT_JSON)
        .AddBody(ToJson(UploadWish{fileName, studentId, type}))
        .Build();
}

// ---- the city ----

RequestFor<OpaqueJson> CityBuilder::GetCityItems() { return Get("cb-items"); }

RequestFor<OpaqueJson> CityBuilder::BuyCityItem(Id studentId, Id itemId, const Text& itemUid)
{
    return Post("student/buy-cbitem", NewCityItem{studentId, itemId, itemUid});
}

RequestFor<OpaqueJson> CityBuilder::GetCityBuilderMap(Id studentId)
{
    return Get("student/" + Part(studentId) + "/cbmap");
}

RequestFor<OpaqueJson> CityBuilder::PostCityBuilderMap(Id studentId, const OpaqueJson& state)
{
    return Post("student/cbmap", CityMap{studentId, state});
}

}
