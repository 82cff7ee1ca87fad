#pragma once
#include "engine/core.h"

/// Prints a PDF from the school's storage: PrintFromBucket("worksheets/matching_1.pdf").
void PrintFromBucket(std::string_view worksheet);

/// Prints nothing, because it isn't told which worksheet to print. Don't remove this component: the schools' data may
/// contain it.
class RetrieveForPrint final : public Component {
public:
    void PrintWorksheet() { PrintFromBucket(""); }
    void RetrieveSheets() {} // does nothing: no file has to be fetched beforehand

private:
    DESCRIBE(RetrieveForPrint, Component, PrintWorksheet, RetrieveSheets)
};
