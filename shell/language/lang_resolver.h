#pragma once
#include "core/single/persistent_singleton.h"
#include "engine/storage/text_map.h"

/// Marks a text element of a mini-game that contains a key. LangResolver replaces the key by its text.
class LangText final : public Component {
    bool UiText = false;
    std::string Identifier;

    DESCRIBE(LangText, Component, UiText, Identifier)
};

/// The mini-games' own table of texts. It is in "Localization/Games/<language>" and has lines such as "KEY=text". If
/// the text is itself a key of the app's dictionary, the text from the dictionary is used.
class LangResolver final : public PersistentSingleton<LangResolver> {
public:
    void ReadProperties();
    void ResolveTexts(); // replaces the keys in all elements with a LangText, even hidden ones

    /// Returns the text for a key, in the order in which a plain text element draws it. You can put numbers before or
    /// after it. If `text` is no key, it is returned unchanged.
    std::string GetMeaning(std::string_view text) const;

private:
    void OnCreate() override;
    std::string _language = "Arabic";
    bool IsArabic = true;
    engine::TextMap<std::string> _lang;

    DESCRIBE(LangResolver, PersistentSingleton<LangResolver>, _language, IsArabic, ReadProperties, ResolveTexts)
};

/// Calls ResolveTexts() when its scene starts. Scenes that are loaded later than the table need this.
class UIResolver final : public Component {
    void OnStart() override;

    DESCRIBE(UIResolver, Component)
};
