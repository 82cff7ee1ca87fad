#include "backend/client/servers.h"
#include "core/settings/app_version.h"
#include "engine/device/device.h"
#include "engine/scene/needed.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "games/hexa_puzzle/game_play_ui.h"
#include "games/hexa_puzzle/localization.h"
#include "games/hexa_puzzle/profile.h"
#include "games/hexa_puzzle/themes.h"
#include "games/hexa_puzzle/ui_controller.h"
#include <cmath>

namespace hexa_puzzle {

static UIController& Screens() { return UIController::Instance(); }

static void OpenPage(std::string name, Action opened = nullptr)
{
    Screens().After(0.2f, [name, opened] { Device::OpenAddress(Servers::Address(name), opened); });
}

/// Put this on a screen. The screen's buttons can then open another screen, close this screen, or open the page about
/// privacy.
class ScreenButtons final : public Component {
    void Open(Name screen)
    {
        if (TakePress())
            Screens().Activate(screen);
    }
    void Close()
    {
        if (TakePress())
            Screens().Deactivate(Owner()._name);
    }
    void OnPrivacyPolicy()
    {
        if (TakePress())
            OpenPage(AppSettings::Read().privacyPolicyURL);
    }

    DESCRIBE(ScreenButtons, Component, Open, Close, OnPrivacyPolicy)
};

class PauseGame final : public Component {
    static GamePlayUI& Game() { return *Screens().ScreenNamed("GamePlay").Get<GamePlayUI>(); }
    void OnRestart()
    {
        if (!TakePress())
            return;
        Game().RestartGame();
        Screens().Deactivate("PauseGame");
    }
    void OnHome()
    {
        if (!TakePress())
            return;
        Game().ResetGame();
        After(0.1f, [] {
            Screens().Deactivate("GamePlay");
            Screens().Deactivate("PauseGame");
            Screens().Activate("HomeScreen");
        });
    }

    DESCRIBE(PauseGame, Component, OnRestart, OnHome)
};

/// A button that begins a game in one mode. Part of the home screen and of the list of modes.
class ModeButton final : public Component {
    void OnStart() override { SetShown(GamePlaySettings::Read().Of(_mode).modeEnabled); }
    void OnPressed()
    {
        if (!TakePress())
            return;
        Screens().Deactivate("SelectMode");
        Screens().LoadGamePlay(_mode);
    }

    GameMode _mode = GameMode::Classic;

    DESCRIBE(ModeButton, Component, _mode, OnPressed)
};

class OptionPanel final : public Component {
    void OnStart() override { themeSettingButton->SetShown(ThemeManager::Instance().uiThemeSettings->useUIThemes); }
    void OnRate()
    {
        if (TakePress())
            Screens().ShowReviewPopup();
    }

    Needed<Object> themeSettingButton;

    DESCRIBE(OptionPanel, Component, themeSettingButton, OnRate)
};

class SwitchButton final : public Component {
    void OnEnable() override
    {
        Find("On")->SetShown(ProfileManager::IsEnabled(_switch));
        Find("Off")->SetShown(!ProfileManager::IsEnabled(_switch));
    }
    void OnPressed()
    {
        if (TakePress())
            ProfileManager::Instance().Toggle(_switch);
        OnEnable();
    }

    Switch _switch{};

    DESCRIBE(SwitchButton, Component, _switch, OnPressed)
};

class SettingsScreen final : public Component {
    void OnCreate() override
    {
        LocalizationManager::Instance().OnLanguageChangedEvent.Add(this, [this] { OnEnable(); });
    }
    void OnEnable() override
    {
        vibrationToggleButton->SetShown(AppSettings::Read().enableVibrations);
        supportButton->SetShown(AppSettings::Read().enableSupportURL);
        selectLanguageButton->SetShown(LocalizationManager::Instance().allLocalizedLanaguages.size() > 1);
        if (const AppVersion* app = AppVersion::instance())
            SetTextWithTag(*txtVersion, "txtVersion", app->_version);
    }
    void OnSupport()
    {
        if (TakePress())
            OpenPage(AppSettings::Read().supportURL);
    }

    Needed<Object> supportButton, vibrationToggleButton, selectLanguageButton;
    Needed<Text> txtVersion;

    DESCRIBE(SettingsScreen, Component, supportButton, vibrationToggleButton, selectLanguageButton, txtVersion,
             OnSupport)
};

class LangaugeSelection final : public Component {
    void OnCreate() override
    {
        for (const LocalizedLanguage& language : LocalizationManager::Instance().allLocalizedLanaguages)
            AddButton(language);
    }
    void AddButton(const LocalizedLanguage& language)
    {
        LocalizationManager& texts = LocalizationManager::Instance();
        Object& button = Copy(*languageButtonTemplate, languageListContent.Get());
        const auto showCheckMark = [&] {
            button.Find("Check")->SetShown(texts.currentLanguage.languageCode == language.languageCode);
        };
        button._name = Name(language.languageName);
        button.Find<Text>("Label")->SetText(language.langaugeDisplayName);
        button.Get<Button>()->_click.Add(this, [&] {
            if (TakePress())
                texts.SetLocalizedLanguage(language);
        });
        texts.OnLanguageChangedEvent.Add(this, showCheckMark);
        showCheckMark();
    }

    Needed<Object> languageButtonTemplate;
    Ref<Object> languageListContent;

    DESCRIBE(LangaugeSelection, Component, languageButtonTemplate, languageListContent)
};

/// Five stars for a rating. The child touches them to choose a number of stars, also half stars. The first star is on
/// the right.
class SelectRatingStars final : public Component, public HearsDown, public HearsHeld {
public:
    void HearDown(const PointerEvent& event) override { HearHeld(event); }
    void HearHeld(const PointerEvent& event) override
    {
        const float part = 0.5f - event.PlaceOn(Owner())._x / Owner().Size()._x;
        currentRating = Clamp(std::ceil(part * 10), 1, 10) / 2;
        _filled->SetFill(currentRating / 5);
    }

    float currentRating = 0;

private:
    Needed<Image> _filled;

    DESCRIBE(SelectRatingStars, Component, _filled)
};

class ReviewAppScreen final : public Component {
    void OnSubmit()
    {
        const AppSettings& app = AppSettings::Read();
        if (!TakePress())
            return;
        Screens().Deactivate("ReviewAppScreen");
        if (_stars->currentRating >= app.minRatingToNavigateToStore &&
            size_t(app.currentAndroidStore) < app.reviewURLs.size())
            OpenPage(app.reviewURLs.at(size_t(app.currentAndroidStore)), [] { GameStore::Set("AppRated", 1); });
    }

    Needed<SelectRatingStars> _stars;

    DESCRIBE(ReviewAppScreen, Component, _stars, OnSubmit)
};

COMPONENT(ScreenButtons);
COMPONENT(PauseGame);
COMPONENT(ModeButton);
COMPONENT(OptionPanel);
COMPONENT(SwitchButton);
COMPONENT(SettingsScreen);
COMPONENT(LangaugeSelection);
COMPONENT(SelectRatingStars);
COMPONENT(ReviewAppScreen);

}
