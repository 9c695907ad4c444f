#include "register.h"

#include "engine/assets/register.h"
#include "engine/canvas/register.h"
#include "engine/draw/cameras/register.h"
#include "engine/models/register.h"
#include "engine/motion/register.h"
#include "engine/node/register.h"
#include "engine/video/film_player.h"

#include <utility>

void RegisterEngine() {
    static bool registered = false;
    if (std::exchange(registered, true)) return;
    RegisterLayoutGroups();
    RegisterInstantiators();
    RegisterDrawing();
    RegisterCanvas();
    RegisterModels();
    RegisterMotion();
    RegisterVideo();
}
