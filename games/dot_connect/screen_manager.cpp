#include "engine/motion/tween.h"
#include "engine/scene/needed.h"
#include "engine/ui/slider.h"
#include "games/dot_connect/game_manager.h"
#include "games/host/sound/audio_controller.h"
#include "games/kit/levels.h"
#include "shell/language/localization_service.h"

namespace dotconnect {

static GameManager& Game() { return *GameManager::Instance(); }

/// A pack's card. It shows how far the child has come in the pack, or how many stars open it.
class PackListItem final : public Component {
public:
    void SetUp(const PackInfo& pack)
    {
        const bool isLocked = Game().IsPackLocked(pack);
        Find<Text>("Name")->SetText(LocalizationService::Localize(pack.packName));
        Find("Lock")->SetShown(isLocked);
        Find<Text>("Lock/Price/Number")->SetNumber(pack.unlockStarsAmount);
        Find("Progress")->SetShown(!isLocked);
        Find<Slider>("Progress/Meter")->Set(Game().GetPackProgress(pack));
        Find<Text>("Progress/Count")
            ->SetText(std::to_string(Game().GetNumCompletedLevels(pack)) + "/" +
                      std::to_string(pack.levelFiles.size()));
    }

    DESCRIBE(PackListItem, Component)
};

/// Shows the list of packs, or the list of one pack's levels. Either one covers the grid until a level starts.
class ScreenManager final : public Component {
    void OnCreate() override
    {
        Game().LevelStarted.Add(this, [this] { ShowOnly(nullptr); });
        Game().StarsIncreased.Add(this, [this] { Tween::Punch(*_stars, 0.2f); });
        for (LevelTile* tile : _levels->Owner().GetAllBelow<LevelTile>(Hidden::Too)) // a level has one star to win
            for (const char* star : {"Stars/Star1", "Stars/Star3"})
                tile->Find(star)->Hide();
    }

    void ShowOnly(const Object* list)
    {
        for (const Ref<Object>& one : {_packList, _levelList})
            one->SetShown(one.Get() == list);
        _levelNumber->SetShown(!list);
    }

    void OnListsPressed()
    {
        if (gameGrid->IsIdle())
            ShowPacks();
    }

    void ShowPacks()
    {
        ShowOnly(_packList.Get());
        for (size_t i = 0; i < _packs.size(); ++i)
            _packs[i]->SetUp(Game().Packs().at(i));
    }

    void PackSelected(int index)
    {
        if (Game().IsPackLocked(Game().Packs().at(size_t(index)))) {
            Tween::Punch(*_packs.at(size_t(index))->Find("Lock"), 0.25f);
            return AudioController::Current().PlayError();
        }
        ShowLevels(Game().Packs().at(size_t(index)));
    }

    void ShowLevels(const PackInfo& pack)
    {
        _listed = &pack;
        std::vector<int> stars;
        for (const LevelData& level : Game().LevelDatas(pack))
            stars.push_back(Game().IsLevelLocked(level) ? LevelTile::Locked : Game().HasEarnedStar(level) ? 3 : 0);
        ShowOnly(_levelList.Get());
        _levels->Fill(std::move(stars));
    }

    void LevelSelected(int index) { Game().StartLevel(*_listed, index); }
    void BackToGame() { ShowOnly(nullptr); }

    /// A popup that is shown after a level can call this when it closes. The host's popup, which the game uses,
    /// doesn't.
    void OnLevelCompletePopupClosed(std::string_view action)
    {
        if (action == "next_level")
            Game().NextLevel();
        else if (action == "replay")
            Game().ReplayLevel();
        else if (action == "back_to_level_list")
            ShowLevels(Game().ActivePackInfo());
        else if (action == "back_to_bundle_list")
            ShowPacks();
    }

    Needed<GameGrid> gameGrid;
    Needed<Object> _levelNumber;
    Ref<Object> _stars;
    Ref<Object> _packList, _levelList;
    std::vector<Ref<PackListItem>> _packs;
    Needed<LevelPages> _levels;
    Maybe<const PackInfo> _listed;

    DESCRIBE(ScreenManager, Component, gameGrid, _packList, _levelList, _stars, _levelNumber, _packs, _levels,
             OnListsPressed, ShowPacks, PackSelected, LevelSelected, BackToGame, OnLevelCompletePopupClosed)
};

COMPONENT(PackListItem);
COMPONENT(ScreenManager);

}
