#include "light.h"

#include "ambient_light.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"

#include <algorithm>

static std::vector<Light*> lightsInOrder;

static std::optional<LightLook> lightOfPlace;
static std::map<const Material*, Material> litByPlace;

void SetPlaceLight(std::optional<LightLook> look) { lightOfPlace = look; }

void LightLook::WriteTo(ShaderValues& values) const {
    values.Set("lightWay", direction / std::max(Length(direction), 1e-6f));
    values.Set("litColour", lit);
    values.Set("shadeColour", shade);
    values.Set("rimColour", rim);
    values.Set("softShade", softShade);
}

void Light::Members(MemberList& m) {
    m("direction", look.direction);
    m("lit", look.lit);
    m("shade", look.shade);
    m("rim", look.rim);
    m("ambient", ambient);
    m("layers", layers);
}

void Light::OnEnabled() { lightsInOrder.push_back(this); }
void Light::OnDisabled() { std::erase(lightsInOrder, this); }

const Material& Light::LitMaterial(const Material& material, int layer) {
    const auto found = std::ranges::find_if(
        lightsInOrder, [layer](const Light* light) { return light->layers >> layer & 1; });
    if (found == lightsInOrder.end()) {
        if (!lightOfPlace) return material;
        Material& lit = litByPlace.try_emplace(&material, material).first->second;
        lightOfPlace->WriteTo(lit);
        return lit;
    }
    Light& light = **found;
    LightLook inWorld = light.look;
    inWorld.direction = light.Owner().WorldMatrix().Direction(inWorld.direction);
    inWorld.shade = inWorld.shade * light.ambient * ambientLight;
    Material& lit = light.lit_.try_emplace(&material, material).first->second;
    inWorld.WriteTo(lit);
    return lit;
}
