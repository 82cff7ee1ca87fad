#pragma once
#include "engine/scene/data.h"

namespace engine {

struct BundleBody;

/// Content from outside the app: a zip file of data files, pictures and sounds, with the same folders as assets/. As
/// long as any Bundle refers to the zip file, the app finds these files as if they were in assets/. When the last such
/// Bundle is destroyed, the packed objects (prefabs in JSON) from the zip file are freed. Pictures and sounds that are
/// in use stay.
class Bundle {
public:
    Bundle() = default;
    /// Opens a zip file. If the file is damaged or missing, this logs an error and returns an empty Bundle.
    static Bundle FromFile(std::string_view path);

    explicit operator bool() const { return _body; }
    const std::string& Name() const;

    /// Finds a file by its own name, in any folder, ignoring case: Find<Picture>("Plane"). Empty if there is none. A
    /// packed object is found with FindObject("Plane").
    template <class T>
    T Find(std::string_view name) const
    {
        T file;
        if (const std::string full = FindFile(name, T::Endings); !full.empty())
            file.FromText(full);
        return file;
    }
    /// Finds a packed object by its name, like Find(). Returns null if the bundle has no such object, or if the
    /// object's data has a mistake. A bundle with such a mistake is deleted after its last use, so that the app can
    /// download a corrected bundle.
    Object* FindObject(std::string_view name) const;
    /// Like Find(), but returns the file's path below assets/. `endings` lists the possible endings: ".png .jpg".
    std::string FindFile(std::string_view name, std::string_view endings) const;

    static bool IsLoaded(std::string_view name);

    Bundle(const Bundle& other);
    Bundle(Bundle&& other) noexcept : _body(other._body) { other._body = nullptr; }
    Bundle& operator=(Bundle other) noexcept;
    ~Bundle();
    bool operator==(const Bundle&) const = default;

private:
    friend class BundleCache;
    explicit Bundle(BundleBody* body);
    BundleBody* _body = nullptr;
};

/// Bundles kept on this device, by name and version. A version is 32 hexadecimal digits.
class BundleCache {
public:
    static std::string NameOf(std::string_view address); // the last part of the address
    static bool Has(std::string_view name, std::string_view version);
    static Bundle Open(std::string_view name, std::string_view version);
    /// Unpacks a zip file into the cache, completely or not at all. May be called on any thread.
    static bool Take(std::string_view zipFile, std::string_view name, std::string_view version);
    /// Deletes all versions of a bundle from the cache. A version that is still in use is deleted after its last use.
    static void Drop(std::string_view name);
    static void DropAll();
};

}
