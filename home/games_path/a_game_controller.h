#pragma once
#include "backend/records/games_path.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
class Image;
class Text;
}
class ImageCache;

/// The place of one game on the path. It shows the game's icon, the stars that the child still needs to open the game,
/// and the best player. The icon fills with colour as the child earns these stars.
class AGameController final : public Component {
public:
    using AGame = qirelora::games::rewards::AGame;

    void PopulateGame(const AGame& game, Function<void(AGameController&)> onGameIconClick);
    void LoadIcons();
    bool HasIcons() const { return _awaited == 0; } // false while icons are being fetched
    /// Shows how many stars the child still needs to unlock this game. Call this only for a locked game that follows
    /// an open one.
    void SetUnlockUI(const AGame& game);
    void OnClickGameIcon();

    AGame _aGame;

private:
    void PopulateBestPlayer(const qirelora::games::rewards::APlayer& player);
    static std::string ReplaceDevUrlWithBucketUrl(std::string_view url);
    void HideCovered();
    void LoadIcon(const Ref<Image>& icon, std::string_view url);

    Needed<Image> _iconActive;
    Ref<Image> _iconInActive;
    Needed<Object> _lock;
    Needed<Object> _topLeaderUI;
    Needed<Object> _starsRequiredToUnlockUI;
    Needed<Text> _starsRequiredToUnlockTxt;
    Needed<ImageCache> _topPlayerProfileIcon;
    Needed<Text> _coinsCountTxt;
    Needed<Text> _playerNameTxt;
    Needed<Button> _thisBtn;
    Function<void(AGameController&)> _onGameIconClick;
    int _awaited = 0; // how many icons are still being fetched

    DESCRIBE(AGameController, Component, _iconActive, _iconInActive, _lock, _topLeaderUI, _starsRequiredToUnlockUI,
             _starsRequiredToUnlockTxt, _topPlayerProfileIcon, _coinsCountTxt, _playerNameTxt, _thisBtn,
             OnClickGameIcon)
};
