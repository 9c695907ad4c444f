/*
 * Puts a hair colour on the model part of the same node, reads the visible colours back, and finds
 * the hairstyle that the node belongs to. A node without a model part is left alone.
 */
#include "HairColourVisualizer.h"

#include "engine/models/model.h"
#include "story/characters/model/VisualCharacterElement.h"

void HairColourVisualizer::Members(MemberList& m) {
    m("defaultHairColorId", defaultHairColorId);
    m("category", category);
}

void HairColourVisualizer::SetHairColor(const HairColour* hairColour) {
    auto* const hair = Owner().Find<ModelPart>();
    if (!Enabled() || !hair) return;
    // Without a colour there is only something to remove if the part has a material.
    if (hairColour)
        hairColour->ApplyToMaterial(hair->OwnMaterial());
    else if (hair->material)
        HairColour::RemoveFromMaterial(hair->OwnMaterial());
}

std::optional<HairColour> HairColourVisualizer::GetFXColour() const {
    const auto* const hair = Owner().Find<ModelPart>();
    if (!hair) return std::nullopt;
    HairColour seen;
    seen.CopyFromMaterial(*hair);
    return seen;
}

std::string HairColourVisualizer::HairElementId() const {
    // Starts at the own node and goes up. Elements of other categories don't end the search, so
    // the nearest "Hair" element wins.
    for (const Node* node = &Owner(); node; node = node->Parent())
        if (auto* const element = node->Find<VisualCharacterElement>();
            element && element->category == "Hair")
            return element->Id();
    return {};
}
