#include "shell/language/lang_resolver.h"
#include "core/arabic/arabic_display.h"
#include "core/arabic/rtl_text.h"
#include "core/extensions/file_io.h"
#include "engine/text/utf16.h"
#include "shell/language/localized_text.h"

COMPONENT(LangText);
COMPONENT(LangResolver);
COMPONENT(UIResolver);

constexpr std::string_view Separator = "=";

void LangResolver::OnCreate()
{
    PersistentSingleton::OnCreate();
    ReadProperties();
}

void LangResolver::ReadProperties()
{
    const auto read = [this] { return FileIO::ReadTextFromResources("Localization/Games/" + _language); };
    auto table = read();
    if (!table) {
        _language = "English";
        table = read();
    }
    for (std::string_view rest = table ? std::string_view(*table) : ""; !rest.empty();) {
        std::string_view line = rest.substr(0, rest.find('\n'));
        rest.remove_prefix(std::min(line.size() + 1, rest.size()));
        const size_t at = line.find(Separator);
        if (at == line.npos)
            continue;
        const std::string_view value = line.substr(at + 1);
        _lang[line.substr(0, at)] = value.substr(0, value.find(Separator));
    }
    ResolveTexts();
}

/// "\n", "\t" and "\u0628" become what they stand for.
static std::string Unescaped(std::string_view text)
{
    std::u16string units = Utf16(text), plain;
    for (size_t i = 0; i < units.size(); ++i) {
        if (units[i] != u'\\' || i + 1 == units.size()) {
            plain += units[i];
            continue;
        }
        const char16_t sign = units[++i];
        if (sign == u'u' && i + 4 < units.size()) {
            plain += char16_t(std::strtol(Utf8(units.substr(i + 1, 4)).c_str(), nullptr, 16));
            i += 4;
        } else
            plain += sign == u'n' ? u'\n' : sign == u't' ? u'\t' : sign == u'r' ? u'\r' : sign;
    }
    return Utf8(plain);
}

std::string LangResolver::GetMeaning(std::string_view text) const
{
    const std::string* value = _lang.Find(text);
    return value ? ArabicDisplay::RtlFix(Unescaped(Localized(*value)), false) : std::string(text);
}

void LangResolver::ResolveTexts()
{
    if (!IsArabic)
        return;
    for (LangText& mark : All<LangText>(Hidden::Too)) {
        auto text = mark.Get<Text>();
        const std::string* value = text ? _lang.Find(text->Written()) : nullptr;
        if (!value)
            continue;
        const bool shapesItself = mark.Get<RtlText>();
        text->SetText(shapesItself ? Unescaped(Localized(*value)) : GetMeaning(text->Written()));
    }
}

void UIResolver::OnStart()
{
    if (LangResolver::instance())
        LangResolver::instance()->ResolveTexts();
}
