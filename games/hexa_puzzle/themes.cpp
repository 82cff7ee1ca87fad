#include "games/hexa_puzzle/themes.h"
#include "engine/draw/shape.h"
#include "engine/motion/looks.h"
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "games/hexa_puzzle/localization.h"
#include "games/hexa_puzzle/profile.h"
#include "games/hexa_puzzle/ui_controller.h"
#include <algorithm>

namespace hexa_puzzle {

std::optional<Colour> ThemeConfig::GetThemeColorWithTag(std::string_view tag) const
{
    const auto found = std::ranges::find(colorTags, tag, &ColorThemeTag::tagName);
    return found == colorTags.end() ? std::nullopt : std::optional(found->tagColor);
}

Picture ThemeConfig::GetThemeSpriteWithTag(std::string_view tag) const
{
    const auto found = std::ranges::find(spriteTags, tag, &SpriteThemeTag::tagName);
    return found == spriteTags.end() ? Picture() : found->tagSprite;
}

const ThemeConfig& ThemeManager::CurrentTheme()
{
    if (_current)
        return *_current;
    const std::vector<ThemeConfig>& themes = uiThemeSettings->allThemeConfigs;
    const auto stored = std::ranges::find(themes, GameStore::GetText("currentThemeName"), &ThemeConfig::themeName);
    _current =
        stored != themes.end() && stored->isEnabled ? &*stored : &themes.at(size_t(uiThemeSettings->defaultTheme));
    GameStore::Set("currentThemeName", _current->themeName);
    return *_current;
}

void ThemeManager::SetTheme(const ThemeConfig& theme)
{
    _current = &theme;
    GameStore::Set("currentThemeName", theme.themeName);
    OnThemeChangedEvent.Raise();
}

static void Paint(Graphic& graphic, const ThemeConfig& theme, std::string_view tag)
{
    const std::optional<Colour> colour = theme.GetThemeColorWithTag(tag);
    if (Shape* shape = graphic.Get<Shape>(); shape && colour)
        shape->SetColour(*colour);
    else if (colour)
        graphic.SetTint(*colour);
}

/// Put this on a picture, a panel or a text. The object then gets its colour or its picture from the current theme.
class ThemeTag final : public Component {
    void OnCreate() override
    {
        ThemeManager::Instance().OnThemeChangedEvent.Add(this, [this] { OnEnable(); });
    }
    void OnEnable() override
    {
        Paint(*Get<Graphic>(), ThemeManager::Instance().CurrentTheme(), colorTag);
        if (!spriteTag.empty())
            Looks::SetPicture(Owner(), ThemePicture(spriteTag));
    }

    std::string colorTag, spriteTag;

    DESCRIBE(ThemeTag, Component, colorTag, spriteTag)
};

class ThemeButton final : public Component {
public:
    void SetTheme(const ThemeConfig& theme)
    {
        _theme = &theme;
        if (theme.defaultStatus == 1)
            GameStore::Set(UnlockKey(), 1);
        Owner()._name = Name(theme.themeName);
        imgBlockSample->SetPicture(theme.demoSprite);
        txtUnlockPrice->SetNumber(theme.unlockCost);
        Paint(*Get<Graphic>(), theme, "GPBG");
        Paint(*txtThemeName, theme, "PopUpTitle");
        Paint(*txtUnlockPrice, theme, "PopUpText");
        Paint(*btnSelect, theme, "PopUpButton");
        Paint(*btnUnlock, theme, "UnlockThemeButton");
        ThemeManager::Instance().OnThemeChangedEvent.Add(this, [this] { ShowMarks(); });
        ShowMarks();
    }

private:
    std::string UnlockKey() const { return "ThemeUnlockStatus_" + _theme->themeName; }
    void OnEnable() override
    {
        if (_theme)
            ShowMarks();
    }
    void ShowMarks()
    {
        const bool isActive = &ThemeManager::Instance().CurrentTheme() == _theme,
                   isUnlocked = GameStore::Has(UnlockKey());
        SetTextWithTag(*txtThemeName, _theme->themeName);
        imgBorder->SetShown(isActive);
        btnActive->SetShown(isActive);
        btnSelect->SetShown(isUnlocked && !isActive);
        btnUnlock->SetShown(!isUnlocked);
        imgBlockSample->SetOpacity(isUnlocked ? 1 : 0.1f);
    }
    void OnPressed()
    {
        if (!TakePress())
            return;
        if (GameStore::Has(UnlockKey()))
            return ThemeManager::Instance().SetTheme(*_theme);
        if (!CurrencyManager::Instance().DeductGems(_theme->unlockCost)) {
            Tween::ShakeTurn(Owner(), 3, 0.3f);
            return;
        }
        GameStore::Set(UnlockKey(), 1);
        UIController::Instance().PlayDeductGemsAnimation(btnUnlock->Owner().WorldPosition(), 0);
        After(1.2f, [this] { ShowMarks(); });
    }

    Needed<Text> txtThemeName, txtUnlockPrice;
    Needed<Image> imgBlockSample;
    Needed<Graphic> btnSelect, btnUnlock;
    Needed<Object> btnActive, imgBorder;
    Maybe<const ThemeConfig> _theme;

    DESCRIBE(ThemeButton, Component, txtThemeName, txtUnlockPrice, imgBlockSample, btnSelect, btnUnlock, btnActive,
             imgBorder, OnPressed)
};

class SelectTheme final : public Component {
    void OnCreate() override
    {
        for (const ThemeConfig& theme : ThemeManager::Instance().uiThemeSettings->allThemeConfigs)
            if (theme.isEnabled)
                Copy(*_button, _list.Get()).Get<ThemeButton>()->SetTheme(theme);
    }
    void OnEnable() override { UIController::Instance().EnableCurrencyBalanceButton(); }

    Needed<Object> _button;
    Ref<Object> _list;

    DESCRIBE(SelectTheme, Component, _button, _list)
};

COMPONENT(UIThemeSettings);
COMPONENT(ThemeManager);
COMPONENT(ThemeTag);
COMPONENT(ThemeButton);
COMPONENT(SelectTheme);

}
