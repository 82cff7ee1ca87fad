#include "content/themes/theme_behavior.h"
#include "content/themes/html_colour.h"
#include "core/vocabulary/storage_addresses.h"
#include <utility>

COMPONENT(ThemeBehavior);

void ThemeBehavior::OnCreate()
{
    if (!Instance)
        Instance = this;
}

void ThemeBehavior::Apply(const ThemeData& theme)
{
    if (Instance)
        Instance->ApplyTheme(theme);
}

void ThemeBehavior::ApplyTheme(const ThemeData& theme)
{
    _waiting.push_back([this, theme] { ApplyNow(theme); });
}

template <class Value>
void ThemeBehavior::Add(Targets<Value>& targets, std::string_view id, ThemeTarget<Value>& target)
{
    _waiting.push_back([&targets, id = std::string(id), target = Ref<ThemeTarget<Value>>(&target)] {
        auto& ofId = targets[id];
        std::erase_if(ofId, [](const auto& old) { return !old; }); // their pages have gone
        ofId.push_back(target);
    });
}

void ThemeBehavior::AddColorTarget(std::string_view id, ThemeTarget<Colour>& target) { Add(_colours, id, target); }
void ThemeBehavior::AddImageTarget(std::string_view id, ThemeTarget<std::string>& target) { Add(_images, id, target); }
void ThemeBehavior::AddPositionTarget(std::string_view id, ThemeTarget<ThemeTransform>& target)
{
    Add(_places, id, target);
}

void ThemeBehavior::OnLateFrame()
{
    for (const Action& action : std::exchange(_waiting, {}))
        action();
}

void ThemeBehavior::ClearThemeTargetsForEmbeddedTemplate()
{
    _colours.clear();
    _images.clear();
    _places.clear();
}

template <class Targets, class Value>
static void ApplyTo(const Targets& targets, std::string_view id, const Value& value)
{
    if (const auto found = targets.find(id); found != targets.end())
        for (const auto& target : found->second)
            if (target && !target->Applied())
                target->Apply(value);
}

void ThemeBehavior::ApplyNow(const ThemeData& theme)
{
    for (const auto& [id, text] : theme._colorsMapping) {
        if (!_colours.contains(id))
            continue;
        if (const auto colour = HtmlColour(text))
            ApplyTo(_colours, id, *colour);
        else
            LogError("Color value is wrong ::: {}", text);
    }
    for (const auto& [id, file] : theme._imagesMapping)
        if (!file.empty())
            ApplyTo(_images, id, StorageAddresses::OfFile(file));
    for (const auto& [id, place] : theme._transformsMapping)
        ApplyTo(_places, id, place);
    OnThemeApplied.Raise();
}
