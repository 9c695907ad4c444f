// Leaves an effect behind when its node has shrunk to almost nothing.
#pragma once
#include "engine/node/node.h"
#include "engine/node/template_path.h"

class DisappearanceFX : public Component {
public:
    void Members(MemberList& m) override { m("fx", fx_); }
    void OnUpdate() override;

private:
    TemplatePath fx_;
    bool popped_ = false;
};
