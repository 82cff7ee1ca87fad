#pragma once

namespace engine {

/// How often this thread's hooks, listeners, delays and routines have thrown. Who makes something of outside data sees
/// by it whether all of it went well. The hooks of what survives scenes, such as the app's header, don't count: they
/// would throw without it, too.
int CaughtErrors();

}
