#pragma once
// Includes everything that the code of enemies, weapons, hazards and the story needs. README.md explains how to put
// such things into a layout, which is what a level is called here.
#include "games/adventure/base/contract.h"      // damage, events, things to stand on, sounds, effects
#include "games/adventure/base/controller_2d.h" // walking, falling and slopes
#include "games/adventure/base/fades.h"         // FadeCurves, the black screens
#include "games/adventure/base/global_value.h"  // coins, darts, lives, the layout's rules
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/camera_follow.h"
#include "games/adventure/play/controller_input.h"
#include "games/adventure/play/game_manager.h"
#include "games/adventure/play/menus.h"   // panels, warning signs, floating texts
#include "games/adventure/things/items.h" // pickups, and dropping them
#include "games/adventure/things/projectile.h"
#include "games/adventure/world/movers.h" // SimplePathedMoving, FollowObject
