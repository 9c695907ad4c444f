#include "LifesConsequence.h"

#include "ILivesManager.h"
#include "engine/node/find_original.h"

// Dreams cost no lives.
bool LifesConsequence::IsValid(const LevelPlayingContext& context) const {
    return !livesManager_.HasUnlimitedLives() && !FlowContextMatching::IsNightmareLevel(context);
}

// Checks again, because lives may have become unlimited in the meantime.
Routine LifesConsequence::Show(IConsequenceView& view) {
    if (!livesManager_.HasUnlimitedLives())
        if (const Node* const element = FindOriginal(losingLife))
            view.AddConsequence(element->Copy());
    return [] -> Routine { co_return; }();
}
