// A hair colour. The player owns it as an item, and can use it for anybody.
#pragma once
#include "foundation/values/colour.h"
#include "story/customizables/ItemKind.h"

class Material;
class ModelPart;

struct HairColour final : CustomizationItemOf<HairColour> {
    static constexpr ItemKindNames kind{"HairColours", "HairColor",
                                        "HairColours/HairColourDatabase", "HairColour"};

    Colour baseColor;          // of the strands
    Colour baseColor2;         // of the tips of the hair
    Colour translucencyColor;  // where light shines through, at the rim
    Colour specColor;          // of the shine
    Colour overrideColor;      // of the eyebrows

    void Members(MemberList& m);
    void CopyFromMaterial(const ModelPart& hair);  // takes the colours that are visible now
    void ApplyToMaterial(Material& material) const;
    static void RemoveFromMaterial(Material& material);  // the model's own colours show again
};

using HairColourDatabase = CustomizationItemDatabase<HairColour>;
using IHairColourDatabase = ICustomizationItemDatabase<HairColour>;
using HairColourVariation = ItemVariation<HairColour>;
using HairColourCustomizable = ItemCustomizable<HairColour>;
