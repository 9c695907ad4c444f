#include "LifesConsequence.h"

#include "ILivesManager.h"
#include "engine/node/find_original.h"

// Dreams cost none.
bool LifesConsequence::IsValid(const LevelPlayingContext& context) const {
    return !livesManager_.HasUnlimitedLives() && !FlowContextMatching::IsNightmareLevel(context);
}

// Lives may have become unlimited meanwhile.
Routine LifesConsequence::Show(IConsequenceView& view) {
    if (!livesManager_.HasUnlimitedLives())
        if (const Node* const element = FindOriginal(losingLife))
            view.AddConsequence(element->Copy());
    return [] -> Routine { co_return; }();
}
