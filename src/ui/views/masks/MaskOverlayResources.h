// What masks and veils are drawn with. Each call makes a new one.
#pragma once
#include "engine/draw/material.h"

namespace MaskOverlayResources {
void AddShaders();

// White discs with a soft rim, on nothing.
SharedTexture LoadBlobTexture_verySmooth();
SharedTexture LoadBlobTexture();
SharedTexture LoadDebugTexture();  // all white

SharedMaterial LoadBlobMaterial();                      // a hole
SharedMaterial LoadBlobMaterial_works_NovertexColor();  // … that nothing tints
SharedMaterial LoadOverlayMaterial();                   // a veil, whose picture is its mask
}  // namespace MaskOverlayResources
