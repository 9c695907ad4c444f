// Pictures on cloth. "picture" in the material of a part, or else of its model, is a seamless one
// in place of colour and pattern of what has the colour "cloth". "shine" is a strip of light that
// is added: its left end where the cloth is seen from the front, its right one at the edge.
// "tiling" is its scale and offset, "turn" a sine and a cosine.
#pragma once
#include "engine/draw/material.h"
#include "mesh_file.h"

struct Cloth {
    SharedMaterial from;  // none: plain or patterned
    ShaderValue tiling{1, 1}, turn{0, 1};

    Cloth() = default;
    explicit Cloth(const SharedMaterial& material);  // one without a picture is none
    bool operator==(const Cloth&) const = default;

    // Scales are changed a little where it closes, so that no seam shows.
    Vector2 On(const ClothPoint& point) const;
    // As it is drawn; the light comes with the material for all.
    std::shared_ptr<const Material> Paint(const Material& lit) const;
};
