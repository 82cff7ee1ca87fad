#pragma once
#include "core/vocabulary/language.h"
#include "engine/core.h"

/// Provides the app's texts and its font in the current language.
class ILocalizationService {
public:
    virtual ~ILocalizationService() = default;
    Event<> _initializationComplete;
    Event<> _languageChangeListener;
    Font _currentFont;
    Language _language = Language::Arabic;
    virtual void Initialize() = 0;
    virtual void LoadLocale(Language language) = 0;
    virtual std::string GetLocalizedString(std::string_view key) = 0; // returns the key itself if there is no text
};
