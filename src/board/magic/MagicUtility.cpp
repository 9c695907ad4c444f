#include "MagicUtility.h"

#include "ActivatedMagicState.h"
#include "Magic.h"
#include "MagicSystem.h"
#include "board/model/Cell.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"

#include <algorithm>

namespace {
// Seconds after a piece was found. Must be longer than baseRayDelay_ in VisualMagic.h, because the
// magic's ray has to reach the piece first.
constexpr float delayBeforeSwap = 0.4f;

enum class TargetAction { Attacked, Swapped };

class MagicAttack {
public:
    MagicAttack(MagicActivation run, TargetAction targetsAre, float attackTime);

    bool IsOver() const { return state_->attackTime <= 0; }
    void Tick();
    bool RunDueSwaps(const MagicUtility::OnTarget& swap);  // false if no swaps were left
    const ActivatedMagicState& State() const { return *state_; }

private:
    void UpdateTargets();
    void PlanSwaps(const RecycledList<Piece*>& found);
    float DelayOfSwap(const Piece& piece, float& offset, float step) const;

    const MagicActivation run_;
    const TargetAction targetAction_;
    const MagicSystem& magicSystem_;
    const std::shared_ptr<ActivatedMagicState> state_;
    MagicTargets targets_;
    float searchInterval_, preSearchGravityTargetsInterval_;  // seconds left
};

MagicAttack::MagicAttack(MagicActivation run, TargetAction targetsAre, float attackTime)
    : run_(std::move(run)),
      targetAction_(targetsAre),
      magicSystem_(*run_.piece.GameBoard().GetSystem<MagicSystem>()),
      state_(run_.piece.Busyness().Set<ActivatedMagicState>()),
      targets_(run_.piece.GameBoard(), run_.magic.idToTarget, run_.targetColors, run_.hitOrder,
               run_.shuffleRandom),
      searchInterval_(run_.magic.initialSearchForTargetsDelay),
      preSearchGravityTargetsInterval_(run_.magic.initialSearchForGravityTargetsDelay) {
    state_->origin = run_.at;
    state_->attackTime = attackTime;
    state_->searchForTargetsDuration = run_.magic.searchForTargetsDuration;
}

// After the search, the attack still waits for pieces that were seen falling.
void MagicAttack::Tick() {
    const float deltaTime = BoardTime::DeltaTime();
    state_->gravityTargets.Update(deltaTime);
    const bool isTimeToSearch = searchInterval_ <= 0;
    if (isTimeToSearch || preSearchGravityTargetsInterval_ <= 0) {
        targets_.PreFindNewGravityTargets();
        preSearchGravityTargetsInterval_ = run_.magic.searchForGravityTargetsInterval;
    }
    if (isTimeToSearch && state_->searchForTargetsDuration > 0) {
        UpdateTargets();
        searchInterval_ = run_.magic.searchForTargetsInterval;
    }
    state_->gravityTargets.AddAll(targets_.FallingGravityTargets());
    for (float* const left : {&searchInterval_, &preSearchGravityTargetsInterval_,
                              &state_->attackTime, &state_->searchForTargetsDuration})
        *left -= deltaTime;
    if (state_->searchForTargetsDuration > 0) return;
    targets_.allowSearchingForNewTargets = false;
    if (!targets_.IsWaitingForTargets()) return;
    UpdateTargets();
    if (state_->attackTime <= 0) state_->attackTime += deltaTime;
}

void MagicAttack::UpdateTargets() {
    state_->gravityTargets.AddAll(targets_.FallingGravityTargets());
    const RecycledList<Piece*> found = targets_.FindNewTargets();
    for (Piece* const target : found) {
        magicSystem_.InvokeOnMagicAttack(run_.at, 1);
        run_.locks->LockPiece(target);
    }
    if (targetAction_ == TargetAction::Swapped)
        PlanSwaps(found);
    else
        state_->targets.insert(state_->targets.end(), found.begin(), found.end());
    state_->gravityTargets.RemoveAll(found);
}

// ---------------------------------------------------------------- pieces that are replaced
void MagicAttack::PlanSwaps(const RecycledList<Piece*>& found) {
    RecycledList<Piece*> swapped;
    for (Piece* const target : found) {
        const bool isAttached = target->Cell()->HasPieceInLayer(BoardLayer::Attachments);
        (isAttached ? state_->attachmentTargets : swapped).push_back(target);
    }
    const float timeLeft = state_->attackTime - delayBeforeSwap - BoardTime::DeltaTime();
    const float step = std::clamp(timeLeft / float(std::max<std::size_t>(swapped.size(), 1)), 0.f,
                                  run_.magic.maxDelayBetweenTargets);
    float offset = 0;
    for (Piece* const target : swapped) {
        state_->targets.push_back(target);
        state_->willSwapTargetsWithDelay.push_back({target, DelayOfSwap(*target, offset, step)});
    }
}

// Pieces that were seen falling have already waited for a while.
float MagicAttack::DelayOfSwap(const Piece& piece, float& offset, float step) const {
    if (const auto* const falling = state_->gravityTargets.Find(&piece))
        return std::max(delayBeforeSwap - falling->timeSinceTargeted, BoardTime::DeltaTime());
    return std::exchange(offset, offset + step) + delayBeforeSwap;
}

bool MagicAttack::RunDueSwaps(const MagicUtility::OnTarget& swap) {
    bool wasAnyAhead = false;
    for (DelayedSwap& planned : state_->willSwapTargetsWithDelay) {
        if (planned.secondsLeft <= 0) continue;
        wasAnyAhead = true;
        planned.secondsLeft -= BoardTime::DeltaTime();
        if (planned.secondsLeft <= 0) swap(*planned.piece);
    }
    return wasAnyAhead;
}
}  // namespace

// ---------------------------------------------------------------- the loops
Routine MagicUtility::AttackAllOfColor(MagicActivation run, OnTarget attack) {
    const float attackTime =
        run.magic.attackDuration +
        run.magic.extraAttackDurationPerAdditionalColor * (float(run.targetColors.size()) - 1);
    MagicAttack firing(std::move(run), TargetAction::Attacked, attackTime);
    for (; !firing.IsOver(); co_yield NextStep) firing.Tick();
    for (Piece* const target : firing.State().targets)
        if (target->Cell()) attack(*target);
}

Routine MagicUtility::SwapAllOfColor(MagicActivation run, OnTarget swap, OnTarget attack) {
    constexpr float longestWait = 1;  // seconds
    const float attackTime = run.magic.attackDuration;
    MagicAttack firing(std::move(run), TargetAction::Swapped, attackTime);
    for (; !firing.IsOver(); co_yield NextStep) {
        firing.RunDueSwaps(swap);
        firing.Tick();
    }
    for (float left = longestWait; left > 0 && firing.RunDueSwaps(swap);
         left -= BoardTime::DeltaTime())
        co_yield NextStep;
    for (Piece* const target : firing.State().attachmentTargets)
        if (target->Cell()) attack(*target);
}
