#include "shell/language/localization_service_impl.h"
#include "backend/services/service_factory.h"
#include "core/arabic/rtl_text.h"
#include "core/arabic/text_elements.h"
#include "core/extensions/strings.h"
#include "core/settings/local_prefs.h"
#include "engine/scene/data.h"
#include "engine/storage/json.h"
#include "shell/language/localized_text.h"

constexpr std::string_view SAVED_LANG_KEY = "KEY_SAVED_LANGUAGE";
constexpr std::string_view LOCALE_SETTINGS_PATH = "Localization/LocalizationSettings";

static const ServiceMaker<ILocalizationService> maker([]() -> std::shared_ptr<ILocalizationService> {
    return std::make_shared<LocalizationServiceImpl>();
});

static const bool textsAreLookedUp = [] {
    RtlText::LookUp = &Localized;
    ArabicTextElement::IsEnglish = [] {
        return ServiceFactory::instance().LocalizationService()._language == Language::English;
    };
    return true;
}();

void LocalizationServiceImpl::Initialize()
{
    _language = Language::Arabic;
    LoadLanguage();
    _initializationComplete.Raise();
}

void LocalizationServiceImpl::LoadLocale(Language language)
{
    _language = language;
    LoadLanguage();
    _languageChangeListener.Raise();
}

void LocalizationServiceImpl::LoadLocale()
{
    Language language = Language::Arabic;
    const bool isKnown = EnumFromName(LocalPrefs::GetString(SAVED_LANG_KEY), language);
    LoadLocale(isKnown ? language : Language::Arabic);
}

void LocalizationServiceImpl::LoadLanguage()
{
    LocalPrefs::SetString(SAVED_LANG_KEY, EnumName(_language));
    LocalPrefs::Save();
    ReadTexts();
    RtlText::LookUpAgain();
}

void LocalizationServiceImpl::ReadTexts()
{
    _isRead = true;
    Object* packed = Packed(LOCALE_SETTINGS_PATH);
    if (auto settings = packed ? packed->Get<LocalizationSettings>() : nullptr) {
        settings->LoadFromFile();
        _languageDictionary = settings->GetLanguageDictionary(_language);
        _currentFont = _language == Language::Arabic ? settings->_arabicFont : settings->_defaultFont;
    }
}

std::string LocalizationServiceImpl::GetLocalizedString(std::string_view key)
{
    if (!_isRead) // when a single screen is shown without starting the whole app
        ReadTexts();
    const std::string* text = _languageDictionary.Find(key);
    return text ? *text : std::string(key);
}

std::string LocalizationServiceImpl::Localize(std::string_view key) { return GetLocalizedString(Trimmed(key)); }
