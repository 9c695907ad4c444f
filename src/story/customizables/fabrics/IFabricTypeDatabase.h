// Kinds of fabric, such as wool and silk: how they shine.
#pragma once
#include "story/customizables/LayerPicture.h"

class MemberList;

struct FabricType {
    // Reflections with a brightness from x to y are shown with one from z to w.
    struct LuminanceCurve {
        float x = 0, y = 1, z = 0, w = 1;
        operator ShaderValue() const { return {x, y, z, w}; }
        void Members(MemberList& m);
    };

    std::string id;
    LayerPicture lutTexture;  // shine by viewing angle: from the front (left) to the edge (right)
    bool reflectionEnabled = false;
    float reflectionPower = 0.5f;
    LuminanceCurve reflectionLuminanceCurve;

    void Members(MemberList& m);
};

struct IFabricTypeDatabase {
    virtual ~IFabricTypeDatabase() = default;
    virtual const std::vector<FabricType>& FabricTypes() const = 0;
    // The texture of the type, even if that's null. The default one if there is no such type.
    virtual SharedTexture GetFabricLutTexture(const std::string& id) const = 0;
    virtual const FabricType* TryFindFabricType(const std::string& id) const = 0;  // or null
};
