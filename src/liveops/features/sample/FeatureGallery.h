// Lists all types of live features, each with its countdown.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/node/template_path.h"

struct IFeatureManager;

class FeatureGallery : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void Inject(const IFeatureManager& features);

private:
    Ref<Node> rows_;
    TemplatePath row_;
};
