#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace engine {

/// The microphone as the operating system or the browser provides it.
namespace SoundInlet {
using Ear = void (*)(const int16_t* samples, size_t count); // may be called on another thread

std::vector<std::string> Devices();
bool Open(int rate, Ear ear);
void Close();
}

}
