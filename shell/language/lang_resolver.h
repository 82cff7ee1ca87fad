#pragma once
#include "core/single/persistent_singleton.h"
#include "engine/storage/text_map.h"

/// Put this on a text element in a mini-game if its text is a key. LangResolver then replaces the key by the text that
/// belongs to it.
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

    /// Returns the text for the key `text`, or `text` itself if it is no key. Show the result in a plain Text, not in
    /// an RtlText: the Arabic letters are already in the order in which a Text draws them, from left to right.
    std::string GetMeaning(std::string_view text) const;

private:
    void OnCreate() override;
    std::string _language = "Arabic";
    bool IsArabic = true;
    engine::TextMap<std::string> _lang;

    DESCRIBE(LangResolver, PersistentSingleton<LangResolver>, _language, IsArabic, ReadProperties, ResolveTexts)
};

/// Calls ResolveTexts() when its scene starts. Put this into scenes that are loaded after LangResolver has read its
/// table.
class UIResolver final : public Component {
    void OnStart() override;

    DESCRIBE(UIResolver, Component)
};
