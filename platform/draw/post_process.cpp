#include "platform/draw/post_process.h"

REGISTER_COMPONENT(PostProcess);
