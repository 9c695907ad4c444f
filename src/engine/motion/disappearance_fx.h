// Leaves an effect behind where its node has shrunk away.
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
