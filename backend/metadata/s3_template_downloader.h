#pragma once
#include "engine/core.h"

/// Keeps a copy of a text that comes with the app in the data folder. `ready` is called at once, when there is one; the
/// school's own takes its place later, without a word, if it can be had while the host lives.
void S3TemplateDownloader(Component& host, std::string_view packedText, const std::string& localFile,
                          const std::string& address, const Action& ready);
