#include "backend/metadata/metadata_files.h"
#include "backend/metadata/template_config.h"
#include "backend/metadata/tools_data.h"
#include "backend/services/template_types.h"
#include "core/extensions/file_io.h"
#include "core/extensions/strings.h"
#include "core/vocabulary/spoken_texts.h"
#include "core/vocabulary/storage_addresses.h"
#include "core/vocabulary/template_input.h"
#include "core/vocabulary/theme_data.h"
#include "engine/storage/files.h"
#include <memory>

using namespace MetadataFiles;

std::string MetadataFiles::GetLocalPath(std::string_view name)
{
    return std::string(LOCAL_JSON_FOLDER) + "/" + std::string(name) + JSON_SUFFIX;
}

bool MetadataFiles::Write(std::string_view name, std::string_view text)
{
    return Files::Write(GetLocalPath(name), text);
}

// ---- what comes with the app ----

static std::string CopyPacked(std::string_view name)
{
    const auto packed = FileIO::ReadTextFromResources(std::string(PROJ_FOLDER_METADATA) + "/" + std::string(name));
    if (!packed)
        return {};
    // The packed file has a placeholder, as nobody knew yet which school's storage the app would use.
    std::string text = Replaced(*packed, "{bucket}", StorageAddresses::BucketUrl);
    Write(name, text);
    return text;
}

void MetadataFiles::CopyMissing()
{
    std::vector<std::string> names{FILE_CONTENT_METADATA, FILE_CONFIG, FILE_AVATAR, FILE_PINS};
    names.insert(names.end(), StandaloneFileNames().begin(), StandaloneFileNames().end());
    names.insert(names.end(), TemplateFileNames().begin(), TemplateFileNames().end());
    for (const std::string& name : names)
        if (!Files::Exists(GetLocalPath(name)))
            CopyPacked(name);
}

// ---- checking the files ----

template <class T>
static bool Holds(std::string_view text, std::string* error)
{
    T records;
    return FromJson(text, records, error);
}

struct FileKind {
    std::string_view _name;
    bool (*_holds)(std::string_view text, std::string* error);
};

static constexpr FileKind Kinds[] = {
    {"Audibles", &Holds<TextMap<AudibleTextInfo>>},         {"PBAudibles", &Holds<TextMap<AudibleTextInfo>>},
    {"Instructions", &Holds<TextMap<ActivityInstruction>>}, {"AssessmentQuestion", &Holds<TextMap<AssessmentQuestion>>},
    {"Feedbacks", &Holds<TextMap<ActivityFeedback>>},       {"TemplatesThemes", &Holds<TextMap<ThemeData>>},
    {"ProductionToolsData", &Holds<TextMap<ToolsRecord>>},
};

bool MetadataFiles::HoldsItsRecords(std::string_view name, std::string_view text, std::string* error)
{
    for (const FileKind& kind : Kinds)
        if (kind._name == name)
            return kind._holds(text, error);
    if (const auto make = TemplateInputs::MakerOf(TypeOfInputs(name)))
        return std::unique_ptr<TemplateInputs>(make())->Read(text, error);
    // This program doesn't contain the template, so only the members that all inputs have can be checked.
    return Holds<TextMap<BaseTemplate>>(text, error);
}

bool MetadataFiles::IsValid(std::string_view name, std::string_view text)
{
    std::string error;
    if (HoldsItsRecords(name, text, &error))
        return true;
    LogError("{} is broken: {}", name, error);
    return false;
}

bool MetadataFiles::IsWhole(std::string_view text) { return Holds<TextMap<TextMap<OpaqueJson>>>(text, nullptr); }

// ---- reading ----

std::string MetadataFiles::ReadCopy(std::string_view name)
{
    std::string text;
    return Files::Read(GetLocalPath(name), text) ? text : "";
}

std::string MetadataFiles::Restore(std::string_view name)
{
    std::string text = CopyPacked(name);
    if (name == FILE_CONFIG)
        return text;
    // The packed file may be old. Version 0 makes the next start of the app fetch the school's file.
    auto config = Read<TemplateConfig>(FILE_CONFIG);
    config.SetVersion(name, 0);
    Write(FILE_CONFIG, ToJson(config));
    return text;
}
