// Gives the hair on its node the colour that the player has chosen. Each hairstyle has one of
// these, because a style may have a colour that goes with it:
//
//   Curls: { ModelPart: { … }, HairColourVisualizer: { defaultHairColorId: "hair-copper" } }
#pragma once
#include "HairColour.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"

class VisualCharacterElement;

// While it is disabled, the hair keeps its colour.
class HairColourVisualizer final : public ComponentLifecycleBroadcaster,
                                   public ICustomizationItemVisualizer {
public:
    std::string category = "HairColor";
    std::string defaultHairColorId;  // may be empty
    std::string hairVariationId;     // of the hairstyle, once it is known

    void Members(MemberList& m) override;
    bool Enabled() const override { return Component::Enabled(); }
    void SetEnabled(bool enabled) override { Component::SetEnabled(enabled); }

    void SetHairColor(const HairColour* hairColour);  // null: the model's own colours
    std::optional<HairColour> GetFXColour() const;    // the visible colours, for effects
    std::string HairElementId() const;                // empty: it belongs to no style
};
