#include "core/vocabulary/storage_addresses.h"
#include "core/extensions/strings.h"
#include "engine/storage/digests.h"
#include "engine/storage/files.h"
#include <optional>
#include <unordered_set>

std::string StorageAddresses::BucketUrl;
std::string StorageAddresses::BundlesUrl;
std::string StorageAddresses::FormerBucketUrl;
std::unordered_map<std::string, std::string> StorageAddresses::FileVersions;

std::string (*StorageAddresses::TransformUrlToActiveBucket)(std::string_view) = [](std::string_view url) {
    return std::string(url);
};

std::string StorageAddresses::OfFile(std::string_view name)
{
    const std::string file(Trimmed(name)); // names are typed by hand
    if (file.empty())
        return {};
    const auto version = FileVersions.find(file);
    return WithVersion(BucketUrl + file, version == FileVersions.end() ? "" : version->second);
}

static constexpr std::string_view BeforeVersion = "?v=";

std::string WithVersion(std::string address, std::string_view version)
{
    return version.empty() ? address : address.append(BeforeVersion).append(version);
}
static std::string_view WithoutVersion(std::string_view address)
{
    return address.substr(0, address.rfind(BeforeVersion));
}

std::string StorageAddresses::FileAt(std::string_view address)
{
    const std::string_view file = WithoutVersion(address);
    return std::string(file.starts_with(BucketUrl) ? file.substr(BucketUrl.size()) : file);
}

static std::string_view VersionIn(std::string_view address) { return address.substr(WithoutVersion(address).size()); }
static std::string VersionFile(const std::string& kept) { return kept + ".version" + std::string(KeptEnding); }

static std::optional<std::unordered_set<std::string>> answered; // set only by Begin()

bool FetchingAgain::IsDue(std::string_view address, const std::string& kept)
{
    if (answered)
        return !answered->contains(std::string(address));
    const std::string_view wanted = VersionIn(address);
    std::string present;
    return !wanted.empty() && !(Files::Read(VersionFile(kept), present) && present == wanted);
}

void FetchingAgain::NoteKept(std::string_view address, const std::string& kept)
{
    if (const std::string_view version = VersionIn(address); !version.empty())
        Files::Write(VersionFile(kept), version);
}

void FetchingAgain::Begin() { answered.emplace(); }
void FetchingAgain::NoteAnswer(std::string_view address)
{
    if (answered)
        answered->emplace(address);
}

std::string NoCrap(std::string_view address)
{
    return address.empty() ? std::string() : HexText(Sha256(WithoutVersion(address))) + std::string(KeptEnding);
}

std::string ToCloudFrontURL(std::string_view url)
{
    return Replaced(std::string(url), StorageAddresses::FormerBucketUrl, StorageAddresses::BucketUrl);
}
