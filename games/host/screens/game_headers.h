#pragma once
#include "engine/scene/needed.h"
#include "shell/screens/screen_base.h"

namespace engine {
class Graphic;
class Image;
class Text;
}

// Strips at the top of a mini-game. UIManager::LoadUI<GameHeader>(true).Populate(…) shows one. They are removed when
// the game ends.

/// The strip at the top of a game's splash (the start screen). If the text for the name, the level or the coins is
/// empty, that part is hidden.
class SplashHeader final : public ScreenBase {
public:
    void Populate(std::string_view playerName, std::string_view levelCount, std::string_view coinCount,
                  Action onPressBack);
    void OnPressCloseButton();

private:
    Ref<Text> _playerName;
    Needed<Object> _levelContainer;
    Needed<Object> _coinContainer;
    Ref<Text> _levelCount;
    Ref<Text> _coinCount;
    Action _onPressBack;

    DESCRIBE(SplashHeader, ScreenBase, _playerName, _levelContainer, _coinContainer, _levelCount, _coinCount,
             OnPressCloseButton)
};

/// The strip at the top during play. If the text for the level or the coins is empty, that part is hidden.
class GameHeader final : public ScreenBase {
public:
    void Populate(std::string_view levelCount, std::string_view coinCount, Action onPressBack, Action onPressSettings);
    void Populate(Action onPressBack, Action onPressSettings); // without level and coins
    void SetScore(int score);
    void SetScorePicture(Picture picture); // shown beside the score if the score doesn't count coins
    void SetLevel(int level);              // also shows the level if it was hidden
    void OnPressCloseButton();
    void OnPressSettingsButton();

private:
    Needed<Object> _levelContainer;
    Needed<Object> _coinContainer;
    Ref<Text> _levelCount;
    Ref<Text> _coinCount;
    Ref<Image> _scorePicture;
    Action _onPressBack;
    Action _onPressSettings;

    DESCRIBE(GameHeader, ScreenBase, _levelContainer, _coinContainer, _levelCount, _coinCount, _scorePicture,
             OnPressCloseButton, OnPressSettingsButton)
};

/// A strip with a single button, which skips the tutorial. The names below call this button "back".
class SkipTutorial final : public ScreenBase {
public:
    void Show(Action onPressBackBttn, Colour color);
    void OnPressBackButton();

private:
    Needed<Graphic> _edge; // only the border gets the game's colour, so that the text stays readable
    Action _onPressBackBttn;

    DESCRIBE(SkipTutorial, ScreenBase, _edge, OnPressBackButton)
};

/// A button that calls the action that was last passed to Show().
class BaseSingleActionBehaviour : public Component {
public:
    using Component::Show;
    void Show(Action onClick) { _onClick = std::move(onClick); }
    void OnPressMethod();

private:
    Action _onClick;

    DESCRIBE(BaseSingleActionBehaviour, Component, OnPressMethod)
};
