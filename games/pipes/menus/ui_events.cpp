#include "engine/device/device.h"
#include "engine/scene/needed.h"
#include "games/pipes/game_manager.h"
#include "games/pipes/menus/level_screens.h"

namespace pipes {

/// What the buttons of the game's own menus do.
class UIEvents final : public Component, public HearsBack {
    static PipesMainMenu& Menu() { return PipesMainMenu::instance(); }
    static bool IsYes(const Button& button) { return button.Owner().NameText() == "YesButton"; }
    void Click() { _sources->PlaySFXClip(buttonClickSFX, false); }
    void SetDialogShown(Object& dialog, bool shown)
    {
        Click();
        dialog.SetShown(shown);
    }

    // ---- choosing missions and levels ----

    // Only plays the click, because the host (the app around the game) opens the screens.
    void LoadScene() { Click(); }
    void MissionButtonEvent(Ref<Button> button)
    {
        const Mission* mission = button->Get<Mission>();
        if (!mission)
            return Log("Mission event parameter is undefined");
        if (!mission->isLocked)
            Menu().selectedMission = mission->ID;
    }
    void LevelButtonEvent(Ref<TableLevel> level)
    {
        if (!level)
            return Log("TableLevel Event parameter is undefined");
        if (level->isLocked)
            return SetDialogShown(*_lockedDialog, true);
        Menu().selectedLevel = level->ID;
        *CURRENT_LEVEL = level->ID - 1;
        LoadScene();
    }
    void GameNextButtonEvent()
    {
        if (GameManager* game = FirstInScene<GameManager>())
            game->NextLevel();
    }
    void GameBackButtonEvent() { PreviousLevel(); }
    void PreviousLevel()
    {
        int& selected = Menu().selectedLevel;
        if (selected <= 1 || selected > int(_table->levels.size()))
            return _sources->PlaySFXClip(lockedSFX, false);
        --selected;
        Click();
    }
    void WinDialogNextButtonEvent()
    {
        if (Menu().selectedLevel == int(_table->levels.size()))
            return LoadScene();
        _winDialog->Hide();
        GameNextButtonEvent();
    }

    // ---- dialogs ----

    void CloseLockedDialog() { SetDialogShown(*_lockedDialog, false); }
    void ShowResetGameConfirmDialog() { SetDialogShown(*_resetDialog, true); }
    void ShowExitConfirmDialog() { SetDialogShown(*_exitDialog, true); }
    void ResetGameConfirmDialogEvent(Ref<Button> button)
    {
        SetDialogShown(*_resetDialog, false);
        if (!IsYes(*button))
            return;
        Menu()._data->ResetGameData();
        _table->CreateLevels();
    }
    void ExitConfirmDialogEvent(Ref<Button> button)
    {
        SetDialogShown(*_exitDialog, false);
        if (IsYes(*button))
            UIController::_uiController->GameQuit();
    }
    bool HideVisibleDialogs() // false if none was open
    {
        bool wasOpen = false;
        for (const Ref<Object>& dialog : {_lockedDialog, _resetDialog, _exitDialog})
            if (dialog->IsOn()) {
                SetDialogShown(*dialog, false);
                wasOpen = true;
            }
        return wasOpen;
    }
    bool HearBack() override
    {
        if (!HideVisibleDialogs())
            escapeEvent.Raise();
        return true;
    }

    void OpenLink(std::string link)
    {
        Click();
        if (!link.empty())
            Device::OpenAddress(link);
    }

    Needed<LevelsTable> _table;
    Ref<AudioSources> _sources;
    Needed<Object> _lockedDialog, _resetDialog, _exitDialog, _winDialog;
    Clip buttonClickSFX, lockedSFX;
    Event<> escapeEvent; // the back key, with no dialog open

    DESCRIBE(UIEvents, Component, _table, _sources, _lockedDialog, _resetDialog, _exitDialog, _winDialog,
             buttonClickSFX, lockedSFX, escapeEvent, LoadScene, MissionButtonEvent, LevelButtonEvent,
             GameNextButtonEvent, GameBackButtonEvent, WinDialogNextButtonEvent, CloseLockedDialog,
             ShowResetGameConfirmDialog, ShowExitConfirmDialog, ResetGameConfirmDialogEvent, ExitConfirmDialogEvent,
             OpenLink)
};

COMPONENT(UIEvents);

}
