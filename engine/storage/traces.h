#pragma once

namespace engine {

/// Deleted and former settings leave the disk, too, once the frame's changes are stored: for when a child signs out.
void WipeTracesOfSettings();

}
