#include "games/sliding_blocks/localization.h"
#include "core/extensions/strings.h"
#include "engine/storage/files.h"
#include "engine/text/text.h"
#include <sstream>

namespace sliding_blocks {

/// Writes its object's text in the current language.
class TextLocalizer final : public Component {
    void OnCreate() override
    {
        Localization::instance()->onLocalize.Add(this, [this] { OnLocalize(); });
    }
    void OnEnable() override { OnLocalize(); }
    void OnLocalize() { Get<Text>()->SetText(Localization::instance()->GetString(key)); }
    std::string key;

    DESCRIBE(TextLocalizer, Component, key)
};

COMPONENT(Localization);
COMPONENT(TextLocalizer);

Localization::Texts Localization::Generate(std::string_view file)
{
    Texts texts;
    std::istringstream lines{std::string(file)};
    for (std::string line; std::getline(lines, line);) {
        const size_t sign = line.find('=');
        if (sign == line.npos)
            continue;
        std::string text(Trimmed(line.substr(sign + 1)));
        for (size_t at; (at = text.find("\\n")) != text.npos;)
            text.replace(at, 2, "\n");
        texts.emplace(Trimmed(line.substr(0, sign)), std::move(text));
    }
    return texts;
}

void Localization::SetLanguage(int index)
{
    std::string file;
    if (size_t(index) >= languages.size() ||
        !Files::Read(std::string(PackedFolder) + std::string(languages.at(size_t(index)).ToText()), file))
        return;
    CurrentData = Generate(file);
    if (!CurrentData.empty())
        onLocalize.Raise();
}

std::string Localization::GetString(std::string_view key)
{
    if (CurrentData.empty())
        SetLanguage(0);
    const auto found = CurrentData.find(key);
    return std::string(found == CurrentData.end() ? key : found->second);
}

}
