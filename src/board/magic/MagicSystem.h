// State that all magics of a board share.
#pragma once
#include "IMagicSystem.h"
#include "board/systems/ISystem.h"

class MagicSystem final : public ISystem, public IMagicSystem {
public:
    // If true, each magic takes two colours, and a pair of magics strikes twice. Stays on until the
    // level is over.
    bool doubleMagicEnabled = false;

    int GetNumColorsToTarget() const { return doubleMagicEnabled ? 2 : 1; }

    void InvokeOnMagicAttack(Coord origin, int numHits) const {
        OnMagicAttack.Raise({numHits, origin});
    }
};
