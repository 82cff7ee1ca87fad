#pragma once

namespace engine {

/// How often this thread's hooks, listeners, delays and routines have thrown.
int CaughtErrors();
/// Only those of what has come since the scene began. Who makes something of outside data sees by it whether all of it
/// went well; what was there before, such as the app's header, would throw without it, too.
int CaughtErrorsOfScene();

}
