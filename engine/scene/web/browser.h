#pragma once
#include <emscripten/val.h>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A JavaScript value. Text is passed as std::string. C++ code calls the engine's scripts. They never call C++, except
/// for frames.js, which runs the app's frames.
using Js = emscripten::val;

/// Returns what one of the engine's scripts (a .js file beside the source files) has put into `Module` under this name.
inline Js Script(const char* name) { return Js::module_property(name); }

/// Lets a script read these values as a typed array. They aren't copied, so the script must not use them after the
/// call.
template <class T>
Js ViewOf(const T* values, size_t count)
{
    return Js(emscripten::typed_memory_view(count, values));
}
inline Js ViewOf(std::string_view bytes)
{
    return ViewOf(reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size());
}

/// Copies a typed array into a std::vector or std::string.
template <class Values>
Values CopyOf(const Js& array)
{
    Values values(array["length"].as<size_t>(), 0);
    ViewOf(values.data(), values.size()).template call<void>("set", array);
    return values;
}

inline std::vector<Js> ItemsOf(const Js& list) { return emscripten::vecFromJSArray<Js>(list); }

}
