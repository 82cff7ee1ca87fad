#include "shell/language/localized_text.h"
#include "backend/services/localization_service.h"
#include "backend/services/service_factory.h"

COMPONENT(LocalizedText);

std::string Localized(std::string_view key)
{
    return ServiceFactory::instance().LocalizationService().GetLocalizedString(key);
}

void LocalizedText::SetText(std::string_view value)
{
    // The base class itself looks up texts that begin with "KEY_", and does so again when the language changes.
    RtlText::SetText(value.starts_with("KEY_") ? std::string(value) : Localized(value));
}

const std::string& LocaleGroup::value() const
{
    return ServiceFactory::instance().LocalizationService()._language == Language::Arabic ? AR : EN;
}
