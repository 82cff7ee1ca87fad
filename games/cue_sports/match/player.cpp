#include "player.h"

namespace CueSports {
COMPONENT(HumanPlayer);
}
