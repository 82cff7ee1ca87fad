#pragma once
#include "object.h"

namespace engine {

/// A packed object by its name below assets/: read once, copied often. None and an error line if there is no such file.
/// On a wide screen it has its second form, if the file describes one.
Object* Packed(std::string_view name);

/// The same as a bundle asks for it. None and an error line also if the bundle's own files have a mistake, or if it is
/// one of the app's screens that sign in, send or store.
Object* PackedForBundle(std::string_view name);

/// The same from a text in memory, for bundles and tests. From now on it has this name.
Object* Pack(std::string_view name, std::string_view json);

/// A data asset, which is read and never copied: Packed<Levels>("Games/happy_stack/Levels")
template <class T>
const T* Packed(std::string_view name)
{
    const Object* packed = Packed(name);
    return packed ? packed->Get<T>() : nullptr;
}

/// Copies all roots of a scene into the world. No and an error line if there is no such file.
bool MakeScene(std::string_view name);

/// Reads every file, in both forms. Each line names file, object, member and mistake.
std::vector<std::string> CheckAllData();

const std::vector<std::string>& DataErrors();
void ForgetPacked(); // and the errors

/// Full path of a packed file by its name with ending, "Games/paper_plane/plane.png".
std::string AssetPath(std::string_view file);
/// Folders of bundles, laid out like assets/, with "/" at their end. They add files and replace none of the app's;
/// among them the last one comes first. When one is removed, what was read with its help is forgotten.
void AddAssets(std::string folder);
void RemoveAssets(const std::string& folder);

extern std::string AssetFolder;
/// A file or folder of the program's own project, wherever the program was started.
std::string OwnPath(const std::string& path);
extern bool WideScreen; // the form that packed objects have; follows the screen

}
