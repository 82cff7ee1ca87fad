#include "tools/synchronising/template_sync.h"
#include "backend/metadata/metadata_files.h"
#include "backend/metadata/template_config.h"
#include "backend/requests/requests.h"
#include "backend/requests/response_cache.h"
#include "core/extensions/strings.h"
#include "engine/net/http.h"
#include "engine/scene/data.h"
#include "engine/storage/files.h"
#include "shell/boot/app_launcher.h"
#include "tools/editing/missing_files.h"
#include "tools/editing/questions.h"
#include "tools/service/custom_menu_items.h"
#include "tools/service/school_key.h"
#include "tools/service/tool_settings.h"
#include "tools/synchronising/sync_report.h"
#include <algorithm>
#include <filesystem>
#include <fmt/format.h>

using namespace MetadataFiles;

namespace CustomMenuItems {

// clang-format off
static constexpr std::string_view FileTable[] = {
    "Audibles", "Instructions", "Feedbacks", "AssessmentQuestion", "PBAudibles", "TemplatesThemes", "ProductionToolsData",
    "Assessment", "DabIt", "MCQ", "ShapeEndLetter", "LetterSelection", "Dash", "DashShortSound", "MemoryOpposite",
    "DropInBox", "ComposeWords", "CWG", "Sorting", "CWDRAG", "MatchingOptions", "Reading", "AnalyzeWords", "PBookWords",
    "AdjectiveDab", "Emphasis", "TaskheelTemplate", "ScanPhoto", "MasFem", "WritingSentence", "ListeningTemplate",
    "TracingTemplate", "WordsGames", "InteractiveVideoTemplate", "StaticTemplate", "PictureOrdering",
    "SpeakingTemplate", "InteractiveEbooks", "Interactive3DBooksOCRData", "StaticToolTemplate"};
// clang-format on

static void StartForGood(Routine routine) { AppLauncher::instance()->Start(std::move(routine)); }

std::string SeedPath(std::string_view name)
{
    const std::string file = std::string(name) + JSON_SUFFIX;
    const std::string path =
        SeedFolder.empty() ? AssetPath(std::string(PROJ_FOLDER_METADATA) + "/" + file) : Files::Join(SeedFolder, file);
    return std::filesystem::absolute(path).lexically_normal().string();
}

bool CanBePublished(std::string_view name) { return std::ranges::find(FileTable, name) != std::end(FileTable); }

FileNames GetLocalRemoteJSONsMapping()
{
    FileNames selection;
    for (const std::string_view name : FileTable)
        if (!_filters || std::ranges::find(*_filters, name) != _filters->end())
            selection.emplace_back(name);
    return selection;
}

// ---- a run ----

static FileNames uploaded;              // the files that this run has uploaded, such as "Dash.txt"
static std::vector<std::string> faults; // what is wrong in the published pages and books, one sentence for each fault

/// Adds to each record the versions of the pictures and voices that it names. Without them, children's apps, which keep
/// files, would go on using a file that has been replaced.
static Answer<std::string> WithFileVersions(std::string text, std::shared_ptr<StoredFiles> stored)
{
    TextMap<OpaqueJson> entries;
    std::vector<ToolsRecord> records;
    if (!FromJson(text, entries))
        co_return text;
    for (const auto& [id, entry] : entries)
        if (!FromJson(entry._text, records.emplace_back()) || !records.back())
            records.back() = ToolsBaseData(); // the whole file is refused later
    size_t at = 0, n = 0;
    const std::vector<CheckedFiles> found = co_await CheckFiles(records, Extent::Start, stored);
    faults.clear();
    for (const auto& [id, entry] : entries) {
        const auto& [recordsFaults, versions] = found[n++];
        std::ranges::copy(recordsFaults, std::back_inserter(faults));
        at = text.find(entry._text, at) + entry._text.size();
        if (!versions.IsEmpty())
            text.insert(text.rfind('}', at - 1), ", \"_fileVersions\": " + ToJson(versions, {._compact = true}));
    }
    co_return text;
}

/// Reports all faults in pages and books, and each icon on a page that should open an exercise but can't. Call this
/// after all files are copied, because the exercise may be in any of them.
static void ReportFaults()
{
    TextMap<ToolsRecord> records;
    if (FromJson(ReadCopy(ToolsData), records))
        for (const auto& [id, record] : records)
            std::ranges::copy(FindDeadIcons(record), std::back_inserter(faults));
    for (const std::string& fault : std::exchange(faults, {}))
        SyncReport::Add("[ERROR] " + fault);
}

void DownloadJsons() { StartForGood(DownloadJsonFiles()); }

Routine DownloadJsonFiles()
{
    SyncReport::Add("Downloading templates");
    uploaded.clear();
    const FileNames selection = GetLocalRemoteJSONsMapping();
    for (const std::string& name : selection)
        co_await DownloadJsonFile(ToolSettings::TemplatesAddress(name), name);
    Log("Downloading Finish");
    co_await UpdateTemplateConfigFile(selection);
    if (std::ranges::count(selection, ToolsData))
        ReportFaults();
}

Routine DownloadJsonFile(std::string address, std::string name)
{
    if (address.empty())
        co_return;
    const auto stored = std::make_shared<StoredFiles>();
    // Looking at all files takes a while, and a colleague may save meanwhile. So the text to publish is fetched
    // afterwards.
    if (name == ToolsData) {
        SyncReport::Add("Looking at the pictures and voices of all pages and books");
        co_await WithFileVersions((co_await Http::Fetch({._address = address}))._body, stored);
    }
    HttpAnswer answer = co_await Http::Fetch({._address = address});
    if (!answer.IsGood()) {
        Log("Error in downloading file::: {}", address);
        SyncReport::Add("downloaded " + answer._error);
        co_return;
    }
    SyncReport::Add(name + " is downloaded .............");
    if (name == ToolsData)
        answer._body = co_await WithFileVersions(std::move(answer._body), stored);
    co_await SaveJson(name, std::move(answer._body));
}

// ---- one file ----

/// Returns what is wrong with an entry of the file `name`. Returns an empty text if the app can read the entry.
static std::string FaultOf(const std::string& name, const std::string& id, const OpaqueJson& entry)
{
    if (entry._text.empty() || entry._text == "null")
        return "a record was expected";
    TextMap<OpaqueJson> alone;
    alone[id] = entry;
    std::string error;
    return HoldsItsRecords(name, ToJson(alone), &error) ? "" : error;
}

/// Reports each bad entry.
static bool IsValid(const std::string& name, const std::string& text)
{
    bool isValid = true;
    const auto refuse = [&](std::string_view id, std::string_view error) {
        Log("Exception occurred > file = {}, key = {}, error = {}", name, id, error);
        SyncReport::Add("File  " + name + " contains some invalid data");
        isValid = false;
    };
    TextMap<OpaqueJson> entries;
    if (!Trimmed(text).starts_with('{') || !FromJson(text, entries)) {
        refuse("", "an object was expected");
        return false;
    }
    for (const auto& [id, entry] : entries)
        if (const std::string fault = id == "$type" ? "" : FaultOf(name, id, entry); !fault.empty())
            refuse(id, fault);
    return isValid;
}

/// Whether the new text may replace the present file. If it lacks many of the present records, this asks first, because
/// children would lose them, too.
static Answer<bool> MayReplace(std::string name, std::string text)
{
    TextMap<OpaqueJson> present, coming;
    if (!FromJson(ReadCopy(name), present) || !FromJson(text, coming))
        co_return true; // a broken copy is nothing to compare with
    present.Remove("$type");
    const auto lost =
        size_t(std::ranges::count_if(present, [&coming](const auto& record) { return !coming.Has(record._key); }));
    const bool isEmpty = coming.Count() == size_t(coming.Has("$type"));
    if (isEmpty && lost > 0) {
        SyncReport::Add("[ERROR] " + name + " came without any record, and stays as it is");
        co_return false;
    }
    constexpr size_t OneIn = 10; // losing more needs a question
    if (lost * OneIn <= present.Count())
        co_return true;
    const std::string message =
        fmt::format("{}: {} of {} records are gone from the school. Take them from the children, too?", name, lost,
                    present.Count());
    const bool agrees = co_await Questions::Agreed({message, "Publish", "Keep them", "Records are gone"});
    if (!agrees)
        SyncReport::Add(name + " is not published");
    co_return agrees;
}

static bool HasWorkingCopy(std::string_view name)
{
    const bool has = Files::Exists(GetLocalPath(name));
    if (!has)
        SyncReport::Add("file does not exist at path " + Files::SystemPath(GetLocalPath(name)));
    return has;
}

static Routine Upload(std::string text, std::string uploadName)
{
    const HttpAnswer answer = co_await Http::Fetch({._address = ToolSettings::Address("template uploads"),
                                                    ._method = "POST",
                                                    ._headers = {{"deviceId", "123"},
                                                                 {"Authorization", ToolSettings::Secret("Uploads")},
                                                                 {"Transfer-Encoding", "chunked"}},
                                                    ._form = {{"file", std::move(text), uploadName}}});
    SchoolKey::NoteAnswer(answer._status);
    if (answer.IsGood()) {
        Log("Form upload complete! Response code = {}", answer._status);
        uploaded.push_back(uploadName);
    } else
        Log("Error {} for file {}", answer._error, uploadName);
    SyncReport::Add((answer.IsGood() ? "Upload complete for " : "Upload failed for ") + uploadName);
}

struct Copies {
    std::string _working, _published, _packed; // _packed comes with the next app
};

/// Checks the texts, saves them on this computer, and uploads `_published`. The upload doesn't read the saved file
/// again, because an author may change that file meanwhile.
static Routine SaveAndUpload(std::string name, Copies texts)
{
    if (!HasWorkingCopy(name) ||
        (CanBePublished(name) && (!IsValid(name, texts._working) || !co_await MayReplace(name, texts._working))))
        co_return;
    if (!Write(name, texts._working)) {
        SyncReport::Add("File  " + name + " could not be written");
        co_return;
    }
    co_await Upload(texts._published, name + ".txt");
    co_await Upload(texts._published, name + ".json");
    if (Files::Exists(SeedPath(name)))
        Files::Write(SeedPath(name), texts._packed);
}

Routine SaveJson(std::string name, std::string text) { return SaveAndUpload(std::move(name), {text, text, text}); }

Routine UploadFile(std::string path, std::string uploadName)
{
    if (std::string text; Files::Read(path, text))
        co_await Upload(std::move(text), uploadName);
    else
        SyncReport::Add("Upload failed for " + uploadName);
}

// ---- versions ----

static int32_t VersionOf(const TemplateConfig& config, std::string_view name)
{
    const int32_t* version = config._standaloneJsonVersionMap.Find(name);
    return version || (version = config._templatesJsonVersionMap.Find(name)) ? *version : 0;
}

static void ResetVersions(TemplateConfig& config)
{
    for (const auto* versions : {&config._standaloneJsonVersionMap, &config._templatesJsonVersionMap})
        for (const auto& file : *versions)
            config.SetVersion(file._key, 1);
}

/// If the packed list is broken, it begins anew with the lowest numbers, so that new apps fetch every file.
static TemplateConfig PackedVersions(const TemplateConfig& known)
{
    TemplateConfig packed;
    if (std::string text; Files::Read(SeedPath(FILE_CONFIG), text) && FromJson(text, packed))
        return packed;
    packed = known;
    ResetVersions(packed);
    return packed;
}

/// Raises the version number of each file that this run has uploaded. The other files keep their number, because a
/// child's app can't start if a file with a new number is missing.
static Routine RaiseVersions(FileNames selection)
{
    const std::string file = fmt::format("{}{}{}", REMOTE_FOLDER_PATH, FILE_CONFIG, JSON_SUFFIX);
    const HttpAnswer answer = co_await Http::Fetch({._address = ToolSettings::InBucket(file)});
    if (!HasWorkingCopy(FILE_CONFIG))
        co_return;
    TemplateConfig own, stored;
    if (!FromJson(ReadCopy(FILE_CONFIG), own))
        co_return SyncReport::Add(fmt::format("File  {} contains some invalid data", FILE_CONFIG));
    if (answer._status == 404) { // a new storage, without any file but those uploaded now
        stored = own;
        ResetVersions(stored);
    } else if (!answer.IsGood() || !FromJson(answer._body, stored) || stored.GetBundlesVersion().empty())
        co_return SyncReport::Add("[ERROR] the versions can't be fetched, so children get nothing new: try again");

    own.AddMissingFilesEntries(1);
    stored.AddMissingFilesEntries(1);
    TemplateConfig packed = PackedVersions(stored);
    for (const std::string& name : selection)
        if (std::ranges::count(uploaded, name + JSON_SUFFIX)) {
            // Other authors publish, too, so the number in the storage may be higher than the one on this computer.
            const int32_t raised = std::max(VersionOf(own, name), VersionOf(stored, name)) + 1;
            stored.SetVersion(name, raised);
            own.SetVersion(name, raised);
            // A new app believes that it has every version in the packed list. If the list had new numbers of files
            // that aren't packed, the app wouldn't fetch them.
            if (Files::Exists(SeedPath(name)))
                packed.SetVersion(name, raised);
        }
    co_await SaveAndUpload(FILE_CONFIG, {ToJson(own), ToJson(stored), ToJson(packed)});
    SyncReport::Add(std::ranges::count(uploaded, std::string(FILE_CONFIG) + JSON_SUFFIX)
                        ? "Config File Updated!"
                        : "[ERROR] " + SchoolKey::AdviceOr(
                                           "the versions can't be uploaded, so children get nothing new: try again"));
}

Routine UpdateTemplateConfigFile(FileNames selection)
{
    co_await RaiseVersions(std::move(selection));
    _downloadCompleteListener.Raise();
}

void ResetTemplatesConfig()
{
    TemplateConfig config;
    if (std::string text; !Files::Read(SeedPath(FILE_CONFIG), text) || !FromJson(text, config))
        return;
    ResetVersions(config);
    StartForGood(SaveJson(FILE_CONFIG, ToJson(config)));
    Log("Finish!");
}

// ---- the list of contents ----

static std::string OnPresentStorage(std::string text)
{
    return Replaced(std::move(text), ToolSettings::Address("old production storage"),
                    ToolSettings::Address("production storage"));
}

void UpdateContentMetaData()
{
    using Contents = std::vector<ContentMetadata>;
    const auto request = Requests::Content::GetContentMetadata();
    const auto save = [](const ResponseMessage<Contents>& answer) {
        if (answer.IsGood() && answer._entity && !answer._entity->empty())
            StartForGood(SaveJson(FILE_CONTENT_METADATA, OnPresentStorage(ToJson(*answer._entity))));
        else
            Log("Download failed for metadata = contentmetadata");
    };
    QirelPromiseResolver::Resolve(
        PromiseInput<Contents>{request, save, ResolutionMode::MemoryImmediate,
                               [](const ResponseMessage<Contents>& answer) { return answer.IsGood(); }});
}

}
