#pragma once

namespace engine {

/// Makes deleted settings, and the former values of changed ones, unreadable on the disk. This happens as soon as the
/// frame's changes are stored. Call it when a child signs out.
void WipeTracesOfSettings();

}
