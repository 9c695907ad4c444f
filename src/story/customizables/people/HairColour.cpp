/*
 * Moves hair colours between an item and a model's material. Copying, applying and removing all
 * loop over the one table, so a colour added there is handled by all three. Members lists the
 * colours separately, under the names used in data.
 */
#include "HairColour.h"

#include "engine/models/model.h"

// The colours, with the names that models use for them.
static constexpr struct {
    const char* name;
    // A pointer to a member, so that this->*colour reaches the field of whichever HairColour is in
    // use: "hairTips" reads and writes baseColor2.
    Colour HairColour::* colour;
} hairColours[] = {{"hairRim", &HairColour::translucencyColor},
                   {"hair", &HairColour::baseColor},
                   {"hairTips", &HairColour::baseColor2},
                   {"brow", &HairColour::overrideColor},
                   {"hairShine", &HairColour::specColor}};

void HairColour::Members(MemberList& m) {
    CustomizationItem::Members(m);
    m("baseColor", baseColor);
    m("baseColor2", baseColor2);
    m("translucencyColor", translucencyColor);
    m("specColor", specColor);
    m("overrideColor", overrideColor);
}

void HairColour::CopyFromMaterial(const ModelPart& hair) {
    for (const auto& [name, colour] : hairColours) this->*colour = hair.ColourOf(name);
}

void HairColour::ApplyToMaterial(Material& material) const {
    for (const auto& [name, colour] : hairColours) material.Set(name, this->*colour);
}

void HairColour::RemoveFromMaterial(Material& material) {
    // Removes exactly the names that ApplyToMaterial sets, so none of its colours stays behind.
    for (const auto& one : hairColours) material.Remove(one.name);
}
