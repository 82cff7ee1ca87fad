#include "shell/language/localization_service.h"
#include "backend/services/service_factory.h"
#include "shell/language/localization_service_impl.h"

COMPONENT(LocalizationService);

static LocalizationServiceImpl& Texts()
{
    return dynamic_cast<LocalizationServiceImpl&>(ServiceFactory::instance().LocalizationService());
}

void LocalizationService::OnCreate()
{
    PersistentSingleton::OnCreate();
    LoadLocale(_language);
}

void LocalizationService::LoadLocale(Language language) { Texts().LoadLocale(language); }
void LocalizationService::LoadLocale() { Texts().LoadLocale(); }
std::string LocalizationService::GetLocalizedString(std::string_view text) { return Texts().Localize(text); }
