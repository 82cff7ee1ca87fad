#pragma once
#include "object.h"

namespace engine {

/// Returns a packed object (a prefab in JSON) by its name below assets/. Its file is read once; copy the object to show
/// it. Returns null, with an error line in the log, if there is no such file. On a wide screen the object has its
/// "wide" form, if the file describes one.
Object* Packed(std::string_view name);

/// Like Packed(), for a name that comes from a bundle (downloaded content). It also returns null if the bundle's own
/// files have a mistake, or if bundles may not use the object: they can't show the app's own screens that sign in, send
/// or store something.
Object* PackedForBundle(std::string_view name);

/// Makes a packed object from a text in memory, for bundles and tests. From now on Packed() finds it by this name.
Object* Pack(std::string_view name, std::string_view json);

/// Returns a component of a packed object. For components that only hold data, and so are read without being copied
/// into the world: Packed<Levels>("Games/happy_stack/Levels")
template <class T>
const T* Packed(std::string_view name)
{
    const Object* packed = Packed(name);
    return packed ? packed->Get<T>() : nullptr;
}

/// Copies all outermost objects of a scene into the world. Returns false, with an error line in the log, if there is no
/// such file.
bool MakeScene(std::string_view name);

/// Reads every data file, in its normal and its "wide" form, and returns the mistakes. Each line names file, object,
/// member and mistake.
std::vector<std::string> CheckAllData();

const std::vector<std::string>& DataErrors(); // the mistakes found so far in the files that were read
void ForgetPacked();                          // forgets all packed objects and all data errors

/// Full path of a file in assets/ or a bundle, by its name with ending: "Games/paper_plane/plane.png".
std::string AssetPath(std::string_view file);
/// Adds the folder of a bundle, laid out like assets/ and ending in "/". It can add files, but replace none of the
/// app's. The folder added last is searched first. Removing a folder also forgets everything that was read with its
/// help.
void AddAssets(std::string folder);
void RemoveAssets(const std::string& folder);

extern std::string AssetFolder;
/// The full path of a file or folder of this project, wherever the program was started.
std::string OwnPath(const std::string& path);
extern bool WideScreen; // whether packed objects are read in their "wide" form; follows the screen

}
