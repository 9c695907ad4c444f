#include "LifesConsequence.h"

#include "ILivesManager.h"
#include "engine/node/templates.h"

bool LifesConsequence::IsValid(const LevelPlayingContext&) const {
    return !livesManager_.HasUnlimitedLives();
}

// Lives may have become unlimited meanwhile.
Routine LifesConsequence::Show(IConsequenceView& view) {
    if (!livesManager_.HasUnlimitedLives())
        if (const Node* const element = Templates::Current().Original(losingLife))
            view.AddConsequence(element->Copy());
    return [] -> Routine { co_return; }();
}
