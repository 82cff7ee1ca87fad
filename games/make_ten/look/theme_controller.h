#pragma once
#include "games/make_ten/look/theme_preset.h"

namespace make_ten {

/// The theme that the game wears: the one that was chosen for this board, or the first.
class ThemeController final : public Component {
public:
    static Maybe<ThemeController> Instance() { return Maybe(_instance.Get()); }

    const std::vector<Ref<ThemePreset>>& GetThemes() const { return themes; }
    const ThemePreset& CurrentTheme() const { return *_currentTheme; }
    void SetCurrentTheme(const ThemePreset& theme);
    void SaveCurrentTheme() const;

    static bool IsThemePurchased(const ThemePreset& theme); // also true for free ones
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
