#pragma once
#include "engine/core.h"

/// Prints a PDF from the school's storage: PrintFromBucket("worksheets/matching_1.pdf").
void PrintFromBucket(std::string_view worksheet);

/// For print buttons that name no worksheet. Without a file name there is no PDF, so nothing is printed. Keep this
/// component all the same, as the schools' data may contain it.
class RetrieveForPrint final : public Component {
public:
    void PrintWorksheet() { PrintFromBucket(""); }
    void RetrieveSheets() {} // does nothing: no file has to be fetched beforehand

private:
    DESCRIBE(RetrieveForPrint, Component, PrintWorksheet, RetrieveSheets)
};
