// Shows an effect for each hit that a piece takes, and a different one for the last hit.
#pragma once
#include "board/view/board/BoardEffect.h"
#include "engine/node/template_path.h"

struct HitInfo;

class VisualPieceHitEffects : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

private:
    void ShowHit(const HitInfo& hit);

    bool forceAlwaysDoHitEffect_ = false;  // even if the piece vanishes in a special way
    // Their parameters are a colour, of the attack or of the destroyed piece, and the HealthState.
    TemplatePath hitEffect_, deathEffect_;
    Connection hit_;
};
