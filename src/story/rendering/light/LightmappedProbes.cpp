#include "LightmappedProbes.h"

#include "foundation/records/members.h"

#include <algorithm>

void LightmappedProbes::Members(MemberList& m) {
    m("direction", probes.direction);
    m("lit", probes.lit);
    m("shade", probes.shade);
    m("rim", probes.rim);
}

void LightmappedProbesController::InitializeComponent(LightmappedProbes& probes) {
    SetLightOfPlace(probes.probes);
    probes_.push_back(&probes);
}

void LightmappedProbesController::TeardownComponent(LightmappedProbes& probes) {
    std::erase(probes_, &probes);
    SetLightOfPlace({});
    Refresh();
}

void LightmappedProbesController::Refresh() const {
    if (!probes_.empty()) SetLightOfPlace(probes_.front()->probes);
}
