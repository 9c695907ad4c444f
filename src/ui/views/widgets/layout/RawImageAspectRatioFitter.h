// Crops a texture so that it fills its node without being stretched.
#pragma once
#include "engine/node/component.h"

class RawImageAspectRatioFitter : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;
    void OnEnabled() override { AdjustAspect(); }
    void AdjustAspect();

private:
    bool adjustOnStart_ = true;
};
