// The light of a place, for models that have no light of their own. The place that was shown last
// wins. When a place is hidden, the first one that is still visible wins.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/draw/cameras/light.h"

struct LightmappedProbes final : Component {
    LightLook probes;
    void Members(MemberList& m) override;
};

class LightmappedProbesController final : public ComponentLifecycleHandler<LightmappedProbes> {
public:
    LightmappedProbesController()
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable) {}

    void InitializeComponent(LightmappedProbes& probes) override;
    void TeardownComponent(LightmappedProbes& probes) override;
    void Refresh() const;

private:
    std::vector<LightmappedProbes*> probes_;
};
