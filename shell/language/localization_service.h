#pragma once
#include "core/single/persistent_singleton.h"
#include "core/vocabulary/language.h"

/// Sets the app's language when this component's scene is loaded. You can call the static functions anywhere.
class LocalizationService final : public PersistentSingleton<LocalizationService> {
public:
    static void LoadLocale(Language language);
    static void LoadLocale(); // loads the language that was chosen last
    static std::string Localize(std::string_view key) { return GetLocalizedString(key); }
    static std::string GetLocalizedString(std::string_view text); // ignores blanks around the key

private:
    void OnCreate() override;
    Language _language = Language::Arabic;

    DESCRIBE(LocalizationService, PersistentSingleton<LocalizationService>, _language)
};
