#include "tools/synchronising/sync_report.h"

void SyncReport::Add(std::string line)
{
    Log("{}", line);
    _lines.push_back(std::move(line));
    _grown.Raise();
}
