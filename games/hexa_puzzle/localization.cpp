#include "games/hexa_puzzle/localization.h"
#include "engine/device/device.h"
#include "engine/storage/files.h"
#include "engine/storage/xml.h"
#include <algorithm>

namespace hexa_puzzle {

void LocalizationManager::OnCreate()
{
    std::vector<LocalizedLanguage>& all = allLocalizedLanaguages;
    for (const LocalizedLanguage& language : localizedLanguages)
        if (useLocalization && language.isLanguageEnabled && !language.languageCode.empty() &&
            !language.localizedTextFile.ToText().empty())
            all.push_back(language);
    if (all.empty())
        return;

    auto chosen = all.end();
    if (localizeToSystemDetectedLanguage && !GameStore::Has("currentLang"))
        chosen = std::ranges::find_if(all, [](const LocalizedLanguage& language) {
            return std::ranges::equal(language.languageCode, Device::Language(),
                                      [](char a, char b) { return std::tolower(a) == b; });
        });
    const std::string& usual = all.at(std::min(size_t(defaultLanguage), all.size() - 1)).languageCode;
    if (chosen == all.end())
        chosen = std::ranges::find(all, GameStore::GetText("currentLang", usual), &LocalizedLanguage::languageCode);
    if (chosen == all.end())
        return;
    Apply(*chosen);
    hasLanguageChanged = chosen->languageCode != "EN";
}

void LocalizationManager::Apply(const LocalizedLanguage& language)
{
    currentLanguage = language;
    GameStore::Set("currentLang", language.languageCode);
    localizedTags.clear();
    std::string file;
    if (!Files::Read(std::string(PackedFolder) + std::string(language.localizedTextFile.ToText()), file))
        return;
    const XmlElement root = FromXml(file).value_or(XmlElement());
    for (const XmlElement& element : root._children)
        if (element._name == "string")
            localizedTags.emplace(element.Attribute("name"), element.Attribute("text"));
}

void LocalizationManager::SetLocalizedLanguage(const LocalizedLanguage& language)
{
    Apply(language);
    hasLanguageChanged = true;
    OnLanguageChangedEvent.Raise();
}

std::string LocalizationManager::GetTextWithTag(std::string_view tag) const
{
    const auto found = localizedTags.find(tag);
    return found == localizedTags.end() ? "" : found->second;
}

void SetTextWithTag(Text& text, std::string_view tag, std::string_view value1, std::string_view value2)
{
    std::string filled = LocalizationManager::Instance().GetTextWithTag(tag);
    for (const auto& [place, value] : {std::pair{"{0}", value1}, {"{1}", value2}})
        if (const size_t at = filled.find(place); at != filled.npos && !value.empty())
            filled.replace(at, 3, value);
    text.SetText(filled);
}

/// Put this on an object with a Text. It writes the text in the current language.
class LocalizedText final : public Component {
    void OnCreate() override
    {
        LocalizationManager::Instance().OnLanguageChangedEvent.Add(this, [this] { OnEnable(); });
    }
    void OnEnable() override
    {
        if (LocalizationManager::Instance().hasLanguageChanged || Get<Text>()->Written().empty())
            SetTextWithTag(*Get<Text>(), txtTag, formattedValue1, formattedValue2);
    }

    std::string txtTag, formattedValue1, formattedValue2;

    DESCRIBE(LocalizedText, Component, txtTag, formattedValue1, formattedValue2)
};

COMPONENT(LocalizationManager);
COMPONENT(LocalizedText);

}
