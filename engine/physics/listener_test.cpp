#include "listener.h"

namespace engine {

COMPONENT(Listener);

}
