// Pictures on cloth, from the material of a part or else of its model. "picture" is a seamless
// texture that replaces the colour and pattern of everything with the colour "cloth". "shine" is a
// strip of light to add: its left end where the cloth faces the camera, its right end at the edges.
// "tiling" is the picture's scale and offset, "turn" its rotation as sine and cosine.
#pragma once
#include "engine/draw/material.h"
#include "mesh_file.h"

struct Cloth {
    SharedMaterial from;  // null: plain or patterned
    ShaderValue tiling{1, 1}, turn{0, 1};

    Cloth() = default;
    explicit Cloth(const SharedMaterial& material);  // without a picture, "from" stays null
    bool operator==(const Cloth&) const = default;

    // Where a point lies on the picture. On sleeves and other closed parts the scale is changed a
    // little, so that no seam shows.
    Vector2 TextureCoordinateOf(const ClothPoint& point) const;
    // The material to draw the cloth with, in the light of the given one.
    std::shared_ptr<const Material> Paint(const Material& lit) const;
};
