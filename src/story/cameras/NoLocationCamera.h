// Stands in until there are places: the main screen brings its own picture of one.
#pragma once
#include "ILocationCamera.h"

struct NoLocationCamera : ILocationCamera {
    void SetActive(bool) override {}
};
