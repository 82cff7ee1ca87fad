#pragma once
#include "engine/core.h"

/// Prints a PDF from the school's storage: PrintFromBucket("worksheets/matching_1.pdf").
void PrintFromBucket(std::string_view worksheet);

/// For a print button that names no worksheet. A tap then requests the address of the school's storage, without a file.
class RetrieveForPrint final : public Component {
public:
    void PrintWorksheet() { PrintFromBucket(""); }
    void RetrieveSheets() {} // there is nothing to fetch beforehand

private:
    DESCRIBE(RetrieveForPrint, Component, PrintWorksheet, RetrieveSheets)
};
