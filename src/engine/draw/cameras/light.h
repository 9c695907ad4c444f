// A light for the models on some layers. Each time it's drawn, a model takes the light for its
// layer that was enabled first. If there is none, it gets the one from SetPlaceLight.
#pragma once
#include "engine/draw/material.h"
#include "engine/node/component.h"

#include <map>
#include <optional>

// The values of a light that shaders read. The default light is soft, and comes from the upper
// left. Must match tools/shapes/icon.cpp, or icons of clothes and furniture have another light.
struct LightLook {
    // Where it shines to, in the coordinates of the Light's node, so a light below a camera turns
    // with the camera. SetPlaceLight takes world coordinates.
    Vector3 direction{0.49f, -0.67f, 0.55f};
    Colour lit;                                // tints the side that it reaches
    Colour shade = Colour::FromHex(0xEBD1DB);  // tints the other side
    Colour rim = Colour::FromHex(0x4D381F);    // shines on edges that face upwards
    float softShade = 0;  // strength of "softShadePicture", which covers the screen

    void WriteTo(ShaderValues& values) const;
};

// Sets the light for models that no Light reaches. Without a value, it's the default light.
void SetPlaceLight(std::optional<LightLook> look);

class Light : public Component {
public:
    LightLook look;
    Colour ambient;  // also tints the shade
    std::uint32_t layers = ~0u;

    void Members(MemberList& m) override;
    void OnEnabled() override;
    void OnDisabled() override;

    // Returns the material in the light of this layer. Everything that is drawn with the material
    // in the same light shares the result.
    static const Material& LitMaterial(const Material& material, int layer);

private:
    std::map<const Material*, Material> lit_;
};
