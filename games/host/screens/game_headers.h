#pragma once
#include "engine/scene/needed.h"
#include "shell/screens/screen_base.h"

namespace engine {
class Graphic;
class Image;
class Text;
}

// Strips at the top of a mini-game: UIManager::LoadUI<GameHeader>(true).Populate(…). They go when the game ends.

/// Over a game's splash screen. What has no text doesn't show.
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

/// During play. What has no text doesn't show.
class GameHeader final : public ScreenBase {
public:
    void Populate(std::string_view levelCount, std::string_view coinCount, Action onPressBack, Action onPressSettings);
    void Populate(Action onPressBack, Action onPressSettings); // without level and coins
    void SetScore(int score);
    void SetScorePicture(Picture picture); // beside the score, if it counts something else than coins
    void SetLevel(int level);              // which shows from now on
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

/// During a tutorial.
class SkipTutorial final : public ScreenBase {
public:
    void Show(Action onPressBackBttn, Colour color);
    void OnPressBackButton();

private:
    Needed<Graphic> _edge; // has the game's colour; the words are read on any
    Action _onPressBackBttn;

    DESCRIBE(SkipTutorial, ScreenBase, _edge, OnPressBackButton)
};

/// A button that does what it was told last.
class BaseSingleActionBehaviour : public Component {
public:
    using Component::Show;
    void Show(Action onClick) { _onClick = std::move(onClick); }
    void OnPressMethod();

private:
    Action _onClick;

    DESCRIBE(BaseSingleActionBehaviour, Component, OnPressMethod)
};
