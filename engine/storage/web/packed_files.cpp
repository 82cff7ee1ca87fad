#include "engine/storage/packed_files.h"
#include "engine/scene/data.h"
#include "engine/scene/frame.h"
#include "engine/scene/web/browser.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include <utility>

namespace engine {

namespace {
struct Fetching {
    Js _errand;
    Ref<Component> _owner;
    Function<void(bool)> _listener;
};
std::vector<Fetching> fetchings;

void Report()
{
    for (Fetching& fetching : std::exchange(fetchings, {}))
        if (!fetching._errand["isOver"].as<bool>())
            fetchings.push_back(std::move(fetching));
        else if (fetching._owner)
            Guarded(fetching._owner.Get(), [&] { fetching._listener(fetching._errand["isComplete"].as<bool>()); });
}
const FramePart reporting{Phase::Due, 0, &Report};
}

void PackedFiles::Fetch(const Component& owner, const std::vector<std::string>& names, Function<void(bool)> listener)
{
    std::string text;
    for (const std::string& name : names) {
        const std::string path = AssetPath(name + ".json");
        // A bundle's file needn't be downloaded. But its text can name files of the app that must be, so the script
        // gets this text instead of the file's name.
        std::string ofBundle;
        text += (!path.starts_with(AssetFolder) && Files::Read(path, ofBundle) ? ofBundle : name) + " ";
    }
    const Js errand = Script("packedFiles").call<Js>("begin", text);
    if (errand["isOver"].as<bool>())
        return listener(true);
    fetchings.push_back({errand, &owner, std::move(listener)});
}

int PackedFiles::LateComers() { return Script("packedFiles")["lateComers"].as<int>(); }

}
