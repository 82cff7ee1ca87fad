#pragma once
#include "engine/scene/data.h"

namespace engine {

struct BundleBody;

/// Resources that come from outside: a zip file of data files, pictures and sounds, laid out like assets/. As long as
/// somebody holds it, its files are found beside those of assets/. A counted handle: the last one takes the bundle's
/// packed objects with it; pictures and sounds in use stay.
class Bundle {
public:
    Bundle() = default;
    /// None and an error line if it is no sound zip file.
    static Bundle FromFile(std::string_view path);

    explicit operator bool() const { return _body; }
    const std::string& Name() const;

    /// By the file's own name, wherever it lies and in capital letters or not: Find<Picture>("Plane"). A packed object
    /// is found with FindObject("Plane"). None if there is no such file.
    template <class T>
    T Find(std::string_view name) const
    {
        T file;
        if (const std::string full = FindFile(name, T::Endings); !full.empty())
            file.FromText(full);
        return file;
    }
    /// None also if its data has a mistake; the bundle is dropped from the cache then, so that a mended one can come.
    Object* FindObject(std::string_view name) const;
    std::string FindFile(std::string_view name, std::string_view endings) const; // ".png .jpg"; counted from assets/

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

/// Bundles kept on this device, each by its name and version: 32 hexadecimal digits.
class BundleCache {
public:
    static std::string NameOf(std::string_view address); // the last part of it
    static bool Has(std::string_view name, std::string_view version);
    static Bundle Open(std::string_view name, std::string_view version);
    /// Unpacks a zip file into the cache: all of it or nothing. On any thread.
    static bool Take(std::string_view zipFile, std::string_view name, std::string_view version);
    static void Drop(std::string_view name); // all its versions; those in use go when nobody needs them any more
    static void DropAll();
};

}
