#pragma once
#include "core/single/persistent_singleton.h"
#include "engine/motion/animator.h"
#include "templates/tracing/scenes/stroke_activity.h"

namespace tracing {

/// Runs the scene "AlphabetWriting". The child writes one letter after the other, without hints. After the last letter,
/// the scene "AlphabetMenu" opens.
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

/// Carries out the messages that the scene's buttons send (inputs_handler.h).
class Events final : public Component {
public:
    void LoadTheNextLetter();
    void LoadThePreviousLetter();
    void LoadLetter(Ref<Object> button); // the button's name ends with the letter's index: "...-<index>"
    void EraseLetter();
    void CloseWinDialog();
    void LoadAlphabetMenu();
    void ToggleMusic();

private:
    /// Plays the sound of a click. Returns the WritingHandler of the scene, or null if there is none.
    WritingHandler* Clicked() const;

    Clip clickReleaseSFx;

    DESCRIBE(Events, Component, clickReleaseSFx, LoadTheNextLetter, LoadThePreviousLetter, LoadLetter, EraseLetter,
             CloseWinDialog, LoadAlphabetMenu, ToggleMusic)
};

/// Lets the music go on when the scene changes. Put this component on the object of the Speaker that plays the music.
class General final : public PersistentSingleton<General> {
public:
    static inline bool MusicFlag = false; // true means that the music is off, because the child has stopped it

    DESCRIBE(General, PersistentSingleton<General>)
};

}
