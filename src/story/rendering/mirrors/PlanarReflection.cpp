#include "PlanarReflection.h"

#include "engine/draw/material.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"

namespace {
// The reflection is drawn for the whole screen. Each point of the mirror shows what is at its own
// screen position.
const char* const mirrorVertexCode = R"(
uniform vec4 screenAcross, screenUp, screenAway;
out vec3 inView;
void ShadePoint() {
    vec4 p = vec4(place, 1);
    inView = vec3(dot(screenAcross, p), dot(screenUp, p), dot(screenAway, p));
}
)";

// Old glass is a little milky.
const char* const mirrorCode = R"(
uniform sampler2DArray reflection;
in vec3 inView;
vec4 Shade(vec4 c) {
    vec2 at = inView.xy / inView.z * vec2(.5, -.5) + .5;
    vec3 seen = texture(reflection, vec3(at, 0)).rgb;
    return vec4(mix(seen, vec3(.93, .96, .97), .14) * c.a, c.a);
}
)";
}  // namespace

void PlanarReflection::AddShaders() {
    AddShader(mirror, mirrorCode, ShaderKind::Blended, mirrorVertexCode);
    AddShader(noReflections, "vec4 Shade(vec4 c) { return vec4(0); }");
}

void PlanarReflection::Members(MemberList& m) {
    m("renderTextureSizeHighEnd", renderTextureSizeHighEnd_);
    m("renderTextureSizeDefault", renderTextureSizeDefault_);
    m("renderTextureSizeLowEnd", renderTextureSizeLowEnd_);
    m("supportLowEnd", supportLowEnd_);
    m("forwardVector", forwardVector_);
    m("ignoredReflectedObjects", ignoredReflectedObjects_);
    m("onlyReflectedObjects", onlyReflectedObjects_);
    m("onlyUseReflectedObjectsOnLowEnd", onlyUseReflectedObjectsOnLowEnd_);
}

int PlanarReflection::GetRenderTextureSize(TierType tier) const {
    if (tier == TierType::Low) return renderTextureSizeLowEnd_;
    return tier == TierType::High ? renderTextureSizeHighEnd_ : renderTextureSizeDefault_;
}

std::vector<Node*> PlanarReflection::There(const std::vector<Ref<Node>>& nodes) {
    std::vector<Node*> there;
    for (const Ref<Node>& node : nodes)
        if (node) there.push_back(node.Get());
    return there;
}
