#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "shell/popups/shrinking_popup.h"

namespace engine {
class Image;
class Text;
}

// Popups of the mini-games. To open one, call UIManager::LoadUI<ExitGamePopup>(true).Show(…). They neither pause the
// game nor close by themselves, and they also work while game time is stopped. The caller decides what their buttons
// do, and closes them with DestroyGameObject.

/// Asks whether the child wants to leave the game.
class ExitGamePopup : public ShrinkingPopup {
public:
    void Show(Action onPressYes, Action onPressNo, std::string_view text = {});
    void OnPressYesButton();
    void OnPressNoButton();

private:
    Needed<Text> _text;
    Action _onPressYes;
    Action _onPressNo;

    DESCRIBE(ExitGamePopup, ShrinkingPopup, _text, OnPressYesButton, OnPressNoButton)
};

/// Asks whether the child is ready to play, before a round begins.
class ReadyToPlayPopup final : public ExitGamePopup {
    DESCRIBE(ReadyToPlayPopup, ExitGamePopup)
};

/// Base of the popups after a round, with buttons to leave with the result, play again or go on.
class ResultPopup : public ShrinkingPopup {
public:
    void OnPressCloseButton();
    void OnPressRestartButton();
    void OnPressNextButton();
    void PopulateStar(int star);           // shows this many lit stars
    void SetScorePicture(Picture picture); // shown beside the score if the score doesn't count points

protected:
    void Listen(Action close, Action restart, Action next = nullptr);

private:
    std::vector<Ref<Object>> stars; // the pictures of lit stars
    Ref<Image> _scorePicture;
    Action _close;
    Action _restart;
    Action _next;

    DESCRIBE(ResultPopup, ShrinkingPopup, stars, _scorePicture, OnPressCloseButton, OnPressRestartButton,
             OnPressNextButton)
};

class GameOverPopup : public ResultPopup {
public:
    void Show(int score, Action close, Action restart, std::string_view message = {});
    void Praise() const; // replaces "game over" by words of praise; call it if the child has won the last wave or level
    void OfferToGoOn() const; // changes "again" to "go on"; call it if play goes on from where the child lost

private:
    Needed<Text> _score;
    Needed<Text> _message;
    Ref<Text> _title;
    Ref<Text> _again;
    Clip _praise;

    DESCRIBE(GameOverPopup, ResultPopup, _score, _message, _title, _again, _praise)
};

/// Shows the best score on the left, and the score that the child has just reached on the right.
class HighScorePopup final : public GameOverPopup {
public:
    void Populate(int leftScore, int rightScore, Action close, Action restart, std::string_view leftMessage = {},
                  std::string_view rightMessage = {});

private:
    Needed<Text> _score_right;
    Ref<Text> _message_right;

    DESCRIBE(HighScorePopup, GameOverPopup, _score_right, _message_right)
};

class LevelCompletePopup final : public ResultPopup {
public:
    void Show(int score, Action close, Action restart, Action next, std::string_view message = {});

private:
    DESCRIBE(LevelCompletePopup, ResultPopup)
};

/// Shows a happy or a sad owl. It can also show stars, the score and a button for the next level.
class CustomPopup final : public ResultPopup {
public:
    enum QirelMood { Happy, Sad };
    enum Message { LevelComplete, TryAgain, WellDone };

    struct Content {
        QirelMood _mood = Happy;
        Message _message = LevelComplete;
        bool _showsStars = false, _showsScore = false, _leadsOn = false; // _leadsOn: has a button for the next level
        int _score = 0, _stars = 0;
    };
    void Show(const Content& content, Action close, Action restart, Action next);

private:
    Picture qirelHappy;
    Picture qirelSad;
    Needed<Image> Qirel;
    Needed<Object> StarHeader;
    Needed<Object> ScoreBoard;
    Needed<Object> ButtonNext;
    Needed<Text> _scoreText;
    Ref<Object> _levelcomplete;
    Ref<Object> _tryagain;
    Ref<Object> _welldone;

    DESCRIBE(CustomPopup, ResultPopup, qirelHappy, qirelSad, Qirel, StarHeader, ScoreBoard, ButtonNext, _scoreText,
             _levelcomplete, _tryagain, _welldone)
};
