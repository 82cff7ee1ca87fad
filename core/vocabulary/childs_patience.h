#pragma once

/// How long a child waits for the network before something that it can't tap, in seconds. Then it goes on without, or
/// is told and can leave.
constexpr float ChildsPatience = 6;
