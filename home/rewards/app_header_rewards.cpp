#include "home/rewards/app_header_rewards.h"
#include "backend/services/student_service.h"
#include "engine/text/text.h"
#include "home/rewards/reward_system_listener.h"
#include "shell/screens/scene_manager.h"

COMPONENT(AppHeaderRewards);

void AppHeaderRewards::OnStart()
{
    const ISceneLoader* scene = SceneManager::_instance().Peek();
    if (_star)
        _star->SetShown(scene && scene->_sceneName == "DeliverablesScene");
    if (auto rewards = RewardSystemListener::instance())
        rewards->_updateUIEvent.Add(this, [this] { UpdateRewardsUI(); });
}

void AppHeaderRewards::UpdateRewardsUI()
{
    if (const auto& rewards = School()._studentReward)
        _totalEarndStars->SetNumber(rewards->_previousMonthsStars + rewards->_currentMonthStars);
}
