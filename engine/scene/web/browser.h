#pragma once
#include <emscripten/val.h>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// On a web page, C++ code calls the engine's scripts. Scripts don't call C++ code, except for frames.js, which runs the
// app's frames.

/// Any JavaScript value. Texts are passed as std::string.
using Js = emscripten::val;

/// Returns `Module[name]`. `Module` is a JavaScript object. The engine's scripts (.js files beside the source files)
/// put their functions and classes there.
inline Js Script(const char* name) { return Js::module_property(name); }

/// Returns a typed array that you can pass to a script. The array isn't a copy: it shows the memory of the C++ values.
/// The script must copy what it wants to keep.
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
