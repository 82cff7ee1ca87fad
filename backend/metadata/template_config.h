#pragma once
#include "core/vocabulary/content_type.h"
#include "engine/storage/text_map.h"
#include <utility>

/// The data files with words, instructions, themes and the like. The inputs of templates are in other files.
enum class STANDALONE_METAFILES : int32_t {
    Audibles,
    PBAudibles,
    Instructions,
    AssessmentQuestion,
    Feedbacks,
    TemplatesThemes,
    ProductionToolsData
};
DESCRIBE_ENUM(STANDALONE_METAFILES, Audibles, PBAudibles, Instructions, AssessmentQuestion, Feedbacks, TemplatesThemes,
              ProductionToolsData)

/// The version of each file about content. To publish a changed file, raise its number.
struct TemplateConfig {
    engine::TextMap<int32_t> _standaloneJsonVersionMap;
    engine::TextMap<int32_t> _templatesJsonVersionMap;
    /// For each version of the app, the name of its folder below "templates/bundles/" in the school's storage. The keys
    /// are version codes, such as "454". The key "default" is for all other versions.
    engine::TextMap<std::string> _bundlesVersion;

    std::string GetBundlesVersion() const; // the folder for this version of the app
    /// Returns the names of the STANDALONE_METAFILES that have a higher version in `newer` than here. Leaves out files
    /// that are missing here or in `newer`.
    std::vector<std::string> GetUpgradeableStandaloneFiles(const TemplateConfig& newer) const;
    /// Does the same for the files with the inputs of templates.
    std::vector<std::string> GetUpgradeableContentTypes(const TemplateConfig& newer) const;
    void AddMissingFilesEntries(int32_t version);
    void SetVersion(std::string_view file, int32_t version); // does nothing if the file has no entry here
    void TakeVersion(std::string_view file, const TemplateConfig& from);

    DESCRIBE_RECORD(TemplateConfig, _standaloneJsonVersionMap, _templatesJsonVersionMap, _bundlesVersion)
};

/// The names of STANDALONE_METAFILES, such as "Audibles", in the order of that enum.
const std::vector<std::string>& StandaloneFileNames();
/// The names of the files with the inputs of templates. Each file is named after its content type, such as "DabIt".
const std::vector<std::string>& TemplateFileNames();
