#pragma once
#include <emscripten/val.h>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A value of the browser's. Texts go there and back as std::string; the scripts never call back, they are asked.
using Js = emscripten::val;

/// What the script beside this source file has put into `Module`.
inline Js Script(const char* name) { return Js::module_property(name); }

/// No copy: the script must have done with it when the call returns.
template <class T>
Js ViewOf(const T* values, size_t count)
{
    return Js(emscripten::typed_memory_view(count, values));
}
inline Js ViewOf(std::string_view bytes)
{
    return ViewOf(reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size());
}

/// From a typed array, into a std::vector or std::string.
template <class Values>
Values CopyOf(const Js& array)
{
    Values values(array["length"].as<size_t>(), 0);
    ViewOf(values.data(), values.size()).template call<void>("set", array);
    return values;
}

inline std::vector<Js> ItemsOf(const Js& list) { return emscripten::vecFromJSArray<Js>(list); }

}
