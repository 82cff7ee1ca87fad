#pragma once
#include "core/single/persistent_singleton.h"
#include "engine/motion/animator.h"
#include "templates/tracing/scenes/stroke_activity.h"

namespace tracing {

/// The scene "AlphabetWriting": one letter after the other, without hints, and after the last the menu.
class WritingHandler final : public StrokeActivity {
public:
    static inline int currentLetterIndex = 0;

    void LoadPreviousLetter();
    void RefreshProcess();
    void CloseWinDialog();
    static void BackToMenu();

private:
    int& Index() const override { return currentLetterIndex; }
    void OnLetterDone() override { LoadNextLetter(); }
    void ShowWinScreen() override { BackToMenu(); }
    void OnLateFrame() override;

    Ref<Animator> winDialog;
    Ref<Object> menu;
    Ref<Object> hand; // follows the finger

    DESCRIBE(WritingHandler, StrokeActivity, winDialog, menu, hand, CloseWinDialog)
};

/// Receives the messages of the sprite buttons.
class Events final : public Component {
public:
    void LoadTheNextLetter();
    void LoadThePreviousLetter();
    void LoadLetter(Ref<Object> button); // named "...-<index>"
    void EraseLetter();
    void CloseWinDialog();
    void LoadAlphabetMenu();
    void ToggleMusic();

private:
    WritingHandler* Clicked() const; // plays the click, and returns the scene's handler, or null

    Clip clickReleaseSFx;

    DESCRIBE(Events, Component, clickReleaseSFx, LoadTheNextLetter, LoadThePreviousLetter, LoadLetter, EraseLetter,
             CloseWinDialog, LoadAlphabetMenu, ToggleMusic)
};

/// Belongs on the object of the music's speaker, which plays on from scene to scene.
class General final : public PersistentSingleton<General> {
public:
    static inline bool MusicFlag = false; // the music has been stopped

    DESCRIBE(General, PersistentSingleton<General>)
};

}
