#pragma once

/// How many seconds a child waits for the network where there is nothing to tap. Then the app goes on without the
/// answer, or tells the child, who can then leave.
constexpr float ChildsPatience = 6;
