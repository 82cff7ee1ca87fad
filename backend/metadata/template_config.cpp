#include "backend/metadata/template_config.h"
#include "core/settings/app_version.h"
#include "engine/storage/json.h"

const std::vector<std::string>& StandaloneFileNames()
{
    static const std::vector<std::string> names = [] {
        std::vector<std::string> all;
        for (int32_t i = 0; i <= int32_t(STANDALONE_METAFILES::ProductionToolsData); ++i)
            all.emplace_back(EnumName(STANDALONE_METAFILES(i)));
        return all;
    }();
    return names;
}

const std::vector<std::string>& TemplateFileNames()
{
    static const std::vector<std::string> names = [] {
        std::vector<std::string> all;
        for (const ContentType type : TypesWithTemplateFile())
            all.emplace_back(NameOfType(type));
        return all;
    }();
    return names;
}

std::string TemplateConfig::GetBundlesVersion() const
{
    const AppVersion* app = AppVersion::instance();
    const std::string* folder = app ? _bundlesVersion.Find(app->_bundleVersionCode) : nullptr;
    if (!folder)
        folder = _bundlesVersion.Find("default");
    return folder ? *folder : "";
}

static std::vector<std::string> Outdated(const std::vector<std::string>& names, const TextMap<int32_t>& here,
                                         const TextMap<int32_t>& there)
{
    std::vector<std::string> outdated;
    for (const std::string& name : names) {
        const int32_t *old = here.Find(name), *newest = there.Find(name);
        if (old && newest && *old < *newest)
            outdated.push_back(name);
    }
    return outdated;
}

std::vector<std::string> TemplateConfig::GetUpgradeableStandaloneFiles(const TemplateConfig& newer) const
{
    return Outdated(StandaloneFileNames(), _standaloneJsonVersionMap, newer._standaloneJsonVersionMap);
}

std::vector<std::string> TemplateConfig::GetUpgradeableContentTypes(const TemplateConfig& newer) const
{
    return Outdated(TemplateFileNames(), _templatesJsonVersionMap, newer._templatesJsonVersionMap);
}

static void AddMissing(const std::vector<std::string>& names, TextMap<int32_t>& versions, int32_t version)
{
    for (const std::string& name : names)
        if (!versions.Has(name))
            versions[name] = version;
}

void TemplateConfig::AddMissingFilesEntries(int32_t version)
{
    AddMissing(StandaloneFileNames(), _standaloneJsonVersionMap, version);
    AddMissing(TemplateFileNames(), _templatesJsonVersionMap, version);
}

void TemplateConfig::SetVersion(std::string_view file, int32_t version)
{
    for (TextMap<int32_t>* versions : {&_standaloneJsonVersionMap, &_templatesJsonVersionMap})
        if (int32_t* entry = versions->Find(file))
            *entry = version;
}

void TemplateConfig::TakeVersion(std::string_view file, const TemplateConfig& from)
{
    for (const TextMap<int32_t>* versions : {&from._standaloneJsonVersionMap, &from._templatesJsonVersionMap})
        if (const int32_t* version = versions->Find(file))
            SetVersion(file, *version);
}
