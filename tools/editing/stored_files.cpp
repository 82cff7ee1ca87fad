#include "tools/editing/stored_files.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/draw/pictures/picture_files.h"
#include "engine/net/http.h"
#include "engine/scene/workers/on_worker.h"
#include "engine/sound/clip_source.h"
#include "engine/storage/digests.h"
#include "shell/boot/app_launcher.h"

/// True if the file is of a kind that children's tablets can read. This computer reads more kinds.
static bool BeginsWell(const std::string& file, FileSort sort)
{
    return sort == FileSort::Voice ? PlaysEverywhere(file)
                                   : file.starts_with("\x89PNG") || file.starts_with("\xFF\xD8");
}

static Answer<bool> IsWhole(std::string file, FileSort sort)
{
    co_return co_await OnWorker<bool>([file, sort] {
        PixelBox picture;
        return sort == FileSort::Voice ? !Clip::FromMemory(file).IsBroken() : ReadPicture(file, picture);
    });
}

static bool IsMissing(const HttpAnswer& answer)
{
    return answer._status == 404 || answer._status == 403; // some storages answer 403 if there is no such file
}

/// Returns a text that identifies the file's present version. The text is empty if the file is missing or the version
/// is unknown. If the request failed, the file may have changed: the text is then a new one, made from the time.
static std::string VersionOf(const HttpAnswer& answer)
{
    if (IsMissing(answer))
        return {};
    if (answer._status / 100 != 2)
        return std::to_string(std::time(nullptr));
    const std::string_view tag = answer.Header("ETag"), words = tag.empty() ? answer.Header("Last-Modified") : tag;
    return words.empty() ? "" : HexText(Sha256(words)).substr(0, 12);
}

static Routine Check(std::string name, Extent extent, std::shared_ptr<StoredFiles> found)
{
    HttpRequest request{._address = StorageAddresses::OfFile(name), ._mostBytes = MostBytes::OfPicture};
    if (extent == Extent::Start) {
        request._headers = {{"Range", "bytes=0-99"}};
        request._longestSilence = 10; // seconds; publishing waits for the answer
    }
    const HttpAnswer answer = co_await Http::Fetch(std::move(request));
    StoredFile file{found->at(name)._sort, IsMissing(answer), false, VersionOf(answer),
                    answer.Header("Replaces") == "library"};
    if (answer._outcome != HttpOutcome::NoNetwork && answer._status / 100 == 2)
        file._isUnreadable = !BeginsWell(answer._body, file._sort) ||
                             (extent == Extent::Whole && !co_await IsWhole(answer._body, file._sort));
    (*found)[name] = file;
}

Routine FindStored(StoredFiles wanted, Extent extent, std::shared_ptr<StoredFiles> found)
{
    constexpr size_t AtOnce = 16;
    std::vector<Ref<Job>> jobs;
    const auto areFewerThan = [&jobs](size_t most) {
        std::erase_if(jobs, [](const Ref<Job>& job) { return !job; });
        return jobs.size() < most;
    };
    for (const auto& [name, file] : wanted) {
        if (!found->insert({name, file}).second)
            continue;
        co_await Until([&] { return areFewerThan(AtOnce); });
        jobs.push_back(AppLauncher::instance()->Start(Check(name, extent, found)));
    }
    co_await Until([&] { return areFewerThan(1); });
}
