#include "games/make_ten/screen/theme_panel.h"
#include "engine/text/text.h"
#include "games/make_ten/look/theme_controller.h"
#include "games/make_ten/rules/user_progress.h"
#include "games/make_ten/screen/buying.h"

namespace make_ten {

COMPONENT(ThemePreview);
COMPONENT(ThemePanel);

void ThemePreview::SetUp(const ThemePreset& shown)
{
    theme = &shown;
    for (size_t i = 0; i < bricks.size(); ++i)
        bricks[i]->SetTint(AtNearest(theme->spriteColors, int(i)));
    for (const Ref<Graphic>& part : background)
        part->SetTint(theme->backgroundColor);
    UpdateTheme();
}

void ThemePreview::UpdateTheme()
{
    const bool isOwned = ThemeController::IsThemePurchased(*theme);
    const bool isForAds = theme->price.type == PriceType::Ads;
    _priceTag->SetShown(!isOwned && !isForAds);
    ads->SetShown(!isOwned && isForAds);
    price->SetNumber(theme->price.value - UserProgress::Current().GetItemPurchaseProgress(theme->Owner().NameText()));
    checkMarks->SetShown(&ThemeController::Instance()->CurrentTheme() == theme.Get());
}

void ThemePanel::OnCreate()
{
    for (const Ref<ThemePreset>& theme : ThemeController::Instance()->GetThemes()) {
        if (int(previews.size()) == maxPresetsCount)
            break;
        auto preview = Copy(*_preview, themePreviewParent.Get()).Get<ThemePreview>();
        preview->SetUp(*theme);
        preview->Click.Add(this, [this](const ThemePreset& clicked) { OnThemeClick(clicked); });
        previews.push_back(preview);
    }
    monetizeButton->PurchaseComplete.Add(this, [this] { OnPurchaseComplete(); });
}

void ThemePanel::OnEnable() { UpdateButtons(); }

void ThemePanel::OnDisable()
{
    ThemeController* themes = ThemeController::Instance();
    if (!themes || !lastAvailableTheme)
        return;
    themes->SetCurrentTheme(*lastAvailableTheme);
    themes->SaveCurrentTheme();
}

void ThemePanel::OnThemeClick(const ThemePreset& theme)
{
    ThemeController::Instance()->SetCurrentTheme(theme);
    UpdateButtons();
}

void ThemePanel::UpdateButtons()
{
    const ThemePreset& theme = ThemeController::Instance()->CurrentTheme();
    const bool isOwned = ThemeController::IsThemePurchased(theme);
    playButton->SetShown(isOwned);
    monetizeButton->SetShown(!isOwned);
    if (isOwned)
        lastAvailableTheme = &theme;
    else
        monetizeButton->SetPrice(std::string(theme.Owner().NameText()), theme.price);
    for (const Ref<ThemePreview>& preview : previews)
        preview->UpdateTheme();
}

void ThemePanel::OnPurchaseComplete()
{
    ThemeController& themes = *ThemeController::Instance();
    themes.OnThemePurchased(themes.CurrentTheme());
    themes.SaveCurrentTheme();
    UpdateButtons();
}

}
