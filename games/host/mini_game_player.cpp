#include "games/host/mini_game_player.h"
#include "backend/services/metadata_service.h"
#include "content/progress/content_play_progress_handler.h"
#include "shell/boot/app_launcher.h"
#include "shell/screens/splash_ui.h"
#include "shell/screens/ui_manager.h"
#include <fmt/format.h>

COMPONENT(MiniGamePlayer);

std::string MiniGamePlayer::IdOf(AllGamesNames game)
{
    // The oldest games have a short name in their id; the later ones are only numbered.
    static constexpr std::string_view Named[] = {"ZV",  "RG", "PFP", "SAS", "SR",  "HO",   "AER", "FD",
                                                 "PMK", "CF", "IR",  "HS",  "SKP", "U2DC", "BS",  "CSP"};
    const int number = int(game);
    if (number < 1 || number > int(AllGamesNames::OneTapSoccer))
        return {};
    return fmt::format("GP{}{:02}", number <= int(std::size(Named)) ? Named[number - 1] : "00", number);
}

void MiniGamePlayer::OnStart()
{
    if (AppLauncher* launcher = AppLauncher::instance())
        launcher->WhenDataReady(this, [this] { OnPlayerReady(); });
}

void MiniGamePlayer::OnPlayerReady() { UIManager::DestroyUI<SplashUI>(); }

void MiniGamePlayer::PlayGame()
{
    _testInputParams._contentId = IdOf(_gameToTest);
    PlayContent(_testInputParams);
}

void MiniGamePlayer::PlayContent(const GamePlayParams& inputParams)
{
    if (inputParams._contentId.empty())
        return;
    Log("MiniGamePlayer : PlayContent : {}", inputParams._contentId);
    if (const auto* content = Metadata().GetContentMetadata(inputParams._contentId))
        ContentPlayProgressHandler::GetHandler(*content, {}, inputParams).Play();
}
