#include "shell/language/localization_settings.h"
#include "core/extensions/file_io.h"
#include "engine/scene/data.h"
#include "engine/storage/files.h"
#include "engine/storage/lenient_json.h"
#include <algorithm>
#include <filesystem>

COMPONENT(LocalizationSettings);

static std::optional<LocalizationSettings::Texts> ReadTexts(std::string_view name)
{
    const auto json = FileIO::ReadTextFromResources("Localization/Data/" + std::string(name));
    LocalizationSettings::Texts texts;
    std::vector<std::string> leftOut;
    if (!json || !FromJsonLeniently(*json, texts, leftOut))
        return {};
    for (const std::string& odd : leftOut)
        LogError("the dictionary {}: left out {}", name, odd);
    return texts;
}

void LocalizationSettings::LoadFromFile()
{
    if (auto texts = ReadTexts("Defaults"))
        _keyToDefaultDictionary = std::move(*texts);
    else
        LogError("Default file not found!");
}

LocalizationSettings::Texts LocalizationSettings::GetLanguageDictionary(Language language) const
{
    if (auto texts = ReadTexts(EnumName(language)))
        return std::move(*texts);
    Log("File Not found. Using Defaults");
    return _keyToDefaultDictionary;
}

// ---- writing texts ----

static std::string FileOf(std::string_view name)
{
    const std::string path = AssetFolder + "Localization/Data/" + std::string(name) + ".txt";
    return std::filesystem::absolute(path).string(); // relative paths would start from the data folder
}

void LocalizationSettings::AddLanguage(Language language)
{
    if (std::find(_localizedLanguages.begin(), _localizedLanguages.end(), language) == _localizedLanguages.end())
        _localizedLanguages.push_back(language);
    engine::TextMap<std::optional<std::string>> untranslated;
    for (const auto& [key, text] : _keyToDefaultDictionary)
        untranslated[key];
    Files::Write(FileOf(EnumName(language)), ToJson(untranslated));
}

void LocalizationSettings::RemoveLanguage(Language language)
{
    if (std::erase(_localizedLanguages, language))
        Files::Delete(FileOf(EnumName(language)));
}

bool LocalizationSettings::SaveLanguage(Language language, const Texts& texts) const
{
    return Files::Write(FileOf(EnumName(language)), ToJson(texts));
}

bool LocalizationSettings::WriteToFile() const
{
    return Files::Write(FileOf("Defaults"), ToJson(_keyToDefaultDictionary));
}
