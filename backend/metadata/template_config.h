#pragma once
#include "core/vocabulary/content_type.h"
#include "engine/storage/text_map.h"
#include <utility>

/// The files about content that don't belong to a template.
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
    engine::TextMap<std::string> _bundlesVersion; // folders of the templates' bundles, by the app's version code

    std::string GetBundlesVersion() const; // the folder for this version of the app
    /// Returns the names of all files that have a higher version in `newer` than here. Files that are listed only here
    /// or only in `newer` are left out. The second function does the same for the files of templates.
    std::vector<std::string> GetUpgradeableStandaloneFiles(const TemplateConfig& newer) const;
    std::vector<std::string> GetUpgradeableContentTypes(const TemplateConfig& newer) const;
    void AddMissingFilesEntries(int32_t version);
    void SetVersion(std::string_view file, int32_t version); // does nothing if the file has no entry here
    void TakeVersion(std::string_view file, const TemplateConfig& from);

    DESCRIBE_RECORD(TemplateConfig, _standaloneJsonVersionMap, _templatesJsonVersionMap, _bundlesVersion)
};

/// The names of STANDALONE_METAFILES, such as "Audibles", in the order of that enum.
const std::vector<std::string>& StandaloneFileNames();
/// The names of all content types that have a file of template inputs, such as "DabIt", ordered by the types' numbers.
const std::vector<std::string>& TemplateFileNames();
