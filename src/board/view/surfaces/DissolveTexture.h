// A texture of clouds that lets a surface appear bit by bit.
#pragma once
#include "engine/draw/material.h"

SharedTexture DissolveTexture(int size);  // shared; has the size of the first call
