// How models are shaded: like soft paint, without outlines. A lit and a plum-tinted shade of the
// same colour, a soft border between them, and a warm rim on what looks up.
#pragma once
#include "engine/draw/material.h"

void AddPaintShaders();

// Vertices name their column of the model's picture. Its rows hold the colour with its gloss; the
// pattern's colour with its number, or that of the tips; the colour of the rim, and of what shines.
// Of cloth with a picture they hold the gloss, and a colour that covers it by its alpha.
namespace Paint {
inline constexpr int rows = 4;
extern const Material plain, polished, patterned, cloth;
int NumberOfPattern(std::string_view name);
}  // namespace Paint
