#pragma once
#include "core/extensions/begins_anew.h"

uint32_t ChildrenForgotten(); // since the app was started

/// A value that outlives its screen, and begins anew when the signed-in child is forgotten. For all that would
/// otherwise be static, which a brother or sister would inherit:
///
///     static inline ThisChild<std::string> _latestGame;
///     static inline ThisChild<int, 1> _firstPage; // begins with 1
template <class T, auto... First>
using ThisChild = BeginsAnew<T, ChildrenForgotten, First...>;
