// Colours the hair beside it as the player wishes. It stands on each hair style, since a style may
// have a colour that goes with it:
//
//   Curls: { ModelPart: { … }, HairColourVisualizer: { defaultHairColorId: "hair-copper" } }
#pragma once
#include "HairColour.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"

class VisualCharacterElement;

// While it is switched off, the hair stays as it is.
class HairColourVisualizer final : public ComponentLifecycleBroadcaster,
                                   public ICustomizationItemVisualizer {
public:
    std::string category = "HairColor";
    std::string defaultHairColorId;  // may be empty
    std::string hairVariationId;     // the style, once it is known

    void Members(MemberList& m) override;
    bool Enabled() const override { return Component::Enabled(); }
    void SetEnabled(bool enabled) override { Component::SetEnabled(enabled); }

    void SetHairColor(const HairColour* hairColour);  // none: as the style has it
    std::optional<HairColour> GetFXColour() const;    // what is seen, for effects
    std::string HairElementId() const;                // empty: it belongs to no style
};
