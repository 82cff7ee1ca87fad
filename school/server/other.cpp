#include "engine/storage/digests.h"
#include "school/server/school.h"

// Answers requests about the list of contents, the child's recordings and photos, the child's device, and the city that
// the child builds in the app.
namespace school {

static Reply Catalogue(School& school, const Call&)
{
    const std::vector<ContentMetadata> contents = school.Contents();
    return contents.empty() ? Reply{400, "The list of contents is missing", ""} : With(contents);
}

static Reply Avatars(School& school, const Call&)
{
    const std::string avatars = school.File("files/templates/JSONs/Avatar.txt");
    return {200, "", avatars.empty() ? "[]" : avatars};
}

// ---- recordings and photos ----

struct AssetReport {
    int64_t _studentId = 0;
    std::string _contentId;
    std::vector<BackendResponse::StudentAsset> _assets;
    std::string _assessmentId;
    DESCRIBE_RECORD(AssetReport, _studentId, _contentId, _assets, _assessmentId)
};

/// What was uploaded for the child, under the school's present address: the school may have moved since.
static Reply AssetsOf(School& school, const Call& call)
{
    const Kept kept = school.KeptOf(call.Id(0));
    const BackendResponse::StudentAssets* found = kept._assets.Find(call._blanks[1]);
    BackendResponse::StudentAssets assets = found ? *found : BackendResponse::StudentAssets();
    for (BackendResponse::StudentAsset& asset : assets._assets)
        if (const size_t at = asset._url.rfind("/uploads/"); at != asset._url.npos)
            asset._url = school._address + asset._url.substr(at + 1);
    return With(assets);
}

static Reply AssetPosted(School& school, const Call& call)
{
    const auto report = call.Body<AssetReport>();
    if (!report._studentId)
        return {222, "No such student", ""};
    Kept kept = school.KeptOf(report._studentId);
    auto& assets = kept._assets[report._contentId]._assets;
    assets.insert(assets.end(), report._assets.begin(), report._assets.end());
    school.Keep(report._studentId, kept);
    return With(report._assets);
}

struct UploadWish {
    std::string _name;
    int64_t _studentId = 0;
    std::string _type;
    DESCRIBE_RECORD(UploadWish, _name, _studentId, _type)
};

/// Returns a signed address, to which anyone who has it can upload one file. Nobody can guess the file's name.
static Reply SignedUpload(School& school, const Call& call)
{
    const auto wish = call.Body<UploadWish>();
    school.CheckAccess(wish._studentId);
    const size_t dot = wish._name.rfind('.');
    std::string name = MakeUuid();
    if (dot != wish._name.npos)
        for (char c : wish._name.substr(dot))
            if (c == '.' || isalnum(uint8_t(c)))
                name += c;
    const std::string address = school._address + "uploads/" + name;
    return With(SignUploadResponse{200, address + "?signature=" + school.SignatureOfUpload(name), address, ""});
}

// ---- devices, the city ----

static Reply Device(School& school, const Call& call)
{
    if (const int64_t student = call.Body<Note>()._studentId) {
        Kept kept = school.KeptOf(student);
        kept._device._text = call._body;
        school.Keep(student, kept);
    }
    return {200, "", call._body};
}

static Reply City(School& school, const Call& call)
{
    const Kept kept = school.KeptOf(call.Id(0));
    return {200, "", kept._city._text};
}

struct CityReport {
    int64_t _studentId = 0;
    OpaqueJson _cbState;
    DESCRIBE_RECORD(CityReport, _studentId, _cbState)
};

static Reply CityPosted(School& school, const Call& call)
{
    const auto report = call.Body<CityReport>();
    Kept kept = school.KeptOf(report._studentId);
    kept._city = report._cbState;
    school.Keep(report._studentId, kept);
    return With(std::string("Saved"));
}

static Reply Nothing(School&, const Call&) { return {200, "", "{}"}; }

static Reply NoNotifications(School& school, const Call& call)
{
    Account account;
    if (!school.FindProfile(call._blanks[0], account)) // this also refuses other families' accounts
        return {222, "No such profile", ""};
    return Nothing(school, call);
}

static Reply EmptyList(School&, const Call&) { return {200, "", "[]"}; }

static constexpr Route routes[] = {
    {"GET", "contentmetadata", &Catalogue},
    {"GET", "avatar", &Avatars},
    {"GET", "student/{}/content/{}/assets", &AssetsOf},
    {"POST", "student/asset", &AssetPosted},
    {"POST", "student-file-upload-signed-url", &SignedUpload},
    {"POST", "user-device", &Device},
    {"POST", "analytics", &Nothing},
    {"GET", "student/{}/notifications", &NoNotifications},
    {"GET", "cb-items", &EmptyList},
    {"POST", "student/buy-cbitem", &Nothing},
    {"GET", "student/{}/cbmap", &City},
    {"POST", "student/cbmap", &CityPosted},
};

Routes OtherRoutes() { return {routes, std::size(routes)}; }

}
