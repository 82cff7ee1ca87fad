#pragma once

namespace engine {

/// Wipes deleted settings and replaced values from the disk, where they could otherwise still be read. This happens at
/// the end of the frame. Call this function when a child signs out. If the app runs as a web page, this function does
/// nothing, because the settings are then in the browser's own files.
void WipeTracesOfSettings();

}
