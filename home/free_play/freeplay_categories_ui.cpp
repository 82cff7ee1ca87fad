#include "home/free_play/freeplay_categories_ui.h"
#include "backend/services/student_service.h"
#include "core/extensions/collections.h"
#include "home/free_play/freeplay_content_list_adapter.h"
#include "home/free_play/freeplay_item.h"
#include "shell/header/app_header_new.h"
#include "shell/popups/network_watch.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"

COMPONENT(FreeplayCategoriesUI);

void FreeplayCategoriesUI::OnStart()
{
    _userSelectedAgeGroup = _userSelectedAlphabetGroup = 0;
    FreeplayContentListAdapter::normalizedScrollPos = 1;
    School()._archiveReceiveEvent.Add(this, [this](bool success, const FreePlayDTO* groups, ErrorType error) {
        OnArchivesReceived(success, groups, error);
    });
    LoadPageData();
}

void FreeplayCategoriesUI::LoadPageData()
{
    UIManager::LoadUI<AppHeaderNew>();
    UIManager::LoadUI<LoadingUI>();
    School().GetArchives();
}

void FreeplayCategoriesUI::OnFocus(bool focus)
{
    if (focus)
        School().GetArchives();
}

void FreeplayCategoriesUI::OnArchivesReceived(bool success, const FreePlayDTO* groups, ErrorType error)
{
    if (!success)
        return ShowFailure(error);
    while (_container->ChildCount())
        _container->Child(0).Destroy();
    if (groups)
        for (const auto& category : groups->_category)
            AddTile(category);
    _noFreePlayCategoryMsg->SetShown(!_container->ChildCount());
    UIManager::DestroyUI<LoadingUI>();
    if (!IsErrorNone(error))
        NetworkWatch::Stay(*this, error, [] { School().GetArchives(); });
}

void FreeplayCategoriesUI::AddTile(const Category& category)
{
    const Colour colour = InTurn(_colours, _container->ChildCount());
    Object& tile = Copy(_categoryPrefab->Owner(), _container.Get());
    tile._name = Name(category._id);
    tile.Get<FreeplayItem>()->SetData(category, colour);
}

void FreeplayCategoriesUI::ShowFailure(ErrorType error)
{
    if (!IsErrorNetwork(error))
        UIManager::DestroyAllUIs();
    QirelUtility::ShowPageFailure(error, While(this, [this] { LoadPageData(); }),
                                  While(this, [] { SceneManager::_instance().PushScene(StudentScene()); }));
}
