/*
 * Chooses a spawner for a cell by a weighted draw among those that are eligible, then creates and
 * initialises its piece. Initialising counts the piece, gives it the spawner's states and then its
 * colour. The counters, the goals and the pieces on the board decide in turn which spawners are
 * eligible for the next draw. Once all goals are complete, the count of new pieces can also bring
 * in additional top spawners, which take part in later draws without being checked for
 * eligibility.
 */
#include "StandardSpawningRules.h"

#include "IDynamicDifficultyAdjustment.h"
#include "IPiecesReplacer.h"
#include "SpawningSettings.h"
#include "board/elements/IncreaseOtherPieceGoalCounter.h"
#include "board/level/Traits.h"
#include "board/model/ColorableState.h"
#include "board/systems/IGameBoard.h"
#include "foundation/collections/contains.h"
#include "foundation/random/random.h"

#include <algorithm>

namespace {
// A weight counts relative to the others: if the eligible spawners add up to 100, one top spawner
// gets 500 of 600, or about five draws in six.
constexpr float weightOfTopSpawners = 500;

// None stands for a spawner that sets no colour. It's passed on to the goals like a colour.
MatchColors ColourOf(const Spawner& spawner) {
    const auto* const state = spawner.GetState<ColorableState>();
    return state ? state->Colors() : MatchColors::None;
}
}  // namespace

StandardSpawningRules::StandardSpawningRules(IGameBoard& gameBoard, IGoalsTracker& goalsTracker,
                                             const SpawningSettings& spawningSettings,
                                             const SpawningConfiguration& spawningConfiguration,
                                             StandardSpawningRulesOverrider overrider,
                                             std::unique_ptr<IDynamicDifficultyAdjustment> dda)
    : pieces_(gameBoard.Pieces()),
      goalsTracker_(goalsTracker),
      spawningSettings_(spawningSettings),
      spawningConfiguration_(spawningConfiguration),
      overrider_(overrider),
      dda_(std::move(dda)),
      scheduledPieces_(gameBoard.GetSystem<IScheduledPieces>()),
      random_(gameBoard.CreateRandom()),
      spawnCounters_(gameBoard.Input(), goalsTracker),
      colourAssignment_(gameBoard, spawningConfiguration, spawningSettings, spawnCounters_,
                        goalsTracker),
      countTracker_(pieces_),
      pieceMaker_(pieces_) {}

// Defined here because the header only declares IDynamicDifficultyAdjustment, and the unique_ptr
// needs the complete type to delete it.
StandardSpawningRules::~StandardSpawningRules() = default;

bool StandardSpawningRules::TrySpawnAt(const Cell& at, Piece*& piece) {
    const Spawner* const spawner = PickSpawner(at);
    if (!spawner) return false;
    // If the piece can't be made, the handler doesn't run, so the attempt changes neither the
    // counters nor the random numbers used for formations.
    piece = pieceMaker_.TryMakePieceAt(spawner->pieceId, at,
                                       [&](Piece& made) { InitSpawnedPiece(*spawner, made); });
    return true;
}

// ---------------------------------------------------------------- which spawner
// Replays depend on these random numbers, so don't change how they're used: weights are added up in
// a different order from the search below, and a number is drawn even if nothing can be picked.
const Spawner* StandardSpawningRules::PickSpawner(const Cell& at) {
    static const std::vector<Spawner> none;
    const auto* const overrides = at.Traits().Get<CellTraitSpawningOverrides>();
    const std::vector<Spawner>& ofCell = overrides ? overrides->additionalSpawners : none;
    const std::vector<Spawner>& ofLevel = spawningConfiguration_.spawners;
    // This is the one exit that draws no number. It also applies when there are additional top
    // spawners, so these can't supply a cell on their own.
    if (ofCell.empty() && ofLevel.empty()) return nullptr;

    float total = 0;
    for (const Spawner& spawner : additionalTopSpawners_) total += spawner.weight;
    for (const Spawner& spawner : ofLevel)
        if (IsSpawnerEligible(spawner, at)) total += dda_->AdjustedSpawnWeight(spawner);
    for (const Spawner& spawner : ofCell)
        if (IsSpawnerEligible(spawner, at)) total += spawner.weight;

    // Each weight is a stretch of the range from 0 to the total, and the search takes away
    // stretches until the number falls into one. With 2 for a spawner of the cell, 3 for one of
    // the level and a draw of 4, the first leaves 2, which is within 3, so the level's spawner is
    // picked.
    float left = random_->RangeFloat(0, total);
    const auto isPicked = [&left](float weight) {
        if (left <= weight) return true;
        left -= weight;
        return false;
    };
    for (const Spawner& spawner : additionalTopSpawners_)
        if (isPicked(spawner.weight)) return &spawner;
    for (const Spawner& spawner : ofCell)
        if (IsSpawnerEligible(spawner, at) && isPicked(spawner.weight)) return &spawner;
    for (const Spawner& spawner : ofLevel)
        if (IsSpawnerEligible(spawner, at) && isPicked(dda_->AdjustedSpawnWeight(spawner)))
            return &spawner;
    // With no top spawners and nothing eligible, the loops test no weight and end here.
    return nullptr;
}

// PickSpawner asks this twice for each spawner, first to add up the weights and then to search, so
// the answer mustn't change in between. For that reason this must have no side effects.
bool StandardSpawningRules::IsSpawnerEligible(const Spawner& spawner, const Cell& at) const {
    const auto* const overrides = at.Traits().Get<CellTraitSpawningOverrides>();
    if (overrides && Contains(overrides->blockPieceTypesFromSpawning, spawner.pieceId))
        return false;
    if (Contains(spawner.disabledSpawnLocations, at.coord)) return false;
    // A cap of 0 means no limit, here and for the board. With a cap of 3, the spawner drops out as
    // soon as 3 pieces have been counted this turn.
    if (spawner.perMoveCap > 0 &&
        spawnCounters_.GetSpawnCountThisTurn(spawner) >= spawner.perMoveCap)
        return false;
    if (spawner.boardCap > 0 &&
        countTracker_.NumberOfPiecesWithId(spawner.pieceId) >= spawner.boardCap)
        return false;
    const MatchColors colour = ColourOf(spawner);
    if (!overrider_.IgnoreStopWhenGoalReachedRules() &&
        spawner.mode == SpawnerMode::StopWhenGoalReached &&
        goalsTracker_.IsGoalReached(spawner.pieceId, colour))
        return false;
    // From here on, only ids listed in the settings can still come, whatever their mode.
    if (!overrider_.IgnoreCompletedAllGoalRules() && goalsTracker_.CompletedAllGoals() &&
        !spawningSettings_.CanPieceSpawnAfterGoalsComplete(spawner.pieceId))
        return false;
    return overrider_.IgnoreStopWhenEnoughOnBoard() ||
           spawner.mode != SpawnerMode::StopWhenEnoughOnBoard || !HasEnoughOnBoard(spawner, colour);
}

// Without a matching goal there is never enough, so the spawner goes on. If 5 are still needed, it
// stops at 5 pieces, for example 3 on the board and 2 scheduled.
bool StandardSpawningRules::HasEnoughOnBoard(const Spawner& spawner, MatchColors colour) const {
    const auto& goals = goalsTracker_.CollectGoals();
    const auto goal = std::ranges::find_if(
        goals, [&](const auto& each) { return each->IsMatch(spawner.pieceId, colour); });
    if (goal == goals.end()) return false;
    const int amountLeft = (*goal)->GoalAmountLeft();
    return amountLeft < 1 || CountTowardsGoal(**goal, spawner, colour) >= amountLeft;
}

// Counts pieces on the board and those that are about to replace others.
int StandardSpawningRules::CountTowardsGoal(const IGoalData& goal, const Spawner& spawner,
                                            MatchColors colour) const {
    // The system of scheduled pieces is optional. Its pieces are counted by id alone, those on the
    // board by id and colour.
    int count = scheduledPieces_ ? scheduledPieces_->GetScheduledPiecesCounter(spawner.pieceId) : 0;
    for (const Piece& piece : pieces_.IteratePieces(CellsFilter::OnlyEnabledCells)) {
        const PieceDefinition& definition = piece.Definition();
        if (definition.id == spawner.pieceId && ColorableState::TryGetColour(&piece) == colour)
            ++count;
        // A piece that adds to this goal counts as much as it will add: one with an amount of 3
        // counts as 3 pieces.
        const auto* const other = definition.GetComponent<IncreaseOtherPieceGoalCounter>();
        if (other && other->IsPieceTarget(goal.PieceId())) count += other->amount;
    }
    return count;
}

// ---------------------------------------------------------------- the new piece
void StandardSpawningRules::InitSpawnedPiece(const Spawner& spawner, Piece& piece) {
    spawnCounters_.OnSpawnedPiece(spawner);
    SpawnedPieceMaker::OverwriteStates(piece, spawner.pieceStates);
    const float chance = dda_->NormalizedChanceForAllowingSpawnedPieceInFormation();
    // At a chance of 0 or less no number is drawn, so the difficulty adjustment also affects how
    // many random numbers are used. A chance of 0.25 allows a formation for about one piece in
    // four.
    const bool allowFormation = chance > 0 && random_->RangeFloat(0, 1) < chance;
    colourAssignment_.InitSpawnedPieceColours(spawner, piece, allowFormation);
    if (!overrider_.IgnoreAdditionalTopSpawnersAfterLevelComplete() &&
        goalsTracker_.CompletedAllGoals())
        AddTopSpawnersAfterCompletion();
}

void StandardSpawningRules::AddTopSpawnersAfterCompletion() {
    for (const auto& [piece, colour, numPieceBeforeEnabling] :
         spawningSettings_.additionalTopSpawnersAfterLevelComplete) {
        // Tested for equality, so that an entry isn't added again with each later piece. Entries
        // with the same number start together.
        if (numPieceBeforeEnabling != spawnCounters_.TotalSpawnedSinceCompletingGoals()) continue;
        Spawner& spawner = additionalTopSpawners_.emplace_back();
        spawner.weight = weightOfTopSpawners;
        spawner.pieceId = piece;
        // The colour is stored as a state, because that's how it reaches the piece:
        // OverwriteStates copies it there like the states of any other spawner.
        auto state = std::make_unique<ColorableState>();
        state->SetColors(colour);
        spawner.pieceStates.push_back(std::move(state));
    }
}
