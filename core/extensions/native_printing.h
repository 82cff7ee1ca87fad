#pragma once
#include "engine/device/device.h"

/// Prints worksheets. The device fetches the PDF and asks for the printer; the app isn't told how it went.
struct NativePrinting {
    static void PrintFile(std::string_view pdfAddress) { engine::Device::Print(pdfAddress); }
};
