// The light of models that have none of their own. It's that of the place that was shown last. When
// a place is hidden, it's that of the first one that is still visible.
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
