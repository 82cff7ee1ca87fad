#pragma once
#include "engine/core.h"

/// Puts a text that comes with the app into the data folder, unless it is there already, and calls `ready` at once. The
/// school's own version silently replaces it later, if it can be fetched before `host` is destroyed.
void S3TemplateDownloader(Component& host, std::string_view packedText, const std::string& localFile,
                          const std::string& address, const Action& ready);
