#include "tools/editing/missing_files.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/draw/pictures/picture_files.h"
#include "engine/net/http.h"
#include "engine/scene/workers/on_worker.h"
#include "engine/sound/clip_source.h"
#include "engine/storage/digests.h"
#include "shell/boot/app_launcher.h"
#include "shell/popups/qirel_utility.h"
#include "templates/reading_books/embedded/interactive_video_container.h"
#include "templates/reading_books/story_book/ib_editor_utils.h"
#include <cctype>
#include <fmt/ranges.h>
#include <memory>
#include <set>

using Names = FileFindings::Names;

// ---- one file ----

enum class FileSort : bool { Picture, Voice };

/// As children's tablets do, which read fewer kinds of files than this computer.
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

/// Below the bucket.
static std::string FileOf(const std::string& address)
{
    const size_t from = address.starts_with(StorageAddresses::BucketUrl) ? StorageAddresses::BucketUrl.size() : 0;
    return address.substr(from, address.rfind("?v=") - from);
}

/// As its author has typed it.
static std::string NameOf(const std::string& address)
{
    const std::string file = FileOf(address);
    for (const std::string_view folder : {"ImagesLibrary/", "WORDS-MP3/"})
        if (const size_t at = file.find(folder); at != file.npos)
            return file.substr(at + folder.size());
    return file;
}

static bool IsMissing(const HttpAnswer& answer)
{
    return answer._status == 404 || answer._status == 403; // storages that list nothing answer 403
}

/// A storage tells in its own words which file it gives. If it doesn't answer now, that may be another one.
static std::string VersionOf(const HttpAnswer& answer)
{
    if (IsMissing(answer))
        return {};
    if (answer._status / 100 != 2)
        return std::to_string(std::time(nullptr));
    const std::string_view tag = answer.Header("ETag"), words = tag.empty() ? answer.Header("Last-Modified") : tag;
    return words.empty() ? "" : HexText(Sha256(words)).substr(0, 12);
}

static Routine Check(std::string address, FileSort sort, Extent extent, std::shared_ptr<FileFindings> findings)
{
    HttpRequest request{._address = address, ._mostBytes = MostBytes::OfPicture};
    if (extent == Extent::Start) {
        request._headers = {{"Range", "bytes=0-99"}};
        request._longestSilence = 10; // publishing waits for it
    }
    const HttpAnswer answer = co_await Http::Fetch(std::move(request));
    const std::string name = NameOf(address), version = VersionOf(answer);
    if (!version.empty())
        findings->_versions[FileOf(address)] = version;
    if (IsMissing(answer))
        findings->_missing.insert(name);
    if (answer._outcome == HttpOutcome::NoNetwork || answer._status / 100 != 2)
        co_return;
    const bool isGood =
        BeginsWell(answer._body, sort) && (extent == Extent::Start || co_await IsWhole(answer._body, sort));
    if (!isGood)
        (sort == FileSort::Voice ? findings->_voices : findings->_pictures).insert(name);
}

static std::vector<std::string> Sentences(const FileFindings& findings)
{
    std::vector<std::string> sentences;
    const auto add = [&sentences](const Names& names, std::string_view before, std::string_view after) {
        if (!names.empty())
            sentences.push_back(fmt::format("{} {}{}", before, fmt::join(names, ", "), after));
    };
    add(findings._missing, "the school has no file", ". Is it spelt right?");
    add(findings._pictures, "children's tablets can't show",
        ": broken, or no PNG or JPEG, whatever the name says. Open it in a drawing program, and save it as PNG.");
    add(findings._voices, "children's tablets can't play",
        ": broken, or no MP3, whatever the name says. Open it in a sound program, and export it as MP3.");
    return sentences;
}

static Routine TellIfUnusable(std::string address, FileSort sort)
{
    const auto findings = std::make_shared<FileFindings>();
    co_await Check(address, sort, Extent::Whole, findings);
    for (std::string sentence : Sentences(*findings)) {
        sentence[0] = char(std::toupper(sentence[0]));
        QirelUtility::ShowOneButtonPopup(sentence, "Ok", nullptr, "Missing", true, true);
    }
}

void TellIfNoPicture(const std::string& address)
{
    if (!address.empty())
        AppLauncher::instance()->Start(TellIfUnusable(address, FileSort::Picture));
}

void TellIfNoVoice(const std::string& address)
{
    if (!address.empty())
        AppLauncher::instance()->Start(TellIfUnusable(address, FileSort::Voice));
}

// ---- a whole record ----

struct Named {
    Names _pictures, _voices, _contents; // addresses; ids that icons open
};

static Named NamedBy(const ToolsRecord& record)
{
    Named named;
    if (const auto* page = record.As<StaticPageData>())
        for (const StaticPageData::Element& element : page->pageElements) {
            if (!element)
                continue;
            named._pictures.insert(element->AssociatedImageUrl());
            named._voices.insert(element->AssociatedAudioUrl());
            if (const auto* icon = element.As<PopupElementData>())
                named._contents.insert(icon->contentId);
        }
    if (const auto* book = record.As<InteractiveEbooksEditorData>())
        for (const IEbookPaper& page : book->_ebookPages) {
            named._pictures.insert(IBEditorUtils::GetImageUrl(page._image));
            for (const IEbookLineData& line : page._lineData)
                named._voices.insert(IBEditorUtils::GetAudioUrl(line._audioFile));
            if (page._contentDetails._position > 0)
                named._contents.insert(page._contentDetails._contentID);
        }
    for (Names* names : {&named._pictures, &named._voices, &named._contents})
        names->erase("");
    return named;
}

/// Some at once.
static Routine LookAt(Named named, Extent extent, std::shared_ptr<FileFindings> findings)
{
    constexpr size_t AtOnce = 16;
    std::vector<Ref<Job>> jobs;
    const auto areFewerThan = [&jobs](size_t most) {
        std::erase_if(jobs, [](const Ref<Job>& job) { return !job; });
        return jobs.size() < most;
    };
    for (const auto& [names, sort] :
         {std::pair{&named._pictures, FileSort::Picture}, {&named._voices, FileSort::Voice}})
        for (const std::string& address : *names) {
            if (!findings->_askedFor.insert(address).second)
                continue;
            co_await Until([&] { return areFewerThan(AtOnce); });
            jobs.push_back(AppLauncher::instance()->Start(Check(address, sort, extent, findings)));
        }
    co_await Until([&] { return areFewerThan(1); });
}

static FoundFiles Among(const FileFindings& all, const ToolsRecord& record)
{
    Named named = NamedBy(record);
    named._pictures.merge(named._voices);
    FoundFiles found;
    FileFindings own;
    for (const std::string& address : named._pictures) {
        const std::string name = NameOf(address), file = FileOf(address);
        for (const auto part : {&FileFindings::_missing, &FileFindings::_pictures, &FileFindings::_voices})
            if ((all.*part).contains(name))
                (own.*part).insert(name);
        if (const std::string* version = all._versions.Find(file))
            found._versions[file] = *version;
    }
    for (const std::string& sentence : Sentences(own))
        found._faults.push_back(record->id + ": " + sentence);
    return found;
}

Answer<std::vector<FoundFiles>> FindFiles(std::vector<ToolsRecord> records, Extent extent,
                                          std::shared_ptr<FileFindings> findings)
{
    Named all;
    for (const ToolsRecord& record : records) {
        Named named = NamedBy(record);
        all._pictures.merge(named._pictures);
        all._voices.merge(named._voices);
    }
    co_await LookAt(std::move(all), extent, findings);
    std::vector<FoundFiles> found;
    for (const ToolsRecord& record : records)
        found.push_back(Among(*findings, record));
    co_return found;
}

std::vector<std::string> FindDeadIcons(const ToolsRecord& record)
{
    std::vector<std::string> dead;
    for (const std::string& id : NamedBy(record)._contents)
        if (!InteractiveVideoContainer::CanOpen(id))
            dead.push_back(fmt::format("An icon of {} opens nothing: {} is no activity.", record->id, id));
    return dead;
}
