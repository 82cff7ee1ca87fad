#pragma once
#include "engine/core.h"

/// Starts to download the file at `address` to `localFile` in the data folder. Calls `ready` without waiting for the
/// download, as `localFile` can already be read: it contains its old text or, if there was no such file, `packedText`.
/// Destroying `host` cancels the download.
void S3TemplateDownloader(Component& host, std::string_view packedText, const std::string& localFile,
                          const std::string& address, const Action& ready);
