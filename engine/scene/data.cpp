#include "data_reader.h"
#include <algorithm>
#include <filesystem>
#include <unordered_map>

namespace engine {

// Which files there are, and what was read of them.

std::string AssetFolder = "assets/";
bool WideScreen = false;

namespace {
/// What came out of one file. Others may have taken parts of it.
struct ReadFile {
    Object* _root = nullptr;
    std::vector<Object*> _kept;        // with variations of packed objects that its members name
    std::vector<std::string> _folders; // added ones that it took something from
};
std::unordered_map<std::string, ReadFile> packed[2]; // by form and full path
std::vector<std::string> addedFolders;               // the last comes first
std::vector<std::string> errors;
std::vector<std::pair<std::string, ReadFile*>> loading; // by full path
}

static bool isChecking = false; // else mistakes are seen in the log at once
void AddDataError(std::string line)
{
    if (!isChecking)
        LogError("{}", line);
    errors.push_back(std::move(line));
}
const std::vector<std::string>& DataErrors() { return errors; }
Object* KeepPacked(Object* root) { return loading.back().second->_kept.emplace_back(root); }

static void Forget(const ReadFile& file)
{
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
    errors.clear();
}

// ---- where files are ----

/// Bundles come from outside: no name may lead out of their folder.
static bool IsInside(std::string_view name) { return !name.starts_with('/') && name.find("..") == name.npos; }

std::string AssetPath(std::string_view file)
{
    for (size_t i = addedFolders.size(); i-- > 0 && IsInside(file);)
        if (std::string path = addedFolders[i] + std::string(file); std::filesystem::exists(path)) {
            for (auto& [name, reading] : loading)
                reading->_folders.push_back(addedFolders[i]);
            return path;
        }
    return AssetFolder + std::string(file);
}
void AddAssets(std::string folder) { addedFolders.push_back(std::move(folder)); }
void RemoveAssets(const std::string& folder)
{
    std::erase(addedFolders, folder);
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
    while (!endings.empty()) {
        const std::string_view ending = endings.substr(0, endings.find(' '));
        if (std::string file = std::string(name) + std::string(ending); std::filesystem::exists(AssetPath(file)))
            return file;
        endings.remove_prefix(std::min(endings.size(), ending.size() + 1));
    }
    return {};
}

// ---- mistakes in the JSON itself ----

namespace ondemand = simdjson::ondemand;

static simdjson::error_code Walk(ondemand::value value)
{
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

/// The quick parser gives no place, so a faulty text is walked once more.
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

static void ReadText(const std::string& name, const simdjson::padded_string& text, ReadFile& file, bool isFromBundle)
{
    simdjson::dom::parser parser;
    Json json;
    if (const auto error = parser.parse(text).get(json))
        AddDataError(name + ", line " + std::to_string(LineOfMistake(text)) + ": " + simdjson::error_message(error));
    else
        file._root = DataReader(name, isFromBundle).Read(json);
}

Object* Packed(std::string_view name)
{
    World::Root();
    const std::string file = std::string(name) + ".json", path = AssetPath(file);
    const auto [found, isNew] = packed[WideScreen].try_emplace(path);
    ReadFile& read = found->second; // stays in place while others are added
    if (!isNew) {
        if (std::any_of(loading.begin(), loading.end(), [&](const auto& each) { return each.second == &read; })) {
            AddDataError(std::string(name) + ": it uses itself");
            return nullptr;
        }
        for (auto& [outer, reading] : loading)
            reading->_folders.insert(reading->_folders.end(), read._folders.begin(), read._folders.end());
        return read._root;
    }
    loading.emplace_back(path, &read);
    AssetPath(file); // notes where it comes from
    simdjson::padded_string text;
    if (!IsInside(name) || simdjson::padded_string::load(path).get(text))
        AddDataError("there is no file " + file);
    else
        ReadText(std::string(name), text, read, !path.starts_with(AssetFolder));
    loading.pop_back();
    return read._root;
}

Object* Pack(std::string_view name, std::string_view json)
{
    World::Root();
    const std::string path = AssetPath(std::string(name) + ".json");
    ReadFile& read = packed[WideScreen][path];
    Forget(read);
    read = {};
    loading.emplace_back(path, &read);
    ReadText(std::string(name), simdjson::padded_string(json), read, false);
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
