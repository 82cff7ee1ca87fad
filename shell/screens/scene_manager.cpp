#include "shell/screens/scene_manager.h"
#include "engine/scene/data.h"
#include "engine/scene/scenes.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include "shell/screens/way_out.h"
#include <stdexcept>

SceneManager& SceneManager::_instance()
{
    static SceneManager manager;
    return manager;
}

ISceneLoader* SceneManager::Peek() const { return _loaderStack.empty() ? nullptr : _loaderStack.back().get(); }

ISceneLoader& SceneManager::Top() const
{
    if (_loaderStack.empty())
        throw std::logic_error("no scene was pushed");
    return *_loaderStack.back();
}

static void LoadBehindPicture(const ISceneLoader& loader)
{
    UIManager::LoadUI<LoadingUI>();
    WayOut::Offer(nullptr);
    Scenes::Load(loader._sceneName);
}

void SceneManager::Push(std::unique_ptr<ISceneLoader> sceneLoader)
{
    if (!Packed("Scenes/" + sceneLoader->_sceneName)) { // better to stay here than behind the loading picture for ever
        UIManager::DestroyUI<LoadingUI>();
        return _sceneMissing.Raise();
    }
    if (sceneLoader->_clearsStack)
        _loaderStack.clear();
    // A content item takes the place of the one before: the way back leads to the list that both came from.
    if (dynamic_cast<ContentScene*>(Peek()) && dynamic_cast<ContentScene*>(sceneLoader.get()))
        _loaderStack.pop_back();
    _loaderStack.push_back(std::move(sceneLoader));
    LoadBehindPicture(*Peek());
}

void SceneManager::LeaveAll()
{
    _loaderStack.clear();
    Scenes::Leave();
    PushScene(LoadingScene());
}

void SceneManager::Unload()
{
    if (Peek())
        _loaderStack.pop_back();
    if (dynamic_cast<LoadingScene*>(Peek()))
        _loaderStack.pop_back();
    if (Peek())
        LoadBehindPicture(*Peek());
    else
        Scenes::Load(0);
}
