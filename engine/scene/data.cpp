#include "data_reader.h"
#include <algorithm>
#include <filesystem>
#include <unordered_map>

namespace engine {

// Which files there are, and what was read of them.

std::string AssetFolder = "assets/";
bool WideScreen = false;

namespace {
std::unordered_map<std::string, Object*> packed[2]; // by form
std::vector<Object*> kept;
std::vector<std::string> errors;
std::vector<std::string> loading;
}

void AddDataError(std::string line) { errors.push_back(std::move(line)); }
const std::vector<std::string>& DataErrors() { return errors; }
Object* KeepPacked(Object* root) { return kept.emplace_back(root); }
void ForgetPacked()
{
    for (Object* root : kept)
        World::FreeTemplate(*root);
    kept.clear();
    packed[0].clear();
    packed[1].clear();
    errors.clear();
}

std::string PathOf(const Object* o)
{
    std::string path(o->NameText());
    for (o = o->Parent(); o && !o->NameText().empty(); o = o->Parent())
        path = std::string(o->NameText()) + "/" + path;
    return path;
}

/// Bundles come from outside: no name may lead out of their folder.
static bool IsInside(std::string_view name) { return !name.starts_with('/') && name.find("..") == name.npos; }

std::string FindFile(std::string_view name, std::string_view endings)
{
    if (!IsInside(name))
        return {};
    while (!endings.empty()) {
        const std::string_view ending = endings.substr(0, endings.find(' '));
        if (std::string file = std::string(name) + std::string(ending); std::filesystem::exists(AssetFolder + file))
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

static Object* ReadText(const std::string& name, const simdjson::padded_string& text)
{
    simdjson::dom::parser parser;
    Json json;
    if (const auto error = parser.parse(text).get(json)) {
        AddDataError(name + ", line " + std::to_string(LineOfMistake(text)) + ": " + simdjson::error_message(error));
        return nullptr;
    }
    loading.push_back(name);
    Object* result = DataReader(name).Read(json);
    loading.pop_back();
    return result;
}

Object* Packed(std::string_view name)
{
    World::Root();
    const std::string key(name);
    auto& known = packed[WideScreen];
    if (const auto found = known.find(key); found != known.end())
        return found->second;
    simdjson::padded_string text;
    if (std::find(loading.begin(), loading.end(), key) != loading.end()) {
        AddDataError(key + ": it uses itself");
        return nullptr;
    }
    if (!IsInside(name) || simdjson::padded_string::load(AssetFolder + key + ".json").get(text)) {
        AddDataError("there is no file " + key + ".json");
        return known[key] = nullptr;
    }
    Object* read = ReadText(key, text);
    return known[key] = read;
}

Object* Pack(std::string_view name, std::string_view json)
{
    World::Root();
    return packed[WideScreen][std::string(name)] = ReadText(std::string(name), simdjson::padded_string(json));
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
    for (const bool wide : {false, true}) {
        WideScreen = wide;
        for (const std::string& name : names)
            Packed(name);
    }
    WideScreen = was;
    std::vector<std::string> once;
    for (const std::string& error : errors)
        if (std::find(once.begin(), once.end(), error) == once.end())
            once.push_back(error);
    return once;
}

}
