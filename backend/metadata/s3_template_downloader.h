#pragma once
#include "engine/core.h"

/// Downloads a file from `address` and stores it in the data folder as `localFile`. Calls `ready` at once, without
/// waiting for the download. Until the new file has arrived, `localFile` keeps its old text. If there is no old file,
/// creates one with the text `packedText`. Destroying `host` cancels the download.
void S3TemplateDownloader(Component& host, std::string_view packedText, const std::string& localFile,
                          const std::string& address, const Action& ready);
