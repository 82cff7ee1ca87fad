#include "backend/client/request_message.h"
#include "backend/client/response_message.h"
