#pragma once
#include <string>
#include <vector>

/// Searches the app's data files for texts and icons that are hard to see, because the panel or button behind them has
/// a similar colour. Returns a line for each.
std::vector<std::string> PaleOnes();
