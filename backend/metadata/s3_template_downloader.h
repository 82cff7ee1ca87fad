#pragma once
#include "engine/core.h"

/// If the data folder has no file `localFile` yet, creates it with the text `packedText`. Then calls `ready` at once.
/// Meanwhile, the school's version of the file is downloaded from `address`, and replaces the file when it arrives.
/// Destroying `host` cancels the download.
void S3TemplateDownloader(Component& host, std::string_view packedText, const std::string& localFile,
                          const std::string& address, const Action& ready);
