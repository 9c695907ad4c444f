#include "DynamicDifficultyAdjustment.h"

#include "SpawnData.h"
#include "board/goals/IGoalsTracker.h"
#include "board/level/SpawningConfiguration.h"
#include "board/matching/MovesTracker.h"
#include "board/model/ColorableState.h"
#include "board/systems/IGameBoard.h"
#include "foundation/random/random.h"

#include <algorithm>

static MatchColors SpawnedColourOf(const Spawner& spawner) {
    const auto* const state = spawner.GetState<ColorableState>();
    return state ? state->Colors() : MatchColors::None;
}

DynamicDifficultyAdjustment::DynamicDifficultyAdjustment(
    const DynamicDifficultyAdjustmentServices& services,
    const SpawningConfiguration& spawningConfiguration, IGameBoard& gameBoard,
    LevelDifficulty levelDifficulty)
    : services_(services),
      spawningConfiguration_(spawningConfiguration),
      goalsTracker_(*gameBoard.GetSystem<IGoalsTracker>()),
      movesTracker_(gameBoard.MovesTracker()),
      levelDifficulty_(levelDifficulty),
      random_(gameBoard.CreateRandom()) {
    connections_.push_back(gameBoard.OnStart.Connect([this](IGameBoard&) { Initialize(); }));
    connections_.push_back(
        goalsTracker_.AllGoalsWasCompleted.Connect([this] { allGoalsIsCompleted_ = true; }));
    connections_.push_back(gameBoard.MovesTracker().MovesAmountChanged.Connect(
        [this](int moves) { AdjustGoalDistanceWeights(moves); }));
}

DynamicDifficultyAdjustment::~DynamicDifficultyAdjustment() = default;

void DynamicDifficultyAdjustment::Initialize() {
    services_.ddaListener.Reset();
    allGoalsIsCompleted_ = false;
    AdjustByAttempts();
    AdjustByGoalDistance();
    services_.events.LevelAttempts.Raise(services_.levelAttemptsReader.Attempts());
}

// ---------------------------------------------------------------- by attempts
// From 0 at the first attempt that counts to 1 at the cap and beyond.
static float NormalizedAttempt(int attempts, const IAttemptsSpawnData& data) {
    const int start = data.StartAfterAttempt(), cap = data.CapAtAttempt();
    return attempts >= cap ? 1 : float(attempts - start) / float(cap - start);
}

void DynamicDifficultyAdjustment::AdjustByAttempts() {
    const auto data = services_.ddaDataRetriver.GetAttemptsSpawnData(levelDifficulty_);
    const int attempts = services_.levelAttemptsReader.Attempts();
    shouldAdjustBasedOnAttempts_ = data->Enabled() && attempts >= data->StartAfterAttempt();
    if (!shouldAdjustBasedOnAttempts_) return;
    services_.events.ExposedToAttemptsDataId.Raise(data->Id());
    const float place = NormalizedAttempt(attempts, *data);
    attemptsChanceToSpawnInFormation_ =
        data->GetNormalizedChanceForAllowingAPieceToSpawnInFormation(place);
    FindSpawnersToFocus(data->GetWeightMultiplierAddition(place), attemptsAdjustedWeightAdditions_);
}

// ---------------------------------------------------------------- by the distance to the goals
void DynamicDifficultyAdjustment::AdjustByGoalDistance() {
    const auto data = services_.ddaDataRetriver.GetGoalDistanceSpawnData(levelDifficulty_);
    if (!data->Enabled() || services_.levelAttemptsReader.Attempts() < data->StartAfterAttempt())
        return;
    goalDistanceSpawnData_ = data;
    services_.events.ExposedToGoalDistanceDataId.Raise(data->Id());
    maxGoalsHealth_ += GoalsHealthLeft();
    FindSpawnersToFocus(0, goalDistanceAdjustedWeightAdditions_);
    AdjustGoalDistanceWeights(movesTracker_.CurrentMoves());
}

int DynamicDifficultyAdjustment::GoalsHealthLeft() const {
    int left = 0;
    for (const auto& goal : goalsTracker_.CollectGoals()) left += goal->GoalHealthLeft();
    return left;
}

// The share of the goals that is left, minus the share of the moves that is left. 0 if there are no
// goals or moves, or if the player isn't behind.
float DynamicDifficultyAdjustment::GoalDistance(int movesLeft) const {
    if (maxGoalsHealth_ < 1 || movesTracker_.MaxMoves() < 1) return 0;
    const float distance = float(GoalsHealthLeft()) / float(maxGoalsHealth_) -
                           float(movesLeft) / float(movesTracker_.MaxMoves());
    return std::clamp(distance, 0.f, 1.f);
}

void DynamicDifficultyAdjustment::AdjustGoalDistanceWeights(int movesLeft) {
    if (!goalDistanceSpawnData_) return;
    const float distance = GoalDistance(movesLeft);
    goalDistanceChanceToSpawnInFormation_ =
        goalDistanceSpawnData_->GetNormalizedChanceForAllowingAPieceToSpawnInFormation(distance);
    const float addition = goalDistanceSpawnData_->GetWeightMultiplierAddition(distance);
    for (auto& [spawner, added] : goalDistanceAdjustedWeightAdditions_) added = addition;
    services_.ddaListener.CurrentGoalDistance(distance);
}

// ---------------------------------------------------------------- which spawners
static auto FindAddition(auto& additions, const Spawner& spawner) {
    return std::ranges::find(additions, &spawner, [](const auto& entry) { return entry.first; });
}

void DynamicDifficultyAdjustment::AddWeight(const Spawner& spawner, float addition,
                                            Additions& additions) {
    if (FindAddition(additions, spawner) != additions.end()) return;
    additions.emplace_back(&spawner, addition);
    services_.ddaListener.SpawnerPickedForAdjustment(spawner);
}

// Picks one spawner of ordinary pieces: the heaviest, if possible in a colour that a goal needs.
// Also picks every spawner of other pieces that a goal needs. Picks nothing if no spawner makes
// ordinary pieces.
void DynamicDifficultyAdjustment::FindSpawnersToFocus(float addition, Additions& additions) {
    const std::string mainId = services_.pieceIds.MainPieceId();
    std::vector<const Spawner*> ofMainPiece, main, others;
    for (const Spawner& spawner : spawningConfiguration_.spawners)
        (spawner.pieceId == mainId ? ofMainPiece : others).push_back(&spawner);
    std::ranges::copy_if(ofMainPiece, std::back_inserter(main), [this](const Spawner* spawner) {
        const MatchColors colour = SpawnedColourOf(*spawner);
        return colour != MatchColors::None &&
               std::ranges::any_of(goalsTracker_.CollectGoals(),
                                   [colour](const auto& goal) { return goal->Colors() == colour; });
    });
    if (main.empty()) main = ofMainPiece;
    if (main.empty()) return;
    const int count = int(main.size());
    for (int i = 0; i < count; ++i)  // makes the order of equal ones random
        std::swap(main[std::size_t(i)], main[std::size_t(random_->Range(0, count))]);
    AddWeight(**std::ranges::max_element(main, {}, &Spawner::weight), addition, additions);
    for (const Spawner* const spawner : others)
        if (goalsTracker_.FindGoalData(spawner->pieceId, SpawnedColourOf(*spawner)))
            AddWeight(*spawner, addition, additions);
}

// ---------------------------------------------------------------- results
float DynamicDifficultyAdjustment::AdjustedSpawnWeight(const Spawner& spawner) const {
    if (allGoalsIsCompleted_) return spawner.weight;
    float factor = 1;
    for (const auto* const additions :
         {&attemptsAdjustedWeightAdditions_, &goalDistanceAdjustedWeightAdditions_})
        if (const auto found = FindAddition(*additions, spawner); found != additions->end())
            factor += found->second;
    return std::max(factor, 0.f) * spawner.weight;
}

float DynamicDifficultyAdjustment::NormalizedChanceForAllowingSpawnedPieceInFormation() const {
    return allGoalsIsCompleted_
               ? 0
               : attemptsChanceToSpawnInFormation_ + goalDistanceChanceToSpawnInFormation_;
}
