#pragma once
#include "core/single/persistent_singleton.h"

/// Keeps worksheets on the device under their file names.
class PdfDownloadHandler final : public PersistentSingleton<PdfDownloadHandler> {
public:
    static std::string PdfDirectory(); // the folder for worksheets; the path ends in "/"
    static bool IsValid(std::string_view address);

    /// Downloads the file, then tells the listener whether it is on the device now. If the file was there before, does
    /// nothing and doesn't call the listener.
    void GetPdf(const std::string& address, Function<void(bool isHere)> listener = nullptr);

private:
    void OnCreate() override;
    void OnStart() override;

    DESCRIBE(PdfDownloadHandler, PersistentSingleton<PdfDownloadHandler>)
};
