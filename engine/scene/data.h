#pragma once
#include "object.h"

namespace engine {

/// Returns a packed object (a prefab in JSON). `name` is the path of its file below assets/, without ".json". The
/// packed object itself is never shown: make a Copy() of it. Returns null, with an error line in the log, if there is
/// no such file. On a wide screen, the object has the changes that its file lists under "wide".
Object* Packed(std::string_view name);

/// Like Packed(), for a name that comes from a bundle (downloaded content). It also returns null if one of the bundle's
/// files has a mistake, or if bundles may not use the object. For example, they can't show the app's own screens for
/// signing in.
Object* PackedForBundle(std::string_view name);

/// Makes a packed object from JSON text, for bundles and tests. From now on, Packed() finds it by this name.
Object* Pack(std::string_view name, std::string_view json);

/// Returns the component of type T in a packed object. Use it for components that only hold data: you can read them
/// without copying the object into the world. Example: Packed<Levels>("Games/happy_stack/Levels")
template <class T>
const T* Packed(std::string_view name)
{
    const Object* packed = Packed(name);
    return packed ? packed->Get<T>() : nullptr;
}

/// Copies all objects of a scene into the world. Returns false, with an error line in the log, if there is no such
/// file.
bool MakeScene(std::string_view name);

/// Reads every data file twice, with and without its changes for wide screens, and returns the mistakes. Each line
/// names the file, the object, the member and the mistake.
std::vector<std::string> CheckAllData();

const std::vector<std::string>& DataErrors(); // the mistakes found so far in the files that were read
void ForgetPacked();                          // forgets all packed objects and all data errors

/// Returns the full path of a file in assets/ or in a bundle. `file` is its path below assets/ or below the bundle's
/// folder, such as "Games/paper_plane/plane.png".
std::string AssetPath(std::string_view file);
/// Lets the app find the files of a bundle. `folder` is laid out like assets/ and ends in "/". A bundle can add files,
/// but can't replace any of the app's own. If several bundles have a file of the same name, the bundle added last is
/// used.
void AddAssets(std::string folder);
/// Undoes AddAssets(), and forgets all packed objects that were made from the bundle's files.
void RemoveAssets(const std::string& folder);

extern std::string AssetFolder;
/// Returns where a file or folder of this project is, whatever folder the program was started in. `path` is relative to
/// the project's main folder, as in "school/servers.json".
std::string OwnPath(const std::string& path);
/// Whether data files are read with their changes for wide screens. The engine sets this to fit the screen's shape.
extern bool WideScreen;

}
