// Shines on the models of some layers: each takes the first light of its layer that is switched on
// when a camera collects what it sees. Without any, a model stands in the usual light.
#pragma once
#include "engine/draw/material.h"
#include "engine/node/component.h"

#include <map>
#include <optional>

// What shaders read of a light. The usual one is soft, and comes from the upper left.
struct LightLook {
    // Where it shines to, in the coordinates of its node: one below a camera turns with it.
    Vector3 direction{0.49f, -0.67f, 0.55f};
    Colour lit;                                // tints the side that it reaches
    Colour shade = Colour::FromHex(0xEBD1DB);  // … and the other one
    Colour rim = Colour::FromHex(0x4D381F);    // shines on edges that look up
    float softShade = 0;  // how much of "softShadePicture", which lies over the screen, counts

    void WriteTo(ShaderValues& values) const;
};

// Where no light is, models stand in this one; none is the usual one.
void SetLightOfPlace(std::optional<LightLook> look);

class Light : public Component {
public:
    LightLook look;
    Colour ambient;  // tints the shade, too
    std::uint32_t layers = ~0u;

    void Members(MemberList& m) override;
    void OnEnabled() override;
    void OnDisabled() override;

    // The material as it looks on this layer: all that it is drawn on share one.
    static const Material& Lit(const Material& material, int layer);

private:
    std::map<const Material*, Material> lit_;
};
