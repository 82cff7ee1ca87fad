#pragma once
#include "core/arabic/rtl_text.h"

/// The text for a key in the current language. A text that is no key is returned unchanged.
std::string Localized(std::string_view key);

/// A text that looks up whatever is set on it, also keys that don't begin with "KEY_".
class LocalizedText final : public RtlText {
public:
    void SetText(std::string_view value) override;

    DESCRIBE(LocalizedText, RtlText)
};

/// One text in three languages.
struct LocaleGroup {
    std::string EN, AR, FR;
    const std::string& value() const; // for now, French gets the English text
    DESCRIBE_RECORD(LocaleGroup, EN, AR, FR)
};
