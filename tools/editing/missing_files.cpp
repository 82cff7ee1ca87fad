#include "tools/editing/missing_files.h"
#include "engine/draw/pictures/picture_files.h"
#include "engine/net/address.h"
#include "engine/net/http.h"
#include "engine/scene/workers/on_worker.h"
#include "engine/sound/clip_source.h"
#include "shell/boot/app_launcher.h"
#include "shell/popups/qirel_utility.h"
#include "templates/reading_books/embedded/interactive_video_container.h"
#include "templates/reading_books/story_book/ib_editor_utils.h"
#include <cctype>
#include <fmt/ranges.h>
#include <memory>
#include <set>

using Names = std::set<std::string>;

// ---- one file ----

enum class FileSort : bool { Picture, Voice };

/// The names of files that children do without.
struct Faults {
    Names _missing, _pictures, _voices;
};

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

/// As its author has typed it.
static std::string NameOf(const std::string& address)
{
    for (const std::string_view folder : {"/ImagesLibrary/", "/WORDS-MP3/"})
        if (const size_t at = address.find(folder); at != address.npos)
            return address.substr(at + folder.size());
    return address;
}

static Routine Check(std::string address, FileSort sort, Extent extent, std::shared_ptr<Faults> faults)
{
    HttpRequest request{._address =
                            sort == FileSort::Voice ? Unescaped(address) : address, // as it is fetched for a child
                        ._mostBytes = MostBytes::OfPicture};
    if (extent == Extent::Start)
        request._headers = {{"Range", "bytes=0-99"}};
    const HttpAnswer answer = co_await Http::Fetch(std::move(request));
    const std::string name = NameOf(address);
    if (answer._status == 404 || answer._status == 403) // storages that list nothing answer 403
        faults->_missing.insert(name);
    if (answer._outcome == HttpOutcome::NoNetwork || answer._status / 100 != 2)
        co_return;
    const bool isGood =
        BeginsWell(answer._body, sort) && (extent == Extent::Start || co_await IsWhole(answer._body, sort));
    if (!isGood)
        (sort == FileSort::Voice ? faults->_voices : faults->_pictures).insert(name);
}

static std::vector<std::string> Sentences(const Faults& faults)
{
    std::vector<std::string> sentences;
    const auto add = [&sentences](const Names& names, std::string_view before, std::string_view after) {
        if (!names.empty())
            sentences.push_back(fmt::format("{} {}{}", before, fmt::join(names, ", "), after));
    };
    add(faults._missing, "the school has no file", ". Is it spelt right?");
    add(faults._pictures, "children's tablets can't show",
        ": broken, or no PNG or JPEG, whatever the name says. Open it in a drawing program, and save it as PNG.");
    add(faults._voices, "children's tablets can't play",
        ": broken, or no MP3, whatever the name says. Open it in a sound program, and export it as MP3.");
    return sentences;
}

static Routine TellIfUnusable(std::string address, FileSort sort)
{
    const auto faults = std::make_shared<Faults>();
    co_await Check(address, sort, Extent::Whole, faults);
    for (std::string sentence : Sentences(*faults)) {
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
static Answer<Faults> FaultsAmong(Named named, Extent extent)
{
    constexpr size_t AtOnce = 8;
    const auto faults = std::make_shared<Faults>();
    std::vector<Ref<Job>> jobs;
    const auto areFewerThan = [&jobs](size_t most) {
        std::erase_if(jobs, [](const Ref<Job>& job) { return !job; });
        return jobs.size() < most;
    };
    for (const auto& [names, sort] :
         {std::pair{&named._pictures, FileSort::Picture}, {&named._voices, FileSort::Voice}})
        for (const std::string& address : *names) {
            co_await Until([&] { return areFewerThan(AtOnce); });
            jobs.push_back(AppLauncher::instance()->Start(Check(address, sort, extent, faults)));
        }
    co_await Until([&] { return areFewerThan(1); });
    co_return *faults;
}

Answer<std::vector<std::string>> FindMissing(ToolsRecord record, Extent extent)
{
    const Named named = NamedBy(record);
    std::vector<std::string> missing = Sentences(co_await FaultsAmong(named, extent));
    for (std::string& sentence : missing)
        sentence = record->id + ": " + sentence;
    for (const std::string& id : named._contents)
        if (!InteractiveVideoContainer::CanOpen(id))
            missing.push_back(fmt::format("An icon of {} opens nothing: {} is no activity.", record->id, id));
    co_return missing;
}
