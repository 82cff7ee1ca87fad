#include "games/make_ten/look/theme_controller.h"
#include "games/make_ten/rules/user_progress.h"

namespace make_ten {

COMPONENT(ThemePreset);
COMPONENT(ThemeController);

void ThemeController::OnCreate()
{
    _instance = this;
    LoadThemeCollection();
    UserProgress::Current().ProgressUpdate.Add(this, [this] {
        if (_currentGameId != UserProgress::Current().CurrentGameId())
            LoadThemeCollection();
    });
}

void ThemeController::LoadThemeCollection()
{
    _currentGameId = UserProgress::Current().CurrentGameId();
    const std::string chosen = UserProgress::Current().CurrentThemeId();
    const ThemePreset* current = &*themes.at(0);
    for (const Ref<ThemePreset>& theme : themes)
        if (theme->Owner().NameText() == chosen)
            current = theme.Get();
    SetCurrentTheme(*current);
}

void ThemeController::SetCurrentTheme(const ThemePreset& theme)
{
    _currentTheme = &theme;
    ThemeChanged.Raise(theme);
}

void ThemeController::SaveCurrentTheme() const
{
    UserProgress::Current().SetCurrentThemeId(std::string(CurrentTheme().Owner().NameText()));
}

bool ThemeController::IsThemePurchased(const ThemePreset& theme)
{
    return theme.price.value == 0 || UserProgress::Current().IsItemPurchased(theme.Owner().NameText());
}

void ThemeController::OnThemePurchased(const ThemePreset& theme)
{
    UserProgress::Current().OnItemPurchased(std::string(theme.Owner().NameText()));
    ThemePurchased.Raise(theme);
}

}
