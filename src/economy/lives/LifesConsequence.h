// Warns players who are about to give up a level if that costs a life.
#pragma once
#include "level/session/IConsequence.h"

struct ILivesManager;

class LifesConsequence : public IConsequence {
public:
    static constexpr auto losingLife = "Consequences/LosingLife";

    LifesConsequence(ILivesManager& livesManager, IConsequenceRegistry& registry)
        : livesManager_(livesManager) {
        registry.Register(*this);
    }

    bool IsValid(const LevelPlayingContext& context) const override;
    Routine Show(IConsequenceView& view) override;

private:
    const ILivesManager& livesManager_;
};
