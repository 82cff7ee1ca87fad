#pragma once

/// Half of the screen on which a thumb lies: -1 left, 1 right, 0 none. Of two thumbs, the one that came down last;
/// never one that only holds the tablet.
int SideOfThumb();
