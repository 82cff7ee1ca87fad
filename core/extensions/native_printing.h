#pragma once
#include "engine/device/device.h"

/// Prints worksheets. The device fetches the PDF and lets the user choose a printer. The app isn't told whether it
/// worked.
struct NativePrinting {
    static void PrintFile(std::string_view pdfAddress) { engine::Device::Print(pdfAddress); }
};
