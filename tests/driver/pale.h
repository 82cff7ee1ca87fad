#pragma once
#include <string>
#include <vector>

/// Texts and icons of the data files that can hardly be read on the panel or button behind them.
std::vector<std::string> PaleOnes();
