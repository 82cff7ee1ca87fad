#include "games/host/screens/game_headers.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "games/host/screens/press.h"

COMPONENT(SplashHeader);
COMPONENT(GameHeader);
COMPONENT(SkipTutorial);
COMPONENT(BaseSingleActionBehaviour);

static void SetText(const Ref<Text>& text, std::string_view words)
{
    if (text)
        text->SetText(words);
}

static void Fill(const Ref<Object>& container, const Ref<Text>& text, std::string_view words)
{
    SetText(text, words);
    if (container)
        container->SetShown(!words.empty());
}

void SplashHeader::Populate(std::string_view playerName, std::string_view levelCount, std::string_view coinCount,
                            Action onPressBack)
{
    SetText(_playerName, playerName);
    Fill(_levelContainer, _levelCount, levelCount);
    Fill(_coinContainer, _coinCount, coinCount);
    _onPressBack = std::move(onPressBack);
}

void SplashHeader::OnPressCloseButton() { Press(_onPressBack); }

void GameHeader::Populate(std::string_view levelCount, std::string_view coinCount, Action onPressBack,
                          Action onPressSettings)
{
    Fill(_levelContainer, _levelCount, levelCount);
    Fill(_coinContainer, _coinCount, coinCount);
    _onPressBack = std::move(onPressBack);
    _onPressSettings = std::move(onPressSettings);
}

void GameHeader::Populate(Action onPressBack, Action onPressSettings)
{
    _levelContainer->Hide();
    _coinContainer->Hide();
    _onPressBack = std::move(onPressBack);
    _onPressSettings = std::move(onPressSettings);
}

void GameHeader::SetScore(int score) { SetText(_coinCount, std::to_string(score)); }
void GameHeader::SetScorePicture(Picture picture)
{
    if (!picture.ToText().empty())
        _scorePicture->SetPicture(picture);
}
void GameHeader::SetLevel(int level) { Fill(_levelContainer, _levelCount, std::to_string(level)); }
void GameHeader::OnPressCloseButton() { Press(_onPressBack); }
void GameHeader::OnPressSettingsButton() { Press(_onPressSettings); }

void SkipTutorial::Show(Action onPressBackBttn, Colour color)
{
    _edge->SetTint(color);
    _onPressBackBttn = std::move(onPressBackBttn);
}

void SkipTutorial::OnPressBackButton() { Press(_onPressBackBttn); }
void BaseSingleActionBehaviour::OnPressMethod() { Press(_onClick); }
