#pragma once

namespace engine {

/// Removes deleted settings, and former values of changed ones, from the disk, too, once the frame's changes are
/// stored. Call it when a child signs out.
void WipeTracesOfSettings();

}
