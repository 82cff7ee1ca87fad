#pragma once
#include <string_view>

/// Opens the school's page for questions, after the parental gate. `path` is a path such as "support?params=". The
/// child's ids are appended to it, so that the page knows who asks.
void OpenSupportPage(std::string_view path);
