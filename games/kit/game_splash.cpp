#include "games/kit/game_splash.h"
#include "games/host/sound/audio_controller.h"
#include "shell/language/localized_text.h"
#include <cctype>

COMPONENT(GameSplash);

void GameSplash::OnCreate()
{
    if (_game.empty())
        return;
    Sound voice;
    voice.FromText("Games/Kit/made/" + _game);
    AudioController::Current().OfferTitle(voice);
}

void GameSplash::OnStart()
{
    if (_game.empty())
        return;
    std::string key = "KEY_";
    for (const char letter : _game)
        key += char(std::toupper(letter));
    _name->SetText(Localized(key));
    _goal->SetText(Localized(key + "_GOAL"));
}

void GameSplash::SayAgain() const { AudioController::Current().PlayTitle(); }
