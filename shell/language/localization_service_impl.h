#pragma once
#include "backend/services/localization_service.h"
#include "shell/language/localization_settings.h"

/// The app always starts in Arabic. A language that the user chooses is only remembered until the app ends.
class LocalizationServiceImpl final : public ILocalizationService {
public:
    void Initialize() override;
    void LoadLocale(Language language) override;
    void LoadLocale(); // loads the language that was chosen last
    std::string GetLocalizedString(std::string_view key) override;
    std::string Localize(std::string_view key); // ignores blanks around the key

private:
    void LoadLanguage();
    void ReadTexts();
    bool _isRead = false;
    LocalizationSettings::Texts _languageDictionary;
};
