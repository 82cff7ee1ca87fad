#include "home/games_path/a_game_controller.h"
#include "backend/records/login.h"
#include "core/pictures/image_cache.h"
#include "core/pictures/image_download_handler.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "shell/header/app_header_new.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>

COMPONENT(AGameController);

using namespace qirelora::games::rewards;

void AGameController::PopulateGame(const AGame& game, Function<void(AGameController&)> onGameIconClick)
{
    _onGameIconClick = std::move(onGameIconClick);
    _aGame = game;
    if (game._bestPlayer && game._bestPlayer->_score > 0)
        PopulateBestPlayer(*game._bestPlayer);

    const bool isOpen = game._status != AGameStatus::LOCKED;
    _starsRequiredToUnlockUI->Hide();
    _iconActive->SetFill(isOpen ? 1 : 0);
    _iconActive->SetOpacity(isOpen ? 1 : 0.4f); // SetUnlockUI() fills a locked game's icon with faint colour
    _lock->SetShown(!isOpen);
    _thisBtn->SetUsable(isOpen);
    HideCovered();
}

/// Hides the grey icon of an open game, to save graphics memory: the coloured icon covers it. The grey icon is hidden
/// even while the coloured one is still being fetched. Otherwise the open game would look locked.
void AGameController::HideCovered()
{
    const bool hasColour = _iconActive->Shown() || !HasIcons();
    _iconInActive->SwitchOn(!(hasColour && _iconActive->Fill() == 1 && _iconActive->Opacity() == 1));
}

void AGameController::LoadIcons()
{
    LoadIcon(_iconActive, _aGame._gameActiveStateIcon);
    LoadIcon(_iconInActive, _aGame._gameInactiveStateIcon);
    HideCovered();
}

void AGameController::LoadIcon(const Ref<Image>& icon, std::string_view url)
{
    ImageDownloadHandler* pictures = ImageDownloadHandler::instance();
    if (!icon || !pictures || url.empty())
        return;
    ++_awaited;
    pictures->GetImage({ReplaceDevUrlWithBucketUrl(url),
                        While(this, [this, icon](const Texture& picture, std::string_view, ErrorType) {
                            --_awaited;
                            if (icon && picture)
                                icon->SetTexture(picture);
                            HideCovered();
                        })});
}

/// The school's list may name another server for the files than the one in use.
std::string AGameController::ReplaceDevUrlWithBucketUrl(std::string_view url)
{
    constexpr std::string_view End = ".com";
    const size_t end = url.find(End);
    if (end == std::string_view::npos)
        return std::string(url);
    return StorageAddresses::BucketUrl + std::string(url.substr(std::min(end + End.size() + 1, url.size())));
}

void AGameController::PopulateBestPlayer(const APlayer& player)
{
    _topLeaderUI->Show();
    _playerNameTxt->SetText(player._name);
    _coinsCountTxt->SetText(std::to_string(player._score));
    if (!player._profileIcon.empty())
        _topPlayerProfileIcon->LoadImage(Profile::AvatarUrl(player._profileIcon), true);
}

void AGameController::SetUnlockUI(const AGame& game)
{
    const AppHeaderNew* header = UIManager::GetUI<AppHeaderNew>();
    const int earned = header ? header->_totalEarnedStars : 0;
    _starsRequiredToUnlockUI->Show();
    _starsRequiredToUnlockTxt->SetText(std::to_string(std::max(0, game._starsRequiredToUnlock - earned)));
    if (earned < game._starsRequiredToUnlock)
        _iconActive->SetFill(float(earned) / float(game._starsRequiredToUnlock));
}

void AGameController::OnClickGameIcon()
{
    const auto open = [this] {
        if (_onGameIconClick)
            _onGameIconClick(*this);
    };
    QirelUtility::IfConnected(*this, open, [this] {
        QirelUtility::ShowNoWifiPopup(While(this, [this] { OnClickGameIcon(); }), While(this, [] {}));
    });
}
