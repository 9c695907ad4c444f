// Kinds of fabric, such as wool and silk: how they shine.
#pragma once
#include "story/customizables/LayerPicture.h"

class MemberList;

struct FabricType {
    // What lies between the brightnesses x and y is mirrored as z to w.
    struct LuminanceCurve {
        float x = 0, y = 1, z = 0, w = 1;
        operator ShaderValue() const { return {x, y, z, w}; }
        void Members(MemberList& m);
    };

    std::string id;
    LayerPicture lutTexture;  // a strip: left seen from the front, right at the edge
    bool reflectionEnabled = false;
    float reflectionPower = 0.5f;
    LuminanceCurve reflectionLuminanceCurve;

    void Members(MemberList& m);
};

struct IFabricTypeDatabase {
    virtual ~IFabricTypeDatabase() = default;
    virtual const std::vector<FabricType>& FabricTypes() const = 0;
    // That of the type, also if it has none; the usual one when there is no such type.
    virtual SharedTexture GetFabricLutTexture(const std::string& id) const = 0;
    virtual const FabricType* TryFindFabricType(const std::string& id) const = 0;  // or none
};
