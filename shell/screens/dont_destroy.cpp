#include "shell/screens/dont_destroy.h"

COMPONENT(DontDestroy);
