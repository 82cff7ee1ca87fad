#pragma once
#include <string_view>

/// The school's page for questions, behind the parental gate. It learns who asks by the ids in its address, which
/// follow the path: "support?params=".
void OpenSupportPage(std::string_view path);
