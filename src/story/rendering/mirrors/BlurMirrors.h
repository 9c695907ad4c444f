// Lets a scene blur all mirrors, so that they don't show a new look too early.
#pragma once
#include "IReflectionRenderer.h"
#include "story/actions/ActionLogic.h"

class BlurRenderer final : public IReflectionRenderer {
public:
    explicit BlurRenderer(IReflectionRendererRegistry& renderers) { renderers.AddRenderer(*this); }
    void PostRender(IDeviceTier& deviceTier, Camera& camera, const Target& picture) override;

    bool Enabled = false;
};

struct BlurMirrorsActionData final : ActionData {
    bool enabled = false;
    void Members(MemberList& m) override {
        ActionData::Members(m);
        m("enabled", enabled);
    }
};

class BlurMirrorsLogic final : public ActionLogic<BlurMirrorsActionData> {
public:
    explicit BlurMirrorsLogic(BlurRenderer& blurRenderer) : blurRenderer_(blurRenderer) {}
    Routine Run(const BlurMirrorsActionData& data, ActionRun&) override {
        blurRenderer_.Enabled = data.enabled;
        co_return;
    }
    void Cleanup(const BlurMirrorsActionData&, ActionRun&) override {
        blurRenderer_.Enabled = false;
    }

private:
    BlurRenderer& blurRenderer_;
};
