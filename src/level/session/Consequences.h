// Shows everything that features would take from a player who gives up.
#pragma once
#include "IConsequence.h"

#include <vector>

class Consequences : public IConsequences, public IConsequenceRegistry {
public:
    void Register(IConsequence& consequence) override { consequences_.push_back(&consequence); }
    Routine ShowConsequences(LevelPlayingContext context, IConsequenceView& view) override;
    bool HasAnyValidConsequences(const LevelPlayingContext& context) const override;

private:
    std::vector<IConsequence*> consequences_;
};
