#pragma once

namespace engine {

/// How often this thread's hooks, listeners, delays and routines have thrown.
int CaughtErrors();
/// The same, but only for components made since the present scene began to load. It shows whether content from outside
/// works: older components, such as the app's header, may throw for reasons of their own.
int CaughtErrorsOfScene();

}
