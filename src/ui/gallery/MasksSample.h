// A veil with holes of all shapes, one of which moves.
#pragma once
#include "ui/views/masks/MaskOverlay.h"

class MaskedVeil;

class MasksSample : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;
    void OnUpdate() override;

private:
    Ref<MaskedVeil> veil_;
    Ref<Node> square_, oval_, capsule_, capsuleEnd_;
    MaskOverlay overlay_;
    SharedCutout moving_;
    float time_ = 0;
};
