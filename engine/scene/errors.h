#pragma once

namespace engine {

/// Returns how many exceptions the hooks, listeners, delays and routines of components have thrown on this thread so
/// far.
int CaughtErrors();
/// Like CaughtErrors(), but leaves out the exceptions of components that were made before the present scene. This shows
/// whether downloaded content works: older components, such as the app's header, may throw for reasons of their own.
int CaughtErrorsOfScene();

}
