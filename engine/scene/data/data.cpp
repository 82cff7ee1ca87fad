#include "reader.h"
#include <algorithm>
#include <filesystem>
#include <unordered_map>

namespace engine {

// Finds the data files, and keeps what was read from them.

std::string OwnPath(const std::string& path)
{
    std::error_code none;
    const auto program = std::filesystem::read_symlink("/proc/self/exe", none);
    const auto own = program.parent_path().parent_path() / path;
    const bool isElsewhere = std::filesystem::exists(own, none) && !std::filesystem::equivalent(own, path, none);
    return isElsewhere ? own.string() : path;
}

std::string AssetFolder = OwnPath("assets/");
bool WideScreen = false;

namespace {
/// What was read from one file. Other files may use it.
struct ReadFile {
    Object* _root = nullptr;
    /// The root, and the changed copies that references such as { "use": "Kit/Card", "hidden": true } ask for.
    std::vector<Object*> _kept;
    /// The folders given to AddAssets() that contain this file or something that it uses.
    std::vector<std::string> _folders;
    size_t _weight = 0; // roughly how many bytes it takes in memory
    bool _isOfBundle = false;
    bool _hasMistakes = false; // in this file, or in a file of a bundle that it uses
    bool _isAppsOwn = false;   // this file, or one that it uses, has components that no bundle may have
};

// HeaviestBundle is generous: the largest games need a fiftieth of it.
constexpr size_t HeaviestBundle = 128 << 20, WeightOfObject = 400;
constexpr size_t DeepestUse = 32, DeepestJson = 128;

std::unordered_map<std::string, ReadFile> packed[2];     // for narrow and wide screens, by full path
std::vector<std::string> addedFolders;                   // the last is searched first
std::unordered_map<std::string, size_t> weightOfFolders; // of all that has been read from them
std::unordered_map<const Object*, size_t> weightOfRoots;
std::vector<std::string> errors;
std::vector<std::pair<std::string, ReadFile*>> loading; // files being read, with full paths; each uses the next
}

static bool isChecking = false; // if not, mistakes are logged at once
void AddDataError(std::string line)
{
    if (!isChecking)
        LogError("{}", line);
    errors.push_back(std::move(line));
    if (!loading.empty() && loading.back().second->_isOfBundle)
        for (auto& [path, file] : loading)
            file->_hasMistakes = true;
}
const std::vector<std::string>& DataErrors() { return errors; }
Object* KeepPacked(Object* root) { return loading.back().second->_kept.emplace_back(root); }

void NoteAppsOwn()
{
    for (auto& [path, file] : loading)
        file->_isAppsOwn = true;
}

static bool AddWeight(size_t weight)
{
    auto& [path, file] = loading.back();
    file->_weight += weight;
    if (!file->_isOfBundle)
        return true;
    size_t& ofBundle = weightOfFolders[file->_folders.front()];
    if ((ofBundle += weight) > HeaviestBundle && !file->_hasMistakes)
        AddDataError(path + ": the bundle is too large, with everything that it uses");
    return ofBundle <= HeaviestBundle;
}
bool ReserveRoomFor(const Object* copyOf) { return AddWeight(copyOf ? weightOfRoots[copyOf] : WeightOfObject); }

static void Forget(const ReadFile& file)
{
    weightOfRoots.erase(file._root);
    for (Object* root : file._kept)
        World::FreeTemplate(*root);
}
void ForgetPacked()
{
    for (auto& form : packed) {
        for (auto& [path, file] : form)
            Forget(file);
        form.clear();
    }
    weightOfFolders.clear();
    errors.clear();
}

// ---- where files are ----

/// Bundles come from outside: no name may lead out of their folder.
static bool IsInside(std::string_view name) { return !name.starts_with('/') && name.find("..") == name.npos; }

std::string AssetPath(std::string_view file)
{
    std::string own = AssetFolder + std::string(file);
    std::error_code tooLong;
    if (addedFolders.empty() || !IsInside(file) || std::filesystem::exists(own, tooLong))
        return own;
    for (size_t i = addedFolders.size(); i-- > 0;)
        if (std::string path = addedFolders[i] + std::string(file); std::filesystem::exists(path, tooLong)) {
            for (auto& [name, reading] : loading)
                reading->_folders.push_back(addedFolders[i]);
            return path;
        }
    return own;
}
void AddAssets(std::string folder) { addedFolders.push_back(std::move(folder)); }
void RemoveAssets(const std::string& folder)
{
    std::erase(addedFolders, folder);
    weightOfFolders.erase(folder);
    for (auto& form : packed)
        std::erase_if(form, [&folder](const auto& entry) {
            const auto& folders = entry.second._folders;
            const bool used = std::find(folders.begin(), folders.end(), folder) != folders.end();
            if (used)
                Forget(entry.second);
            return used;
        });
}

std::string PathOf(const Object* o)
{
    std::string path(o->NameText());
    for (o = o->Parent(); o && !o->NameText().empty(); o = o->Parent())
        path = std::string(o->NameText()) + "/" + path;
    return path;
}

std::string FindFile(std::string_view name, std::string_view endings)
{
    if (!IsInside(name))
        return {};
    for (std::error_code tooLong; !endings.empty();) {
        const std::string_view ending = endings.substr(0, endings.find(' '));
        if (std::string file = std::string(name) + std::string(ending);
            std::filesystem::exists(AssetPath(file), tooLong))
            return file;
        endings.remove_prefix(std::min(endings.size(), ending.size() + 1));
    }
    return {};
}

// ---- mistakes in the JSON itself ----

namespace ondemand = simdjson::ondemand;

static simdjson::error_code Walk(ondemand::value value)
{
    if (size_t(value.current_depth()) > DeepestJson)
        return simdjson::DEPTH_ERROR;
    ondemand::json_type type;
    if (const auto error = value.type().get(type))
        return error;
    if (type == ondemand::json_type::object) {
        ondemand::object fields;
        if (const auto error = value.get_object().get(fields))
            return error;
        for (auto each : fields) {
            ondemand::field field;
            if (const auto error = std::move(each).get(field))
                return error;
            if (const auto error = Walk(field.value()))
                return error;
        }
    } else if (type == ondemand::json_type::array) {
        ondemand::array items;
        if (const auto error = value.get_array().get(items))
            return error;
        for (auto each : items) {
            ondemand::value item;
            if (const auto error = each.get(item))
                return error;
            if (const auto error = Walk(item))
                return error;
        }
    } else if (type == ondemand::json_type::string)
        return value.get_string().error();
    else if (type == ondemand::json_type::number)
        return value.get_double().error();
    else if (type == ondemand::json_type::boolean)
        return value.get_bool().error();
    return simdjson::SUCCESS;
}

/// The fast parser doesn't tell where a mistake is, so a faulty text is read once more.
static int LineOfMistake(const simdjson::padded_string& text)
{
    ondemand::parser parser;
    ondemand::document document;
    ondemand::value root;
    const char* at = nullptr;
    if (parser.iterate(text).get(document) || document.get_value().get(root) || !Walk(root) ||
        document.current_location().get(at))
        return 1;
    return 1 + int(std::count(static_cast<const char*>(text.data()), at, '\n'));
}

// ---- reading ----

static void ReadText(const std::string& name, const simdjson::padded_string& text, ReadFile& file)
{
    if (!AddWeight(text.size() * 8)) // in memory, a single digit can become a double of 8 bytes
        return;
    simdjson::dom::parser parser;
    Json json;
    auto error = parser.allocate(text.size(), DeepestJson);
    if (error || (error = parser.parse(text).get(json)))
        AddDataError(name + ", line " + std::to_string(LineOfMistake(text)) + ": " + simdjson::error_message(error));
    else if ((file._root = DataReader(name, file._isOfBundle).Read(json)))
        weightOfRoots[file._root] = file._weight;
}

/// All files in `loading` use this file, directly or through others. Adds its folders to theirs, and marks them like
/// this file if it has mistakes or is the app's own.
static void PassUp(const ReadFile& used)
{
    for (auto& [path, outer] : loading) {
        for (const std::string& folder : used._folders)
            if (std::find(outer->_folders.begin(), outer->_folders.end(), folder) == outer->_folders.end())
                outer->_folders.push_back(folder);
        outer->_hasMistakes |= used._hasMistakes;
        outer->_isAppsOwn |= used._isAppsOwn;
    }
}

static const ReadFile* Read(std::string_view name)
{
    World::Root();
    if (loading.size() >= DeepestUse)
        return AddDataError(std::string(name) +
                            ": this file is at the end of too long a chain of files that use one another"),
               nullptr;
    const std::string file = std::string(name) + ".json", path = AssetPath(file);
    const bool isOfBundle = !path.starts_with(AssetFolder);
    const auto [found, isNew] = packed[WideScreen].try_emplace(path);
    ReadFile& read = found->second; // stays in place while others are added
    if (!isNew) {
        if (std::any_of(loading.begin(), loading.end(), [&](const auto& each) { return each.second == &read; }))
            return AddDataError(std::string(name) + ": this file uses itself, perhaps through another file"), nullptr;
        PassUp(read);
        return &read;
    }
    read._isOfBundle = isOfBundle;
    loading.emplace_back(path, &read);
    // Call this again now that `read` is in `loading`: AssetPath() also notes the file's folder in `read`.
    AssetPath(file);
    simdjson::padded_string text;
    if (!IsInside(name) || simdjson::padded_string::load(path).get(text))
        AddDataError("there is no file " + file);
    else
        ReadText(std::string(name), text, read);
    loading.pop_back();
    PassUp(read);
    return &read;
}

Object* Packed(std::string_view name)
{
    const ReadFile* read = Read(name);
    return read ? read->_root : nullptr;
}

/// Bundles may play the app's games and activities, whatever these consist of.
static bool IsPlayable(std::string_view name)
{
    return name.starts_with("Games/") || name.starts_with("Activities/") || name.starts_with("Prefabs/Templates/");
}

Object* PackedForBundle(std::string_view name)
{
    const ReadFile* read = Read(name);
    if (!read || read->_hasMistakes)
        return nullptr;
    if (!read->_isOfBundle && read->_isAppsOwn && !IsPlayable(name))
        return AddDataError(std::string(name) + ": a bundle can't use this file of the app"), nullptr;
    return read->_root;
}

Object* Pack(std::string_view name, std::string_view json)
{
    World::Root();
    const std::string path = AssetPath(std::string(name) + ".json");
    ReadFile& read = packed[WideScreen][path];
    Forget(read);
    read = {};
    loading.emplace_back(path, &read);
    ReadText(std::string(name), simdjson::padded_string(json), read);
    loading.pop_back();
    return read._root;
}

bool MakeScene(std::string_view name)
{
    const Object* roots = Packed(name);
    if (roots)
        World::CopyChildren(*roots, World::Root());
    return roots;
}

std::vector<std::string> CheckAllData()
{
    World::Root();
    ForgetPacked();
    errors = World::TypeErrors();
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(AssetFolder))
        if (entry.path().extension() == ".json")
            names.push_back(entry.path().lexically_relative(AssetFolder).replace_extension().generic_string());
    std::sort(names.begin(), names.end());
    const bool was = WideScreen;
    isChecking = true;
    for (const bool wide : {false, true}) {
        WideScreen = wide;
        for (const std::string& name : names)
            Packed(name);
    }
    WideScreen = was;
    isChecking = false;
    std::vector<std::string> once;
    for (const std::string& error : errors)
        if (std::find(once.begin(), once.end(), error) == once.end())
            once.push_back(error);
    return once;
}

}
