#include "engine/scene/scenes.h"
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include <fstream>
#include <utility>

namespace engine {

namespace {
std::string requestedScene, currentScene;
}

void Scenes::Load(std::string_view name) { requestedScene = name; }
std::string_view Scenes::Current() { return currentScene; }

const std::vector<std::string>& Scenes::All()
{
    static const std::vector<std::string> names = [] {
        std::vector<std::string> read;
        std::ifstream file(AssetPath("Scenes/List.txt"));
        for (std::string name; std::getline(file, name);)
            if (!name.empty())
                read.push_back(name);
        return read;
    }();
    return names;
}
void Scenes::Load(size_t index)
{
    if (index < All().size())
        Load(All()[index]);
    else
        LogError("there is no scene {}", index);
}

void Scenes::Leave()
{
    World::DestroyRoots();
    Left.Raise();
}

void World::ChangeScene()
{
    if (requestedScene.empty())
        return;
    const std::string name = std::exchange(requestedScene, {});
    ChooseShape();
    const Object* roots = Packed("Scenes/" + name);
    if (!roots)
        return LogError("there is no scene {}", name);
    DestroyScene();
    Scenes::Left.Raise();
    currentScene = name;
    SceneStart = Time::Now();
    FirstOfScene = NextSerial;
    CopyChildren(*roots, Root());
    Scenes::Loaded.Raise(name);
    RunStarts();
}

}
