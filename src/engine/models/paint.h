// The shaders for models, which look like soft paint without outlines: a lit and a plum-tinted
// shade of the same colour, a soft border between them, and a warm rim on edges that face up.
#pragma once
#include "engine/draw/material.h"

void AddPaintShaders();

// The red of a vertex is the number of its column in the model's picture of colours, its green is
// SkinnedVertex::open, its blue SkinnedVertex::tip. The rows of the picture are: the colour and its
// gloss; the pattern's colour and number, or the colour of hair tips; the colour of the rim; the
// colour of highlights. For cloth with a picture, only two are used: the gloss, and a colour that
// covers the picture according to its alpha.
namespace Paint {
inline constexpr int rows = 4;
extern const Material plain, polished, patterned, cloth;
int NumberOfPattern(std::string_view name);
}  // namespace Paint
