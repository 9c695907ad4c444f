/*
 * Chooses a figure's animations by the hit points that its piece has left. One component sets a
 * pose at the start, one plays an animation with each hit, and one swaps the names that
 * VisualSkeldaReactions uses for falling and being hit. When there is no matching entry, the first
 * two leave the figure alone and the third falls back on the names of its base class.
 */
#include "VisualSkeldaHealth.h"

#include "board/attacks/Health.h"
#include "board/model/Piece.h"
#include "engine/motion/skelda_extensions.h"

// Null if the piece has no HealthState, or if there is no entry for exactly this number.
static const std::string* NameForHealth(const std::vector<AnimNameAtHitPoint>& names,
                                        const Piece& piece) {
    const auto* const health = piece.GetState<HealthState>();
    return health ? FindAnimName(names, health->HitPoints()) : nullptr;
}

// ---------------------------------------------------------------- at the beginning
void VisualSkeldaHealthInitializer::Members(MemberList& m) {
    m("skelda", skelda_);
    m("healthSkeldaStates", healthSkeldaStates_);
}

void VisualSkeldaHealthInitializer::OnInitialized() {
    const std::string* const name = NameForHealth(healthSkeldaStates_, GetPiece());
    // Uses track 0, the same one that VisualSkeldaReactions plays on.
    if (name && skelda_) SkeldaExtensions::SetToAnimationTimeInstantly(*skelda_, 0, *name, 0);
}

// ---------------------------------------------------------------- with each hit
void VisualSkeldaHitStates::Members(MemberList& m) {
    m("skelda", skelda_);
    m("animationNames", animationNames_);
}

void VisualSkeldaHitStates::OnInitialized() {
    wasHit_ = GetPiece().WasHit.Connect([this](const HitInfo&) {
        // Looked up inside the handler, because the hit points differ from hit to hit. With
        // entries for 3 and 1 only, a hit that leaves 2 plays nothing.
        const std::string* const name = NameForHealth(animationNames_, GetPiece());
        if (name && skelda_)
            SkeldaExtensions::PlayAnimation(*skelda_, 0, *name, Loop::No, ForceUpdate::Yes);
    });
}

// ---------------------------------------------------------------- reactions
void VisualHealthBasedSkeldaReactions::Members(MemberList& m) {
    VisualSkeldaReactions::Members(m);
    m("gravityHealthStateReactions", gravityHealthStateReactions_);
    m("hitHealthStateReactions", hitHealthStateReactions_);
}

// The base class asks again for each fall and landing, so the name can change with the hit points.
// It reads the loop times only once, from the animation for the starting hit points, so the other
// animations need their first two events at the same times.
const std::string& VisualHealthBasedSkeldaReactions::GetGravityAnimationName() const {
    const std::string* const name = NameForHealth(gravityHealthStateReactions_, GetPiece());
    return name ? *name : VisualSkeldaReactions::GetGravityAnimationName();
}

const std::string& VisualHealthBasedSkeldaReactions::GetHitAnimationName() const {
    const std::string* const name = NameForHealth(hitHealthStateReactions_, GetPiece());
    // Both possible results are members of this object, so the returned reference stays valid
    // after the call.
    return name ? *name : VisualSkeldaReactions::GetHitAnimationName();
}
