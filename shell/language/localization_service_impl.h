#pragma once
#include "backend/services/localization_service.h"
#include "shell/language/localization_settings.h"

/// Starts in Arabic every time. Another language holds until the app ends.
class LocalizationServiceImpl final : public ILocalizationService {
public:
    void Initialize() override;
    void LoadLocale(Language language) override;
    void LoadLocale(); // the one that was chosen last
    std::string GetLocalizedString(std::string_view key) override;
    std::string Localize(std::string_view key); // also with blanks around it

private:
    void LoadLanguage();
    void ReadTexts();
    bool _isRead = false;
    LocalizationSettings::Texts _languageDictionary;
};
