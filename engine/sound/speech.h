#pragma once

namespace engine {

/// Does any speaker say words now, be it muted or not? What loops is music, or the sea.
bool DoesAnybodySpeak();

}
