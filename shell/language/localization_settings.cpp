#include "shell/language/localization_settings.h"
#include "core/extensions/file_io.h"
#include "engine/storage/json.h"

COMPONENT(LocalizationSettings);

static std::optional<LocalizationSettings::Texts> ReadTexts(std::string_view name)
{
    const auto json = FileIO::ReadTextFromResources("Localization/Data/" + std::string(name));
    LocalizationSettings::Texts texts;
    if (!json || !FromJson(*json, texts))
        return {};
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
