#pragma once
#include <emscripten/val.h>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A JavaScript value. Text is passed as std::string. C++ calls the engine's scripts, not the other way round; only
/// frames.js calls the app.
using Js = emscripten::val;

/// What an engine's script (a .js file beside the source files) has put into `Module` under this name.
inline Js Script(const char* name) { return Js::module_property(name); }

/// Passes the values without a copy, so the script must not use them after the call.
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
