// The textures and materials for masks and veils. Each call creates a new one.
#pragma once
#include "engine/draw/material.h"

namespace MaskOverlayResources {
void AddShaders();

// White discs with a soft edge on a transparent background.
SharedTexture LoadBlobTexture_verySmooth();
SharedTexture LoadBlobTexture();
SharedTexture LoadDebugTexture();  // all white

SharedMaterial LoadBlobMaterial();                      // for holes
SharedMaterial LoadBlobMaterial_works_NovertexColor();  // the same without vertex colours
SharedMaterial LoadOverlayMaterial();                   // for veils; the texture is the mask
}  // namespace MaskOverlayResources
