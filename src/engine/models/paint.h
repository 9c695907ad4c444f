// How models are shaded: like soft paint, without outlines. A lit and a plum-tinted shade of the
// same colour, a soft border between them, and a warm rim on what looks up.
#pragma once
#include "engine/draw/material.h"

void AddPaintShaders();

// Vertices name their column of the model's picture, which holds the colour with its gloss, and the
// pattern's colour with its number.
namespace Paint {
extern const Material plain, patterned;
int NumberOfPattern(std::string_view name);
}  // namespace Paint
