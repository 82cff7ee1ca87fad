#pragma once
#include "engine/device/device.h"

/// Worksheets on paper. The device fetches the PDF and asks for the printer; nothing comes back.
struct NativePrinting {
    static void PrintFile(std::string_view pdfAddress) { engine::Device::Print(pdfAddress); }
};
