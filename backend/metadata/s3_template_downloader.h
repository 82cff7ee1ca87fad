#pragma once
#include "engine/core.h"

/// Downloads the file at `address` to `localFile` in the data folder. Calls `ready` at once, without waiting for the
/// download. Meanwhile, `localFile` keeps its old text. If there is no such file yet, this function first creates it
/// with `packedText`. Destroying `host` cancels the download.
void S3TemplateDownloader(Component& host, std::string_view packedText, const std::string& localFile,
                          const std::string& address, const Action& ready);
