#pragma once

namespace engine {

/// How often this thread's hooks, listeners, delays and routines have thrown. Who makes something of outside data sees
/// by it whether all of it went well.
int CaughtErrors();

}
