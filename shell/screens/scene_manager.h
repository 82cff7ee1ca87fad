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
    const bool _clearsStack; // it is the beginning of a way
};

/// The way from the home screen to the present scene: SceneManager::_instance().PushScene(StudentScene());
class SceneManager {
public:
    static SceneManager& _instance();
    Event<> _sceneMissing; // the app has no scene of the name that was pushed

    /// Loads it behind the loading picture, which the new scene's screen removes when it is ready. If the app has no
    /// such scene, it says so and stays.
    template <class Loader>
    void PushScene(Loader sceneLoader)
    {
        Push(std::make_unique<Loader>(std::move(sceneLoader)));
    }
    void Push(std::unique_ptr<ISceneLoader> sceneLoader);
    void Unload();   // back to the scene before; from the last one to the app's first
    void LeaveAll(); // now; until somebody pushes another scene, there is only a meadow behind the loading picture

    ISceneLoader* Peek() const; // none: nothing was pushed
    template <class Loader>
    Loader& Peek() const // throws when another one is on top
    {
        return dynamic_cast<Loader&>(Top());
    }

private:
    ISceneLoader& Top() const;
    std::vector<std::unique_ptr<ISceneLoader>> _loaderStack;
};
