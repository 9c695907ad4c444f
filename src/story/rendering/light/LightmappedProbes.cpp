/*
 * Sets the light for models when a place is shown or hidden, from a list in the order of showing.
 */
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
    SetPlaceLight(probes.probes);
    probes_.push_back(&probes);
}

void LightmappedProbesController::TeardownComponent(LightmappedProbes& probes) {
    std::erase(probes_, &probes);
    // Resets to the default first, because Refresh changes nothing when no place is left.
    SetPlaceLight({});
    Refresh();
}

void LightmappedProbesController::Refresh() const {
    if (!probes_.empty()) SetPlaceLight(probes_.front()->probes);
}
