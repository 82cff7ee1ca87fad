#pragma once

namespace engine {

/// Returns how many exceptions have been caught and logged on this thread since the app was started.
int CaughtErrors();
/// Like CaughtErrors(), but doesn't count exceptions from components that are older than the present scene, such as the
/// bar at the top of the app. If this number grows while downloaded content is played, something in that content
/// doesn't work.
int CaughtErrorsOfScene();

}
