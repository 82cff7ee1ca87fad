#pragma once
#include <memory>
#include <string>
#include <utility>
#include <vector>

/// One scene on the child's way through the app. May carry what the scene's screen needs.
class ISceneLoader {
public:
    ISceneLoader(std::string sceneName, bool clearsStack) : _sceneName(std::move(sceneName)), _clearsStack(clearsStack)
    {}
    virtual ~ISceneLoader() = default;
    const std::string _sceneName;
    const bool _clearsStack; // true: there is no way back from this scene
};

/// The way from the home screen to the present scene: SceneManager::_instance().PushScene(StudentScene());
class SceneManager {
public:
    static SceneManager& _instance();
    Event<> _sceneMissing; // the app has no scene of the name that was pushed

    /// Loads the scene behind the loading picture, which the new scene's screen removes when it is ready. If the app
    /// has no such scene, it raises _sceneMissing and stays.
    template <class Loader>
    void PushScene(Loader sceneLoader)
    {
        Push(std::make_unique<Loader>(std::move(sceneLoader)));
    }
    void Push(std::unique_ptr<ISceneLoader> sceneLoader);
    void Unload();   // back to the previous scene or, if there is none, to the app's first scene
    void LeaveAll(); // at once; until the next push, only LoadingScene is there, behind the loading picture

    ISceneLoader* Peek() const; // null if nothing was pushed
    template <class Loader>
    Loader& Peek() const // throws if the scene on top is of another type
    {
        return dynamic_cast<Loader&>(Top());
    }

private:
    ISceneLoader& Top() const;
    std::vector<std::unique_ptr<ISceneLoader>> _loaderStack;
};
