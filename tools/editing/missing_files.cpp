#include "tools/editing/missing_files.h"
#include "core/vocabulary/storage_addresses.h"
#include "shell/boot/app_launcher.h"
#include "shell/popups/qirel_utility.h"
#include "templates/reading_books/embedded/interactive_video_container.h"
#include "tools/editing/named_files.h"
#include <cctype>
#include <fmt/ranges.h>

/// The file's name as its author has typed it.
static std::string NameOf(const std::string& file)
{
    for (const std::string_view folder : {"ImagesLibrary/", "WORDS-MP3/"})
        if (const size_t at = file.find(folder); at != file.npos)
            return file.substr(at + folder.size());
    return file;
}

static std::vector<std::string> Sentences(const StoredFiles& files)
{
    std::set<std::string> missing, pictures, voices;
    for (const auto& [name, file] : files) {
        if (file._isMissing)
            missing.insert(NameOf(name));
        if (file._isUnreadable)
            (file._sort == FileSort::Voice ? voices : pictures).insert(NameOf(name));
    }
    std::vector<std::string> sentences;
    const auto add = [&sentences](const auto& names, std::string_view before, std::string_view after) {
        if (!names.empty())
            sentences.push_back(fmt::format("{} {}{}", before, fmt::join(names, ", "), after));
    };
    add(missing, "the school has no file", ". Is it spelt right?");
    add(pictures, "children's tablets can't show",
        ": broken, or no PNG or JPEG, whatever the name says. Open it in a drawing program, and save it as PNG.");
    add(voices, "children's tablets can't play",
        ": broken, or no MP3, whatever the name says. Open it in a sound program, and export it as MP3.");
    return sentences;
}

std::vector<std::string> FindReplacing(const StoredFiles& files, std::set<std::string>& told)
{
    std::vector<std::string> sentences;
    for (const auto& [name, file] : files)
        if (const size_t count = file._isInPlaceOfLibrarys && told.insert(name).second ? ExercisesWith(name) : 0)
            sentences.push_back(fmt::format("{}: the library has one of that name, too. Yours takes its place in {} "
                                            "exercise{}. With another name it wouldn't.",
                                            NameOf(name), count, count == 1 ? "" : "s"));
    return sentences;
}

// ---- one file ----

static Routine TellIfUnusable(std::string address, FileSort sort)
{
    static std::set<std::string> told;
    const auto stored = std::make_shared<StoredFiles>();
    co_await FindStored({{StorageAddresses::FileAt(address), {sort}}}, Extent::Whole, stored);
    for (std::string sentence : Sentences(*stored)) {
        sentence[0] = char(std::toupper(sentence[0]));
        QirelUtility::ShowOneButtonPopup(sentence, "Ok", nullptr, "Missing", true, true);
    }
    for (const std::string& sentence : FindReplacing(*stored, told))
        QirelUtility::ShowOneButtonPopup(sentence, "Ok", nullptr, "Same name", true, true);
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

// ---- whole records ----

static StoredFiles WantedBy(const ToolsRecord& record)
{
    const NamedFiles named(record);
    StoredFiles wanted;
    for (const std::string& name : named._pictures)
        wanted[name] = {FileSort::Picture};
    for (const std::string& name : named._voices)
        wanted[name] = {FileSort::Voice};
    return wanted;
}

static CheckedFiles Among(const StoredFiles& all, const ToolsRecord& record)
{
    CheckedFiles found;
    StoredFiles own = WantedBy(record);
    for (auto& [name, file] : own) {
        file = all.at(name);
        if (!file._version.empty())
            found._versions[name] = file._version;
    }
    for (const std::string& sentence : Sentences(own))
        found._faults.push_back(record->id + ": " + sentence);
    return found;
}

Answer<std::vector<CheckedFiles>> CheckFiles(std::vector<ToolsRecord> records, Extent extent,
                                             std::shared_ptr<StoredFiles> stored)
{
    StoredFiles wanted;
    for (const ToolsRecord& record : records)
        wanted.merge(WantedBy(record));
    co_await FindStored(std::move(wanted), extent, stored);
    std::vector<CheckedFiles> found;
    for (const ToolsRecord& record : records)
        found.push_back(Among(*stored, record));
    co_return found;
}

std::vector<std::string> FindDeadIcons(const ToolsRecord& record)
{
    std::vector<std::string> dead;
    for (const std::string& id : NamedFiles(record)._contents)
        if (!InteractiveVideoContainer::CanOpen(id))
            dead.push_back(fmt::format("An icon of {} opens nothing: {} is no activity.", record->id, id));
    return dead;
}
