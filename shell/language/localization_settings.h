#pragma once
#include "core/vocabulary/language.h"
#include "engine/core.h"
#include "engine/storage/text_map.h"

/// The app's languages, texts and fonts. Its data is in assets/Localization/LocalizationSettings.json.
class LocalizationSettings final : public Component {
public:
    using Texts = engine::TextMap<std::string>;

    void LoadFromFile(); // reads the default texts, which are used for languages that have no file of texts
    Texts GetLanguageDictionary(Language language) const;
    const std::string* GetDefaultValue(std::string_view key) const { return _keyToDefaultDictionary.Find(key); }

    // For writers of the app's texts. These functions change the project's own files. AddLanguage() adds a file with
    // all keys, but without texts.
    void AddLanguage(Language language);
    void RemoveLanguage(Language language);
    bool SaveLanguage(Language language, const Texts& texts) const;
    bool WriteToFile() const; // writes the default texts

    Font _arabicFont;
    Font _defaultFont;
    std::vector<Language> _localizedLanguages;

private:
    Texts _keyToDefaultDictionary;

    DESCRIBE(LocalizationSettings, Component, _arabicFont, _defaultFont, _localizedLanguages)
};
