#include "activities/page/common/shell/retrieve_for_print.h"
#include "core/extensions/native_printing.h"
#include "core/vocabulary/storage_addresses.h"

COMPONENT(RetrieveForPrint);

void PrintFromBucket(std::string_view worksheet)
{
    NativePrinting::PrintFile(StorageAddresses::BucketUrl + std::string(worksheet));
}
