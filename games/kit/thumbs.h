#pragma once

/// Returns which half of the screen a thumb touches: -1 left, 1 right, 0 none. If there are two thumbs, the one that
/// came down last counts. A thumb that only holds the tablet never counts.
int SideOfThumb();
