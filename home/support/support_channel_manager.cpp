#include "home/support/support_channel_manager.h"
#include "engine/scene/scenes.h"
#include "home/support/support_channel.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/scene_manager.h"
#include <algorithm>

COMPONENT(SupportChannelManager);

void SupportChannelManager::OnStart()
{
    Scenes::Loaded.Add(this, [this](std::string_view scene) { OnSceneLoaded(scene); });
    QirelUtility::_studentForgotten.Add(this, [this] { Reset(); });
}

void SupportChannelManager::OnSceneLoaded(std::string_view scene)
{
    if (scene != "SplashScene")
        _support->SetShown(_canEnable && IsSupportedScene());
}

bool SupportChannelManager::IsSupportedScene()
{
    constexpr std::string_view scenes[] = {"DeliverablesScene",  "GuidedReadingScene", "WorksheetScene",
                                           "FreeplayCategories", "FreeplayContents",   "DeliverablesReportScene",
                                           "GamesPathScene"};
    const ISceneLoader* top = SceneManager::_instance().Peek();
    return top && std::ranges::count(scenes, top->_sceneName);
}
