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

/// Opens scenes, and remembers through which scenes the child has come, so that the child can go back. To open a scene,
/// write for example SceneManager::_instance().PushScene(StudentScene()).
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
    void Unload(); // goes back to the previous scene or, if there is none, to the app's first scene
    /// Immediately ends the present scene, and forgets the scenes before it. The child sees the loading picture until
    /// you push another scene.
    void LeaveAll();

    ISceneLoader* Peek() const; // the present scene; null if no scene was pushed yet
    template <class Loader>
    Loader& Peek() const // throws if the present scene is of another type
    {
        return dynamic_cast<Loader&>(Top());
    }

private:
    ISceneLoader& Top() const;
    std::vector<std::unique_ptr<ISceneLoader>> _loaderStack;
};
