#pragma once

// What games keep while the app runs, also when the host makes them anew for a restart. The launcher sets the level at
// a fresh start, the game raises it.

namespace ColorSortConstants {
inline constexpr int TOTAL_LEVEL = 6;
inline int CURRENT_LEVEL = 0;
}
namespace FTDConstant {
inline constexpr int TOTAL_LEVEL = 10;
inline int CURRENT_LEVEL = 0;
}
namespace HLPConstant {
inline constexpr int TOTAL_LEVEL = 10;
inline int CURRENT_LEVEL = 0;
}
namespace HSConstant {
inline constexpr int TOTAL_LEVEL = 10;
inline int CURRENT_LEVEL = 0;
inline int SCORE = 0;
}
