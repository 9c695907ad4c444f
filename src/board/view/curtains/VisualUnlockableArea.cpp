/*
 * Shows a locked area as a curtain with its goal on a chain, and opens it when the area unlocks.
 * Initialize builds the parts and connects them to the goal and the board. A collected piece flies
 * to the goal, and on landing it is counted and shakes the hanger and curtain; attacks and taps
 * push the curtain directly. For the opening, OnFixedStep samples the area's progress, and
 * OnUpdate holds it back until all flights are done, passes it to Open and finally destroys the
 * node.
 */
#include "VisualUnlockableArea.h"

#include "board/attacks/IAttackSystem.h"
#include "board/game/GameBoard.h"
#include "board/regions/UnlockableArea.h"
#include "board/view/board/BoardEffect.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

void VisualUnlockableArea::Push::Members(MemberList& m) {
    m("curtainForce", curtainForce);
    m("curtainRadius", curtainRadius);
    m("topForce", topForce);
    m("topRadius", topRadius);
}

void VisualUnlockableArea::Members(MemberList& m) {
    m("curtainMesh", curtainMesh_);
    m("curtainTopMesh", curtainTopMesh_);
    m("backgroundMesh", backgroundMesh_);
    m("chain", chain_);
    m("visualChain", visualChain_);
    m("goalPivot", goalPivot_);
    m("goalSlot", goalSlot_);
    m("goalCanvas", goalCanvas_);
    m("rail", rail_);
    m("railHanger", railHanger_);
    m("goalDestroyParticles", goalDestroyParticles_);
    m("railDestroyParticles", railDestroyParticles_);
    m("goalProgressParticles", goalProgressParticles_);
    m("goalCompleteAreaParticles", goalCompleteAreaParticles_);
    m("chainBreakParticles", chainBreakParticles_);
    m("curtainRemovalAnimation", curtainRemovalAnimation_);
    m("curtainTopRemovalAnimation", curtainTopRemovalAnimation_);
    m("progressSound", progressSound_);
    m("tapSound", tapSound_);
    m("openSound", openSound_);
    m("visualsZPos", visualsZPos_);
    m("railWidthPadding", railWidthPadding_);
    m("pieceCollectForceRange", pieceCollectForceRange_);
    m("invalidTap", invalidTap_);
    m("pieceCollect", pieceCollect_);
    m("cellAttack", cellAttack_);
    m("flyingGoalLandingScale", flyingGoalLandingScale_);
}

// ---------------------------------------------------------------- the stage
void VisualUnlockableArea::Initialize(UnlockableArea& area,
                                      VisualCollectGoalsSystem& visualCollectGoalsSystem,
                                      VisualBoard& visualBoard) {
    area_ = &area;
    visualCollectGoalsSystem_ = &visualCollectGoalsSystem;
    visualBoard_ = &visualBoard;
    const Vector3 top = area.TopCenter();
    // The meshes have their origin in the middle of their upper edge, so the node goes half a cell
    // above the top centre.
    Owner().position = {top.x, top.y + 0.5f, visualsZPos_};
    ShowGoal();
    const auto [width, height] = area.Size();
    curtainMesh_->Build(width, height);
    curtainTopMesh_->Build(width, 1);
    backgroundMesh_->Build(width, height);
    ListenToBoard();
    BuildChain();
    SetupRail();
}

void VisualUnlockableArea::ShowGoal() {
    IGoalData& goal = area_->Goal();
    VisualGoalPiece* const icon = visualCollectGoalsSystem_->CreateGoalPiece(goal.IconId());
    // Without an icon the signals aren't connected either, so nothing flies or counts. The area
    // can still open, as that depends on area_ and the flights.
    if (!icon) return goalSlot_->Owner().SetActive(false);  // template errors are logged
    icon->Initialize(goal.Colors());
    goalSlot_->Initialize(goal, *icon);
    connections_.push_back(
        goal.PieceCollected.Connect([this](Piece& piece) { GoalOnPieceCollected(piece); }));
    // A piece added to the goal takes back the count of one collected piece.
    connections_.push_back(goal.PieceAdded.Connect([this](Piece&) { Count(-1, false); }));
}

void VisualUnlockableArea::ListenToBoard() {
    GameBoard& board = visualBoard_->GetGameBoard();
    IAttackSystem& attacking = board.Attacking();
    connections_.push_back(board.Input().InvalidTap.Connect([this](Coord at) { InvalidTap(at); }));
    connections_.push_back(attacking.CellAttacked.Connect(
        [this](const CellAttackInfo& attack) { OnAttacked(attack); }));
    connections_.push_back(
        attacking.PieceHit.Connect([this](const HitInfo& hit) { OnAttacked(hit.attackInfo); }));
}

// With this number of links, the sign hangs near the middle of the area, because each link in
// GameBoard/Curtain/Stage is about a quarter of a cell long.
void VisualUnlockableArea::BuildChain() {
    const auto [width, height] = area_->Size();
    // A height of 4 gives 7 links, which reach about 1.75 cells down, close to the middle at 2.
    chain_->BuildLinks(height < 3 ? 1 : 2 * height - 1);
    if (ChainLink* const hanger = chain_->Hanger())
        hanger->EnableClamp(hanger->Position(), float(width) * 0.25f);
    visualChain_->Init(*chain_);
}

void VisualUnlockableArea::SetupRail() {
    // Dividing by the node's scale cancels it out: a width of 4 at a scale of 0.5 needs a size of
    // 8. The padding isn't divided, so it is scaled with the node.
    rail_->size.x = railWidthPadding_ + float(area_->Size().x) / rail_->Owner().scale.x;
}

// ---------------------------------------------------------------- collected pieces
void VisualUnlockableArea::GoalOnPieceCollected(Piece& piece) {
    VisualGoalInfo info(piece);
    info.visualPiece = TakeFlyingPiece(piece);
    // Without a flying icon there is no landing to wait for, so the shake and the count happen at
    // once.
    if (!info.visualPiece) {
        TriggerCollectionPhysicsFX(RandomUpwardDirection());
        return Count(1, false);
    }
    // The delay grows with the count from flightDelays_, so that pieces collected together don't
    // all take off at once.
    flights_.Run(Fly(std::move(info), visualCollectGoalsSystem_->DelayPerClusterPiece() *
                                          float(flightDelays_.CountDelays(piece))));
}

// Returns a flying icon at the place of the piece. Null if the piece isn't visible, or has no such
// icon.
VisualAnimatingGoalPiece* VisualUnlockableArea::TakeFlyingPiece(const Piece& piece) {
    const VisualPiece* const shown = visualBoard_->GetVisualPiece(piece);
    auto* const icon =
        shown ? visualCollectGoalsSystem_->Pool().AcquireAnimatingGoalPiece(piece.Definition().id)
              : nullptr;
    if (!icon) return nullptr;
    icon->Initialize(ColorableState::TryGetColour(&piece));
    Node& node = icon->Owner();
    node.SetLayerRecursively(goalCanvas_->layer);
    // The parent is changed first, because the position and scale that follow are stored relative
    // to it. An icon from the pool may still have another scale.
    node.SetParent(*goalCanvas_);
    node.SetWorldPosition(shown->Owner().WorldPosition());
    node.scale = {1, 1, 1};
    return icon;
}

// Takes info by value, because the routine goes on after its caller has returned.
Routine VisualUnlockableArea::Fly(VisualGoalInfo info, float delay) {
    VisualAnimatingGoalPiece& icon = *info.visualPiece;
    const Vector3 from = icon.Owner().WorldPosition();
    // Measured before the flight, as the icon is at the goal afterwards and the direction would be
    // lost.
    const Vector2 way(goalPivot_->WorldPosition() - from);
    // This fiber is stepped by hand below, so that the target can be updated between its steps.
    Fiber flight(icon.Animate(from, goalPivot_->WorldPosition(),
                              goalSlot_->GetVisualPivotSize() * flyingGoalLandingScale_, delay),
                 FiberBucket::Manual);
    while (flight.Step()) {
        co_yield NextStep;
        icon.SetGoal(goalPivot_->WorldPosition());  // the goal is swinging
    }
    // The icon belongs to the pool again from here on and must not be used any more.
    visualCollectGoalsSystem_->Pool().ReleaseAnimatingGoalPiece(info.pieceId, icon);
    const float length = Length(way);
    // The push follows the flight but never points down: a way of (3, -4) becomes (0.6, 0.8). A
    // way of almost no length can't be divided by its length, so it gets a random direction.
    TriggerCollectionPhysicsFX(length < 0.00001f ? RandomUpwardDirection()
                                                 : Vector2{way.x, std::abs(way.y)} / length);
    Count(1, true);
}

void VisualUnlockableArea::Count(int amount, bool hadPieceAnimateToGoal) {
    goalSlot_->UpdateGoalAmount(amount, hadPieceAnimateToGoal);
}

Vector2 VisualUnlockableArea::RandomUpwardDirection() {
    // At most 45 degrees to either side of straight up. Sine gives x and cosine gives y, so the
    // result has length 1 and a y of at least about 0.7.
    const float angle = random_.RangeFloat(-1, 1) * std::numbers::pi_v<float> / 4;
    return {sinf(angle), cosf(angle)};
}

void VisualUnlockableArea::TriggerCollectionPhysicsFX(Vector2 direction) {
    ChainLink* const hanger = chain_->Hanger();
    // Once the opening has begun the hanger is hidden, so late pieces cause neither sound nor
    // push.
    if (!hanger || unlockStarted_) return;
    visualBoard_->SoundPlayer().Play(progressSound_);
    SpawnAt(goalProgressParticles_, visualChain_->VisualHanger());
    hanger->Body().AddForce(
        direction * random_.RangeFloat(pieceCollectForceRange_.x, pieceCollectForceRange_.y));
    const Vector2 beside{random_.RangeFloat(-0.3f, 0.3f), random_.RangeFloat(-0.2f, 0.2f)};
    // The hanger's position is relative to the chain's fixed point but is used here in the
    // curtain's coordinates, so both need the same origin.
    PushCurtains(hanger->Position() + beside, pieceCollect_);
}

// ---------------------------------------------------------------- pushing the curtain
void VisualUnlockableArea::PushCurtains(Vector2 origin, const Push& push, bool upToo) {
    // upToo matters only for the large curtain. If it is false, distance is measured sideways
    // alone, so whole columns of the cloth move alike.
    curtainMesh_->AddExplosion(origin, push.curtainRadius, push.curtainForce, true, upToo);
    curtainTopMesh_->AddExplosion(origin, push.topRadius, push.topForce, true, true);
}

void VisualUnlockableArea::OnAttacked(const CellAttackInfo& attack) {
    // There is no test whether the attack is inside the area. The radius decides whether it
    // reaches the cloth, so near misses move it too.
    PushCurtains(Vector2(attack.at) - Position(), cellAttack_);
}

void VisualUnlockableArea::InvalidTap(Coord at) {
    if (!area_->Contains(at)) return;
    // Uses the exact point of the input instead of the middle of the cell.
    PushCurtains(visualBoard_->InputToBoardPos() - Position(), invalidTap_, false);
    visualBoard_->SoundPlayer().Play(tapSound_);
}

// ---------------------------------------------------------------- opening
void VisualUnlockableArea::OnFixedStep() {
    // Keeps the last two samples: if the area goes from 0.2 to 0.3, progressBefore_ becomes 0.2
    // and progressNow_ 0.3.
    if (area_) progressBefore_ = std::exchange(progressNow_, area_->UnlockAnimation());
}

bool VisualUnlockableArea::IsPlaying() const {
    // Also true between the completion of the goal and the start of the opening. The grace time
    // after the opening doesn't count. Initialize must have set area_ before.
    return !flights_.IsDone() || (area_->GoalComplete() && !unlockTimedAnimationComplete_);
}

void VisualUnlockableArea::OnUpdate() {
    if (!area_) return;
    // The flights go first, so a piece that lands in this frame no longer holds back the opening.
    flights_.Step();
    const float progress = UpdateProgress();
    if (progress > 0 && !unlockTimedAnimationComplete_) Open(progress);
    // The curtain may be open before the area counts as unlocked, so the node waits for both, and
    // then for the grace time.
    if (!unlockTimedAnimationComplete_ || !area_->IsUnlocked()) return;
    physicsParticleGraceTime_ -= frameClock.step;
    if (physicsParticleGraceTime_ <= 0) Owner().Destroy();
}

// Returns how far the area is open. This follows the rules, but doesn't begin before the last piece
// has landed.
float VisualUnlockableArea::UpdateProgress() {
    constexpr float shortest = UnlockableArea::minUnlockDuration / 2;  // seconds
    const float progress = LerpNoClamp(progressBefore_, progressNow_, frameClock.stepFraction);
    // A flight that starts during the opening also leads to 0, which pauses the opening until it
    // has landed.
    if (progress <= 0 || !flights_.IsDone()) return 0;
    secondsOpening_ += frameClock.step;
    // Prevents a jump if the area is far ahead when the last piece lands. At a progress of 0.8,
    // with a quarter of the shortest time gone, this returns 0.25 and catches up later.
    return std::min(progress, secondsOpening_ / shortest);
}

void VisualUnlockableArea::Open(float progress) {
    // The exchange makes BeginToOpen run once, which it needs because it destroys the background.
    if (!std::exchange(unlockStarted_, true)) BeginToOpen();
    curtainMesh_->ScaleCurtain(curtainRemovalAnimation_(progress));
    curtainTopMesh_->ScaleCurtain(curtainTopRemovalAnimation_(progress));
    goalPivot_->SetActive(false);
    // OnUpdate stops calling Open after EndOpening has set its flag, so this happens once as well.
    if (progress >= 1) EndOpening();
}

void VisualUnlockableArea::BeginToOpen() {
    visualBoard_->SoundPlayer().Play(openSound_);
    backgroundMesh_->Owner().Destroy();
    for (const Ref<Node>& link : visualChain_->Links())
        if (link) SpawnAt(chainBreakParticles_, *link);
    SpawnAt(goalDestroyParticles_, visualChain_->VisualHanger());
    visualChain_->Owner().SetActive(false);
    visualChain_->VisualHanger().SetActive(false);
    // Both ends are included: with Left at 2 and Right at 4, the effect appears in three columns.
    for (int x = area_->Left(); x <= area_->Right(); ++x)
        for (int y = area_->Bottom(); y <= area_->Top(); ++y)
            SpawnEffectInstance(*visualBoard_, goalCompleteAreaParticles_,
                                {float(x), float(y), visualsZPos_ - 1});
}

void VisualUnlockableArea::EndOpening() {
    unlockTimedAnimationComplete_ = true;
    rail_->Owner().SetActive(false);
    railHanger_->Owner().SetActive(false);
    const float width = float(area_->Size().x);
    // Goes from end to end of the rail, so a width of 3 gives four effects, at -1.5, -0.5, 0.5 and
    // 1.5. Steps of 1 from a half or whole number are exact in a float, so the last one isn't lost
    // to rounding.
    for (float x = -width / 2; x <= width / 2; ++x)
        SpawnEffectInstance(*visualBoard_, railDestroyParticles_,
                            {Position().x + x, Position().y, visualsZPos_ - 1});
}

void VisualUnlockableArea::SpawnAt(const TemplatePath& effect, const Node& place) {
    // The effect becomes part of the board, so the world position is converted to the board's
    // coordinates. Its z comes from visualsZPos_ and not from the node.
    const Vector3 onBoard = visualBoard_->Owner().WorldMatrix().Inverse()(place.WorldPosition());
    SpawnEffectInstance(*visualBoard_, effect, {onBoard.x, onBoard.y, visualsZPos_ - 10});
}
