#pragma once
#include <string_view>

/// Opens the school's page for questions, behind the parental gate. The child's ids are appended to `path`, such as
/// "support?params=", so that the page knows who asks.
void OpenSupportPage(std::string_view path);
