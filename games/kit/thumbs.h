#pragma once

/// The half of the screen that a thumb touches: -1 left, 1 right, 0 none. Of two thumbs, the one that came down last
/// counts. A thumb that only holds the tablet never counts.
int SideOfThumb();
