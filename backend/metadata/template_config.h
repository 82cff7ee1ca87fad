#pragma once
#include "core/vocabulary/content_type.h"
#include "engine/storage/text_map.h"
#include <utility>

/// Files about content that belong to no template.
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

/// The version of each file about content. Who publishes a changed file raises its number.
struct TemplateConfig {
    engine::TextMap<int32_t> _standaloneJsonVersionMap;
    engine::TextMap<int32_t> _templatesJsonVersionMap;
    engine::TextMap<std::string> _bundlesVersion; // folder of the templates' bundles, by the app's version code

    std::string GetBundlesVersion() const; // for this app
    /// Names of the files that `newer` has in a higher version. A file that one of both doesn't know is left out.
    std::vector<std::string> GetUpgradeableStandaloneFiles(const TemplateConfig& newer) const;
    std::vector<std::string> GetUpgradeableContentTypes(const TemplateConfig& newer) const;
    void AddMissingFilesEntries(int32_t version);
    void SetVersion(std::string_view file, int32_t version); // of a file that has one
    void TakeVersion(std::string_view file, const TemplateConfig& from);

    DESCRIBE_RECORD(TemplateConfig, _standaloneJsonVersionMap, _templatesJsonVersionMap, _bundlesVersion)
};

/// "Audibles" and so on, in order.
const std::vector<std::string>& StandaloneFileNames();
/// "DabIt" and so on, in order.
const std::vector<std::string>& TemplateFileNames();
