#pragma once
#include "engine/scene/needed.h"
#include "games/hexa_puzzle/singleton.h"
#include <optional>

namespace hexa_puzzle {

struct ColorThemeTag {
    std::string tagName;
    Colour tagColor;
    DESCRIBE_RECORD(ColorThemeTag, tagName, tagColor)
};

struct SpriteThemeTag {
    std::string tagName;
    Picture tagSprite;
    DESCRIBE_RECORD(SpriteThemeTag, tagName, tagSprite)
};

struct ThemeConfig {
    std::optional<Colour> GetThemeColorWithTag(std::string_view tag) const;
    Picture GetThemeSpriteWithTag(std::string_view tag) const; // returns an empty picture if the theme has no such tag

    bool isEnabled = true;
    std::string themeName; // not the name itself, but its tag in the language files
    Picture demoSprite;
    int defaultStatus = 0, unlockCost = 0; // if defaultStatus is 1, every child has the theme from the start
    std::vector<ColorThemeTag> colorTags;
    std::vector<SpriteThemeTag> spriteTags;
    DESCRIBE_RECORD(ThemeConfig, isEnabled, themeName, demoSprite, defaultStatus, unlockCost, colorTags, spriteTags)
};

class UIThemeSettings final : public Component {
public:
    bool useUIThemes = true;
    int defaultTheme = 0;
    std::vector<ThemeConfig> allThemeConfigs;

private:
    DESCRIBE(UIThemeSettings, Component, useUIThemes, defaultTheme, allThemeConfigs)
};

class ThemeManager final : public Singleton<ThemeManager> {
public:
    const ThemeConfig& CurrentTheme();
    void SetTheme(const ThemeConfig& theme);

    Needed<UIThemeSettings> uiThemeSettings;
    Event<> OnThemeChangedEvent;

private:
    Maybe<const ThemeConfig> _current;

    DESCRIBE(ThemeManager, Singleton<ThemeManager>, uiThemeSettings)
};

inline Picture ThemePicture(std::string_view tag)
{
    return ThemeManager::Instance().CurrentTheme().GetThemeSpriteWithTag(tag);
}

}
