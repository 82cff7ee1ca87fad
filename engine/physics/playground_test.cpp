#include "playground.h"

namespace engine {

COMPONENT(Listener);

}
