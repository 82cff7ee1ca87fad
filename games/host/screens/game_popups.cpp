#include "games/host/screens/game_popups.h"
#include "engine/motion/tween.h"
#include "engine/sound/speaker.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "games/host/screens/press.h"
#include "shell/language/localized_text.h"

COMPONENT(ExitGamePopup);
COMPONENT(ReadyToPlayPopup);
COMPONENT(GameOverPopup);
COMPONENT(HighScorePopup);
COMPONENT(LevelCompletePopup);
COMPONENT(CustomPopup);

static void SetIfGiven(const Ref<Text>& text, std::string_view words)
{
    if (text && !words.empty())
        text->SetText(words);
}

void ExitGamePopup::Show(Action onPressYes, Action onPressNo, std::string_view text)
{
    SetIfGiven(_text, text);
    _onPressYes = std::move(onPressYes);
    _onPressNo = std::move(onPressNo);
}

void ExitGamePopup::OnPressYesButton() { PressOn(*this, _onPressYes); }
void ExitGamePopup::OnPressNoButton() { PressOn(*this, _onPressNo); }

void ResultPopup::OnPressCloseButton() { PressOn(*this, _close); }
void ResultPopup::OnPressRestartButton() { PressOn(*this, _restart); }
void ResultPopup::OnPressNextButton() { PressOn(*this, _next); }

void ResultPopup::Listen(Action close, Action restart, Action next)
{
    _close = std::move(close);
    _restart = std::move(restart);
    _next = std::move(next);
}

void ResultPopup::SetScorePicture(Picture picture)
{
    if (_scorePicture && !picture.ToText().empty())
        _scorePicture->SetPicture(picture);
}

void ResultPopup::PopulateStar(int star)
{
    for (int i = 0; i < std::min(star, int(stars.size())); ++i) {
        Object& won = *stars.at(i);
        won.Show();
        won.SetScale(0);
        Tween::ScaleTo(won, 1, 0.3f).Ease(Ease::BackOut).Delay(0.3f + 0.35f * i).First([star = Ref<Object>(&won)] {
            if (auto chime = star->Get<Speaker>())
                chime->Play();
        });
    }
}

void GameOverPopup::Show(int score, Action close, Action restart, std::string_view message)
{
    _score->SetText(std::to_string(score));
    SetIfGiven(_message, message);
    Listen(std::move(close), std::move(restart));
}

void GameOverPopup::Praise() const
{
    _title->SetText(Localized("KEY_GAME_WELL_DONE"));
    _message->SetText(Localized("KEY_GAME_WON_MSG"));
    Get<Speaker>()->SetClip(_praise);
}

void GameOverPopup::OfferToGoOn() const { _again->SetText(Localized("KEY_GAME_RESUME")); }

void HighScorePopup::Populate(int leftScore, int rightScore, Action close, Action restart, std::string_view leftMessage,
                              std::string_view rightMessage)
{
    Show(leftScore, std::move(close), std::move(restart), leftMessage);
    _score_right->SetText(std::to_string(rightScore));
    SetIfGiven(_message_right, rightMessage);
}

void LevelCompletePopup::Show(int, Action close, Action restart, Action next, std::string_view)
{
    Listen(std::move(close), std::move(restart), std::move(next));
}

void CustomPopup::Show(const Content& content, Action close, Action restart, Action next)
{
    Qirel->SetPicture(content._mood == Happy ? qirelHappy : qirelSad);
    if (content._showsStars) {
        StarHeader->Show();
        PopulateStar(content._stars);
    }
    if (content._showsScore) {
        _scoreText->SetText(std::to_string(content._score));
        ScoreBoard->Show();
    }
    const Ref<Object>& words = content._message == LevelComplete ? _levelcomplete
                               : content._message == TryAgain    ? _tryagain
                                                                 : _welldone;
    words->Show();
    const bool isEmpty = !content._showsStars && !content._showsScore;
    Find("Popup/Panel/Trophy")->SetShown(content._mood == Happy && isEmpty);
    ButtonNext->SetShown(content._leadsOn);
    Listen(std::move(close), std::move(restart), std::move(next));
}
