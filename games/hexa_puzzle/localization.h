#pragma once
#include "engine/text/text.h"
#include "games/hexa_puzzle/singleton.h"
#include <map>

namespace hexa_puzzle {

struct LocalizedLanguage {
    std::string languageName, langaugeDisplayName, languageCode = "EN";
    bool isLanguageEnabled = true;
    TextFile localizedTextFile; // <resources><string name="txtOk" text="…"/>…
    DESCRIBE_RECORD(LocalizedLanguage, languageName, langaugeDisplayName, languageCode, isLanguageEnabled,
                    localizedTextFile)
};

class LocalizationManager final : public Singleton<LocalizationManager> {
public:
    std::string GetTextWithTag(std::string_view tag) const; // empty if there is none
    void SetLocalizedLanguage(const LocalizedLanguage& language);

    std::vector<LocalizedLanguage> allLocalizedLanaguages; // those that can be chosen
    LocalizedLanguage currentLanguage;
    bool hasLanguageChanged = false; // while false, the screens keep their own texts
    Event<> OnLanguageChangedEvent;

    static constexpr int Order = -50; // before any text needs it

private:
    void OnCreate() override;
    void Apply(const LocalizedLanguage& language);

    bool useLocalization = true, localizeToSystemDetectedLanguage = false;
    std::vector<LocalizedLanguage> localizedLanguages;
    int defaultLanguage = 0;
    std::map<std::string, std::string, std::less<>> localizedTags;

    DESCRIBE(LocalizationManager, Singleton<LocalizationManager>, useLocalization, localizeToSystemDetectedLanguage,
             localizedLanguages, defaultLanguage)
};

/// Writes the text of this tag, with the values for {0} and {1}.
void SetTextWithTag(Text& text, std::string_view tag, std::string_view value1 = {}, std::string_view value2 = {});

}
