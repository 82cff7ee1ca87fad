#pragma once
#include <cstdint>
#include <string>

namespace engine {

/// The text of a QR code in the picture, however it is turned; empty if there is none. Takes one or two milliseconds.
std::string ReadQrCode(const uint8_t* rgba, int width, int height);

}
