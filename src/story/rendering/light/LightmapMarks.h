// Components that describe how light falls in a place. The build only reads LightmappedReceiver and
// LightmappedEmissiveObject, and the game itself uses none of them.
#pragma once
#include "engine/node/component.h"
#include "foundation/records/members.h"
#include "foundation/values/vector.h"

struct LightmappedReceiver final : Component {};          // a sprite on which shade falls
struct LightmappedPropShadowCaster final : Component {};  // unused: a thing that casts shade
struct LightmappedEmissiveObject final : Component {};    // a sprite that lights up what is near

// Unused: for shade that is made by hand.
struct LightmappedProp final : Component {
    std::vector<Ref<Node>> renderers;
    void Members(MemberList& m) override { m("renderers", renderers); }
};
struct LightmappedStartAlpha final : Component {
    float alpha = 0;
    void Members(MemberList& m) override { m("alpha", alpha); }
};
struct LightmappedStaticModifier final : Component {
    std::vector<Ref<Node>> staticRenderersToDisable;
    void Members(MemberList& m) override {
        m("staticRenderersToDisable", staticRenderersToDisable);
    }
};
struct ShadowMeshProjector final : Component {
    int segmentsAcross = 1, segmentsDown = 1;
    Vector2 size{0.5f, 0.5f};
    float liftThreshold = 0.01f;
    void Members(MemberList& m) override {
        m("segmentsAcross", segmentsAcross);
        m("segmentsDown", segmentsDown);
        m("size", size);
        m("liftThreshold", liftThreshold);
    }
};
