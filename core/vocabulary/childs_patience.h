#pragma once

/// How many seconds a child can be expected to wait for the network if there is nothing else to do on the screen. After
/// that, the app goes on without an answer, or lets the child leave the screen.
constexpr float ChildsPatience = 6;
