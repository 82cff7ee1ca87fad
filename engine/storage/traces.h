#pragma once

namespace engine {

/// Wipes deleted settings and replaced values from the disk, where they could otherwise still be read. This happens at
/// the end of the frame. Call this function when a child signs out. The web page leaves the wiping to the browser.
void WipeTracesOfSettings();

}
