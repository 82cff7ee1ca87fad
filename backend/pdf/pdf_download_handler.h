#pragma once
#include "core/single/persistent_singleton.h"

/// Keeps worksheets on the device under their file names.
class PdfDownloadHandler final : public PersistentSingleton<PdfDownloadHandler> {
public:
    static std::string PdfDirectory(); // the folder for worksheets; the path ends in "/"
    static bool IsValid(std::string_view address);

    /// Downloads a worksheet, then tells the listener whether the worksheet has been stored. If the worksheet is
    /// already on the device, nothing is downloaded, and the listener isn't called.
    void GetPdf(const std::string& address, Function<void(bool isHere)> listener = nullptr);

private:
    void OnCreate() override;
    void OnStart() override;

    DESCRIBE(PdfDownloadHandler, PersistentSingleton<PdfDownloadHandler>)
};
