#pragma once
#include "core/vocabulary/language.h"
#include "engine/core.h"

/// The texts of the app in the current language, and its font.
class ILocalizationService {
public:
    virtual ~ILocalizationService() = default;
    Event<> _initializationComplete;
    Event<> _languageChangeListener;
    Font _currentFont;
    Language _language = Language::Arabic;
    virtual void Initialize() = 0;
    virtual void LoadLocale(Language language) = 0;
    virtual std::string GetLocalizedString(std::string_view key) = 0; // the key itself if there is no text
};
