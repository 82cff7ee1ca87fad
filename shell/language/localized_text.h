#pragma once
#include "core/arabic/rtl_text.h"

/// Returns the text for a key in the current language. If there is no such key, returns `key` unchanged.
std::string Localized(std::string_view key);

/// A text element. If you set a key of the dictionary as its text, the element shows the text that belongs to this key.
/// Unlike the base class RtlText, this class also accepts keys that don't begin with "KEY_".
class LocalizedText final : public RtlText {
public:
    void SetText(std::string_view value) override;

    DESCRIBE(LocalizedText, RtlText)
};

/// One text in three languages.
struct LocaleGroup {
    std::string EN, AR, FR;
    const std::string& value() const; // AR if the app's language is Arabic, otherwise EN; FR isn't used yet
    DESCRIBE_RECORD(LocaleGroup, EN, AR, FR)
};
