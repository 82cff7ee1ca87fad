#pragma once
#include "engine/core.h"

/// Prints a PDF from the school's storage: PrintFromBucket("worksheets/matching_1.pdf").
void PrintFromBucket(std::string_view worksheet);

/// For print buttons that name no worksheet. A tap then opens the address of the school's storage without a file name.
class RetrieveForPrint final : public Component {
public:
    void PrintWorksheet() { PrintFromBucket(""); }
    void RetrieveSheets() {} // does nothing: no file has to be fetched beforehand

private:
    DESCRIBE(RetrieveForPrint, Component, PrintWorksheet, RetrieveSheets)
};
