#pragma once
#include "core/arabic/rtl_text.h"

/// Returns the text for a key in the current language. If there is no such key, returns `key` unchanged.
std::string Localized(std::string_view key);

/// A text element that replaces keys by texts of the dictionary. An RtlText only does this for keys that begin with
/// "KEY_", a LocalizedText for all.
class LocalizedText final : public RtlText {
public:
    void SetText(std::string_view value) override;

    DESCRIBE(LocalizedText, RtlText)
};

/// One text in three languages.
struct LocaleGroup {
    std::string EN, AR, FR;
    const std::string& value() const; // the text in the app's language; in French, for now, the English text
    DESCRIBE_RECORD(LocaleGroup, EN, AR, FR)
};
