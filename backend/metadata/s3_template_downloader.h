#pragma once
#include "engine/core.h"

/// Writes `packedText` to `localFile` in the data folder, unless that file exists, and calls `ready` at once. It also
/// fetches the school's own version from `address`, which replaces the file later. Destroying `host` cancels this.
void S3TemplateDownloader(Component& host, std::string_view packedText, const std::string& localFile,
                          const std::string& address, const Action& ready);
