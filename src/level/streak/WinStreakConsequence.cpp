#include "WinStreakConsequence.h"

#include "EntryOfTier.h"
#include "engine/node/find_original.h"

void WinStreakFailConsequence::Members(MemberList& m) {
    m("tierAnimationNames", tierAnimationNames_);
    m("skelda", skelda_);
}

void WinStreakFailConsequence::SetTier(int tier) {
    const std::string* const animation = EntryOfTier(tierAnimationNames_, tier - 1);
    animation_ = animation ? *animation : "";
    if (Running()) Play();
}

void WinStreakFailConsequence::Play() {
    if (!animation_.empty()) skelda_->Play(0, animation_, Loop::No);
}

bool WinStreakConsequence::IsValid(const LevelPlayingContext& context) const {
    return tierAtStake_ >= 1 && !FlowContextMatching::IsNightmareLevel(context);
}

Routine WinStreakConsequence::Show(IConsequenceView& view) {
    if (const Node* const original = FindOriginal(WinStreakFailConsequence::path)) {
        std::unique_ptr<Node> widget = original->Copy();
        widget->Find<WinStreakFailConsequence>()->SetTier(tierAtStake_);
        view.AddConsequence(std::move(widget));
    }
    return {};
}
