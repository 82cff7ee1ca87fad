#pragma once
#include "games/make_ten/look/theme_preset.h"

namespace make_ten {

/// Holds the theme, which is the set of colours that the game shows. Each board keeps the theme that the child has
/// chosen for it. Without a choice, it has the first theme in the list.
class ThemeController final : public Component {
public:
    static Maybe<ThemeController> Instance() { return Maybe(_instance.Get()); }

    const std::vector<Ref<ThemePreset>>& GetThemes() const { return themes; }
    const ThemePreset& CurrentTheme() const { return *_currentTheme; }
    void SetCurrentTheme(const ThemePreset& theme);
    void SaveCurrentTheme() const;

    static bool IsThemePurchased(const ThemePreset& theme); // returns true for free themes, too
    void OnThemePurchased(const ThemePreset& theme);

    static inline Event<const ThemePreset&> ThemeChanged;
    static inline Event<const ThemePreset&> ThemePurchased;

private:
    void OnCreate() override;
    void LoadThemeCollection();

    std::vector<Ref<ThemePreset>> themes;
    Ref<const ThemePreset> _currentTheme;
    std::string _currentGameId;
    static inline Ref<ThemeController> _instance;

    DESCRIBE(ThemeController, Component, themes)
};

}
