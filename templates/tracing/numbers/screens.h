#pragma once
#include "engine/motion/animator.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "templates/tracing/numbers/numbers_game_controller.h"
#include "templates/tracing/numbers/shapes_table.h"

namespace tracing {

/// Opens a screen by its name. "Game" and "Album" are two child objects of the activity, and only one of them is shown
/// at a time. Any other name is a scene of the app.
struct SceneLoader {
    static void LoadScene(std::string_view name);
};

/// A question to the child. While it is open, the rest of the screen is covered with a veil.
class Dialog final : public Component {
public:
    void Open() { SetVisible(true); }
    void Close() { SetVisible(false); }

    bool visible = false;

private:
    void SetVisible(bool isVisible);

    Needed<Animator> whiteAreaAnimator;

    DESCRIBE(Dialog, Component, whiteAreaAnimator, Open, Close)
};

/// Carries out the taps on the buttons of the game and of the album. Put this component on the object of the
/// NumbersGameController.
class UIEvents final : public Component {
public:
    void NextClickEvent() { Game().NextShape(); }
    void PreviousClickEvent() { Game().PreviousShape(); }
    void SpeechClickEvent();
    void ResetShape();
    void ResetConfirmDialogEvent(Ref<Object> button);
    void ExitConfirmDialogEvent(Ref<Object> button);
    void PencilClickEvent(Ref<Object> pencil) { Game().SetPencil(*pencil->Get<Pencil>()); }

    void AlbumShapeEvent(Ref<Object> entry);
    void PointerButtonEvent(Ref<Object> dot);
    void LoadGameScene() { SceneLoader::LoadScene("Game"); }
    void LoadAlbumScene() { SceneLoader::LoadScene("Album"); }
    void ResetGame() { DataManager::ResetGame(); }
    void LeaveApp();

private:
    NumbersGameController& Game() const { return *Get<NumbersGameController>(); }

    DESCRIBE(UIEvents, Component, NextClickEvent, PreviousClickEvent, SpeechClickEvent, ResetShape,
             ResetConfirmDialogEvent, ExitConfirmDialogEvent, PencilClickEvent, LoadGameScene, LoadAlbumScene,
             ResetGame, LeaveApp)
};

/// Opens another screen, or asks before leaving, when the device's back key is pressed.
class EscapeEvent final : public Component, public HearsBack {
public:
    void OnEscapeClick();

private:
    bool HearBack() override;

    std::string sceneName;
    bool leaveTheApplication = false;

    DESCRIBE(EscapeEvent, Component, sceneName, leaveTheApplication, OnEscapeClick)
};

}
