#include "bundle.h"
#include "digests.h"
#include "engine/core.h"
#include "engine/scene/log.h"
#include "files.h"
#include <algorithm>
#include <cctype>
#include <strings.h>
#include <zip.h>

namespace engine {

struct BundleBody {
    std::string _name, _folder; // with "/" at its end
    std::vector<std::string> _files;
    int _uses = 0;
    bool _isDropped = false; // its folder is deleted after the last use
};

namespace {
constexpr std::string_view CacheFolder = "bundles/";

std::vector<BundleBody*> loaded;

BundleBody* FindLoaded(std::string_view folder)
{
    for (BundleBody* body : loaded)
        if (body->_folder == folder)
            return body;
    return nullptr;
}

// ---- unpacking ----

/// Refuses zip bombs. No honest bundle comes near these limits: pictures and sounds hardly shrink at all.
bool IsModest(zip* archive, int64_t zipSize)
{
    constexpr zip_int64_t MostFiles = 10'000;
    constexpr uint64_t Megabyte = 1 << 20, LargestFile = 200 * Megabyte;
    const uint64_t largestSum = std::min(1000 * Megabyte, 32 * Megabyte + 20 * uint64_t(zipSize));
    const zip_int64_t count = zip_get_num_entries(archive, 0);
    uint64_t sum = 0;
    zip_stat_t about;
    for (zip_int64_t i = 0; i < count; ++i)
        if (zip_stat_index(archive, zip_uint64_t(i), 0, &about) || about.size > LargestFile ||
            (sum += about.size) > largestSum)
            return false;
    return count <= MostFiles;
}

bool UnpackFile(zip* archive, zip_int64_t number, std::string_view folder)
{
    zip_stat_t about;
    if (zip_stat_index(archive, zip_uint64_t(number), 0, &about))
        return false;
    if (std::string_view(about.name).ends_with('/'))
        return true;
    const std::string path = Files::Join(folder, about.name); // empty if it leads elsewhere
    zip_file* file = path.empty() ? nullptr : zip_fopen_index(archive, zip_uint64_t(number), 0);
    if (!file)
        return false;
    std::string content;
    char piece[65536];
    zip_int64_t count = 0;
    while (content.size() <= about.size && (count = zip_fread(file, piece, sizeof piece)) > 0) // the size may be a lie
        content.append(piece, size_t(count));
    const bool isWhole = zip_fclose(file) == 0 && count == 0 && content.size() == about.size;
    return isWhole && Files::Write(path, content);
}

bool Unpack(std::string_view zipFile, std::string_view folder)
{
    zip* archive = zip_open(Files::SystemPath(zipFile).c_str(), ZIP_RDONLY | ZIP_CHECKCONS, nullptr);
    if (!archive)
        return false;
    bool isSound = IsModest(archive, Files::Size(zipFile)) && Files::MakeFolder(folder);
    for (zip_int64_t i = 0; isSound && i < zip_get_num_entries(archive, 0); ++i)
        isSound = UnpackFile(archive, i, folder);
    zip_discard(archive);
    return isSound;
}

void AddFiles(const std::string& root, const std::string& folder, std::vector<std::string>& files)
{
    for (const std::string& name : Files::List(root + folder))
        if (name.ends_with('/'))
            AddFiles(root, folder + name, files);
        else
            files.push_back(folder + name);
}

/// Where the cache keeps this bundle. Empty unless name and version can be names of folders.
std::string FolderOf(std::string_view name, std::string_view version)
{
    const bool isVersion =
        version.size() == 32 && std::all_of(version.begin(), version.end(), [](uint8_t c) { return std::isxdigit(c); });
    if (!isVersion || name.empty() || name[0] == '.' || name.find('/') != name.npos)
        return {};
    return DataFolder() + std::string(CacheFolder) + std::string(name) + "/" + std::string(version) + "/";
}
}

// ---- bundles ----

Bundle::Bundle(BundleBody* body) : _body(body)
{
    if (_body)
        ++_body->_uses;
}
Bundle::Bundle(const Bundle& other) : Bundle(other._body) {}
Bundle& Bundle::operator=(Bundle other) noexcept
{
    std::swap(_body, other._body);
    return *this;
}
Bundle::~Bundle()
{
    if (!_body || --_body->_uses)
        return;
    std::erase(loaded, _body);
    RemoveAssets(_body->_folder);
    if (_body->_isDropped)
        Files::Delete(_body->_folder);
    delete _body;
}

const std::string& Bundle::Name() const
{
    static const std::string none;
    return _body ? _body->_name : none;
}

bool Bundle::IsLoaded(std::string_view name)
{
    return std::any_of(loaded.begin(), loaded.end(), [name](const BundleBody* body) { return body->_name == name; });
}

std::string Bundle::FindFile(std::string_view name, std::string_view endings) const
{
    while (_body && !endings.empty()) {
        const std::string_view ending = endings.substr(0, endings.find(' '));
        const std::string wanted = std::string(name) + std::string(ending);
        for (const std::string& file : _body->_files)
            if (!strcasecmp(file.c_str() + (file.rfind('/') + 1), wanted.c_str()))
                return file;
        endings.remove_prefix(std::min(endings.size(), ending.size() + 1));
    }
    return {};
}

Object* Bundle::FindObject(std::string_view name) const
{
    const std::string file = FindFile(name, ".json");
    if (file.empty())
        return nullptr;
    Object* object = PackedForBundle(std::string_view(file).substr(0, file.size() - 5));
    if (!object)
        _body->_isDropped = true;
    return object;
}

Bundle Bundle::FromFile(std::string_view path)
{
    std::string content;
    if (Files::Read(path, content)) {
        const std::string name = BundleCache::NameOf(path), version = HexText(Md5(content));
        if (BundleCache::Has(name, version) || BundleCache::Take(path, name, version))
            return BundleCache::Open(name, version);
    }
    LogError("{} is no sound bundle", path);
    return {};
}

// ---- the cache ----

std::string BundleCache::NameOf(std::string_view address)
{
    address = address.substr(0, address.find_first_of("?#"));
    return std::string(address.substr(address.rfind('/') + 1));
}

bool BundleCache::Has(std::string_view name, std::string_view version)
{
    const std::string folder = FolderOf(name, version);
    const BundleBody* body = FindLoaded(folder);
    return !folder.empty() && (body ? !body->_isDropped : Files::Exists(folder));
}

Bundle BundleCache::Open(std::string_view name, std::string_view version)
{
    const std::string folder = FolderOf(name, version);
    if (BundleBody* body = FindLoaded(folder)) {
        body->_isDropped = false;
        return Bundle(body);
    }
    if (folder.empty() || !Files::Exists(folder))
        return {};
    auto* body = new BundleBody{._name = std::string(name), ._folder = folder, ._files = {}};
    AddFiles(folder, "", body->_files);
    AddAssets(folder);
    loaded.push_back(body);
    return Bundle(body);
}

bool BundleCache::Take(std::string_view zipFile, std::string_view name, std::string_view version)
{
    std::string folder = FolderOf(name, version);
    if (folder.empty())
        return false;
    folder.pop_back(); // removes the slash: with it, UnfinishedPath() would make this folder too early
    const std::string unfinished = Files::UnfinishedPath(folder);
    const bool isSound = Unpack(zipFile, unfinished);
    if (isSound && !Files::Exists(folder))
        Files::Move(unfinished, folder);
    Files::Delete(unfinished);
    return isSound && Files::Exists(folder);
}

void BundleCache::Drop(std::string_view name)
{
    if (FolderOf(name, std::string(32, '0')).empty())
        return;
    const std::string all = DataFolder() + std::string(CacheFolder) + std::string(name) + "/";
    for (const std::string& version : Files::List(all))
        if (BundleBody* body = FindLoaded(all + version))
            body->_isDropped = true;
        else
            Files::Delete(all + version);
}

void BundleCache::DropAll()
{
    for (const std::string& name : Files::List(CacheFolder))
        Drop(std::string_view(name).substr(0, name.size() - 1));
}

}
