/*
 * Plays a figure's animations when its piece appears, falls, lands or is hit. Signals connected in
 * OnInitialized start reactions on one fiber, which OnUpdate steps, so a new reaction replaces the
 * running one. While a spawn animation plays, unbreakableRunning_ makes React drop other
 * reactions; a hit goes around React and clears the flag. Landing and spawning return to the idle
 * animation when they are done.
 */
#include "VisualSkeldaReactions.h"

#include "board/attacks/IAttackSystem.h"
#include "board/matching/MatchStates.h"
#include "board/model/Piece.h"
#include "board/power/PowerPieceContainer.h"
#include "board/power/PowerPieceStates.h"
#include "engine/motion/skelda_extensions.h"

void VisualSkeldaReactions::Members(MemberList& m) {
    m("skelda", skelda_);
    m("idle", idleAnimationName_);
    m("spawn", spawnAnimationName_);
    m("hit", hitAnimationName_);
    m("gravity", gravityAnimationName_);
}

void VisualSkeldaReactions::OnInitialized() {
    if (!skelda_) skelda_ = Owner().FindBelow<Figure>();
    Piece& piece = GetPiece();
    connections_.push_back(
        GetVisualPiece().StartedFalling.Connect([this] { React(Fall(), Interruptible::Yes); }));
    connections_.push_back(
        GetVisualPiece().Landed.Connect([this] { React(Land(), Interruptible::Yes); }));
    connections_.push_back(
        piece.Busyness().BusyStateChanged.Connect([this] { BusyStateChanged(); }));
    connections_.push_back(piece.WasHit.Connect([this](const HitInfo&) { Hit(); }));
    // Needs skelda_, so it comes after the search for the figure.
    FindGravityLoop();
    fiber_.Start(PlayAnimation(idleAnimationName_, Loop::Yes));
}

void VisualSkeldaReactions::FindGravityLoop() {
    if (!skelda_) return;
    const auto& events = SkeldaExtensions::GetEvents(*skelda_, GetGravityAnimationName());
    // Without two events, the loop keeps its default times of 0 and 1.
    if (events.size() < 2) return;
    // Counts on the events being in order of time. With events at 0.3 and 0.8, a fall repeats that
    // stretch and a landing starts at 0.8.
    gravityLoopStartTime_ = events[0].time;
    gravityLoopEndTime_ = events[1].time;
}

// ---------------------------------------------------------------- when it reacts
void VisualSkeldaReactions::React(Routine reaction, Interruptible interruptible) {
    // The reaction is dropped, not kept for later.
    if (unbreakableRunning_) return;
    unbreakableRunning_ = interruptible == Interruptible::No;
    fiber_.Start(Run(std::move(reaction)));
}

Routine VisualSkeldaReactions::Run(Routine reaction) {
    co_yield std::move(reaction);
    // Only reached if the reaction runs to its end. When the fiber is replaced earlier, whoever
    // replaces it must set the flag.
    unbreakableRunning_ = false;
}

void VisualSkeldaReactions::BusyStateChanged() {
    // If the state is null, all three casts fail and nothing is played.
    const IBusyState* const state = GetPiece().Busyness().Get().get();
    if (dynamic_cast<const MergeSpawnBusyState*>(state) ||
        dynamic_cast<const SpawnDropAnimationBusyState*>(state) ||
        dynamic_cast<const ControlledByMagicBusyState*>(state))
        React(Spawn(), Interruptible::No);
}

void VisualSkeldaReactions::RevealPiece() { React(Spawn(), Interruptible::No); }

// A hit interrupts every other reaction, so no reaction may stay marked as unbreakable.
void VisualSkeldaReactions::Hit() {
    unbreakableRunning_ = false;
    fiber_.Start(PlayAnimation(GetHitAnimationName(), Loop::No));
}

// ---------------------------------------------------------------- reactions
static bool IsPlaying(const TrackEntry& entry) {
    return !entry.IsOver() && entry.Time() < entry.Length();
}

// Ends once the animation has played to its end, even if it then repeats.
Routine VisualSkeldaReactions::PlayAnimation(std::string name, Loop loop, float startTime) {
    // Ends at once, so a routine that waits for this goes straight on to its next animation.
    if (!skelda_ || name.empty()) co_return;
    const auto entry = skelda_->Play(0, name, loop);
    entry->SetTime(startTime);
    // Advancing by zero seconds applies the pose at the start time right away, without moving the
    // animation on.
    SkeldaExtensions::ProgressAnimationBySeconds(*skelda_, 0);
    while (IsPlaying(*entry)) co_yield NextStep;
}

// Usually runs until Land replaces it.
Routine VisualSkeldaReactions::Fall() {
    // A copy, because the routine is suspended between steps.
    const std::string name = GetGravityAnimationName();
    if (!skelda_ || name.empty()) co_return;
    const auto entry = skelda_->Play(0, name, Loop::No);
    while (IsPlaying(*entry)) {
        // Jumps back before the landing part can play. If the animation is shorter than the loop's
        // end, it plays through once and the fall ends by itself.
        if (entry->Time() > gravityLoopEndTime_) entry->SetTime(gravityLoopStartTime_);
        co_yield NextStep;
    }
}

Routine VisualSkeldaReactions::Land() {
    // Asks for the name again, so a hit during the fall can change which landing is played.
    co_yield PlayAnimation(GetGravityAnimationName(), Loop::No, gravityLoopEndTime_);
    co_yield PlayAnimation(idleAnimationName_, Loop::Yes);
}

Routine VisualSkeldaReactions::Spawn() {
    co_yield PlayAnimation(spawnAnimationName_, Loop::No);
    // Cleared before the idle animation. Run would only do it after one whole round of idling, and
    // falls would be ignored until then.
    unbreakableRunning_ = false;
    co_yield PlayAnimation(idleAnimationName_, Loop::Yes);
}
