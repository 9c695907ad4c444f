// A texture of clouds that lets a surface appear bit by bit.
#pragma once
#include "engine/draw/material.h"

SharedTexture DissolveTexture(int size);  // all users share one, with the size of the first call
