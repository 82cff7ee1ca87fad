#pragma once
#include <string>
#include <vector>

/// Lists the texts and icons in data files that can hardly be read on the panel or button behind them.
std::vector<std::string> PaleOnes();
