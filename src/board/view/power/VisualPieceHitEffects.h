// Shows each hit that a piece takes, the last one with an effect of its own.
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

    bool forceAlwaysDoHitEffect_ = false;   // also where the piece vanishes in a way of its own
    TemplatePath hitEffect_, deathEffect_;  // both hear of the colour and the hits left
    Connection hit_;
};
