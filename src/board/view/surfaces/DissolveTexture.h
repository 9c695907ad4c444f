// Clouds, in which a surface can appear bit by bit.
#pragma once
#include "engine/draw/material.h"

SharedTexture DissolveTexture(int size);  // made once, for the size that is asked for first
