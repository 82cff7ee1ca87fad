#include "games/shoot_theball/level_manager.h"
#include "engine/scene/needed.h"
#include "engine/ui/button.h"
#include "games/kit/levels.h"
#include "games/shoot_theball/game_manager.h"
#include <algorithm>

namespace shoot_theball {

void LevelManager::OnCreate()
{
    Singleton::OnCreate();
    for (int index = 0; LevelNode & level : _levels) {
        level._index = index++;
        level.Load();
    }
}

Maybe<LevelNode> LevelManager::getLevelNode(int levelIndex)
{
    const auto found = std::ranges::find(_levels, levelIndex, &LevelNode::_levelIndex);
    return Maybe(found == _levels.end() ? nullptr : &*found);
}

void LevelManager::UpdateLevelNode(int levelIndex, const LevelNode& result)
{
    if (LevelNode* level = getLevelNode(levelIndex)) {
        level->_isComplete = result._isComplete;
        level->_starsCompletedCount = result._starsCompletedCount;
        level->Save();
    }
}

void LevelManager::unLockLevel(int levelIndex)
{
    if (LevelNode* level = getLevelNode(levelIndex)) {
        level->_isLock = false;
        level->Save();
    }
}

int LevelManager::getLastLevelIndex() const
{
    const auto open =
        std::find_if(_levels.rbegin(), _levels.rend(), [](const LevelNode& level) { return !level._isLock; });
    return open == _levels.rend() ? _mainMenuIndex : open->_levelIndex;
}

void LevelManager::SetRunning(bool running)
{
    Time::Scale = running ? 1 : 0;
    if (GameManager* level = FirstInScene<GameManager>())
        level->setEnable(running);
}

/// Sells the level's walkthrough once, and shows it freely afterwards.
class HintNode final : public Component {
    void OnStart() override
    {
        _walkthrough->Hide();
        _costText->SetNumber(_cost);
        _costText->SetShown(_cost > 0 && !Level()._hinted);
    }
    void onClick()
    {
        if (!Level()._hinted && !_coinManager->Buy(_cost))
            return;
        Level()._hinted = true;
        Level().Save();
        _costText->Hide();
        _walkthrough->Show();
    }
    static LevelNode& Level() { return *LevelManager::instance()->getLevelNode(*CURRENT_LEVEL); }

    Needed<Object> _walkthrough;
    Needed<Text> _costText;
    Needed<CoinManager> _coinManager;
    int _cost = 0;
    DESCRIBE(HintNode, Component, _walkthrough, _costText, _coinManager, _cost, onClick)
};

/// Put this on an object with a LevelTile. The tile then shows a lock, or the stars that the child has won.
class LevelNode_UI final : public Component {
    void OnStart() override
    {
        const LevelNode* level =
            LevelManager::instance() ? LevelManager::instance()->getLevelNode(_levelIndex) : nullptr;
        if (!level)
            return Hide();
        Get<LevelTile>()->SetUp(_levelIndex + 1, level->_isLock ? LevelTile::Locked : level->_starsCompletedCount);
    }

    int _levelIndex = 0;
    DESCRIBE(LevelNode_UI, Component, _levelIndex)
};

COMPONENT(LevelManager);
COMPONENT(HintNode);
COMPONENT(LevelNode_UI);

}
