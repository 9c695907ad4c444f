// The light in which models stand that have none of their own: that of the place which came first
// among those that are there.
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
