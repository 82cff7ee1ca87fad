#pragma once
#include <memory>
#include <string>
#include <utility>
#include <vector>

/// One scene on the child's way through the app. Derived classes can contain data that the scene needs.
class ISceneLoader {
public:
    ISceneLoader(std::string sceneName, bool clearsStack) : _sceneName(std::move(sceneName)), _clearsStack(clearsStack)
    {}
    virtual ~ISceneLoader() = default;
    const std::string _sceneName;
    const bool _clearsStack; // true: there is no way back from this scene
};

/// Opens scenes, and remembers the child's way from the home screen to the present one, so that the child can go back:
/// SceneManager::_instance().PushScene(StudentScene());
class SceneManager {
public:
    static SceneManager& _instance();
    Event<> _sceneMissing; // raised if the app has no scene with the name that was pushed

    /// Loads a scene behind the loading picture. The new scene has to remove that picture when it is ready. If there is
    /// no such scene, this raises _sceneMissing, and the present scene stays.
    template <class Loader>
    void PushScene(Loader sceneLoader)
    {
        Push(std::make_unique<Loader>(std::move(sceneLoader)));
    }
    void Push(std::unique_ptr<ISceneLoader> sceneLoader);
    void Unload();   // back to the previous scene or, if there is none, to the app's first scene
    void LeaveAll(); // ends all scenes at once; until the next push, the child sees the loading picture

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
