#pragma once
#include "core/single/scene_singleton.h"
#include <map>

namespace sliding_blocks {

/// The game's own few texts, from files with lines "key = text". The first language is used until another is chosen.
class Localization final : public SceneSingleton<Localization> {
public:
    using Texts = std::map<std::string, std::string, std::less<>>;
    static Texts Generate(std::string_view file);

    void SetLanguage(int index);
    std::string GetString(std::string_view key); // the key itself if there is no such line

    Event<> onLocalize;

private:
    std::vector<TextFile> languages;
    Texts CurrentData;

    DESCRIBE(Localization, SceneSingleton<Localization>, languages, SetLanguage)
};

}
