#include "LevelMetrics.h"

#include "board/play/IGameboardFacade.h"
#include "level/session/PreAttemptData.h"
#include "level/start/AddBoostersData.h"
#include "level/start/IBoosterModel.h"

namespace {
// A copy of a goal from the start of the session. It never changes, and no piece counts towards it.
class MetricsGoalData final : public IGoalData {
public:
    explicit MetricsGoalData(const IGoalData& goal)
        : pieceId_(goal.PieceId()),
          colors_(goal.Colors()),
          amount_(goal.GoalAmountLeft()),
          isCollectItemGoal_(goal.IsCollectItemGoal()) {}

    const std::string& PieceId() const override { return pieceId_; }
    MatchColors Colors() const override { return colors_; }
    int GoalAmountLeft() const override { return amount_; }
    int GoalHealthLeft() const override { return amount_; }
    bool IsCollectItemGoal() const override { return isCollectItemGoal_; }
    bool HasSpecialCountingRules() const override { return false; }
    bool IsGoalComplete() const override { return false; }
    bool IsMatch(std::string_view, MatchColors) const override { return false; }
    bool CellContributesTowardsActiveGoal(const Cell&) const override { return false; }

private:
    const std::string pieceId_;
    const MatchColors colors_;
    const int amount_;
    const bool isCollectItemGoal_;
};

int SumOfGoals(const IGameboardFacade& gameboard) {
    int sum = 0;
    for (const IGoalData* const goal : gameboard.GetGoalsLeft()) sum += goal->GoalAmountLeft();
    return sum;
}
}  // namespace

LevelMetrics::LevelMetrics(IGameboardFacade& gameboardFacade, IInventoryService& inventory,
                           IBoosterModel& boosters)
    : gameboard_(gameboardFacade),
      boosters_(boosters),
      totalGoalPieces_(SumOfGoals(gameboardFacade)),
      inventoryChanged_(inventory.InventoryChanged.Connect(
          [this](const ItemChangeInfo& info) { CheckForBoosterUsage(info); })) {
    for (const IGoalData* const goal : gameboard_.GetGoalsLeft())
        initialGoals_.push_back(std::make_unique<MetricsGoalData>(*goal));
}

LevelMetrics::~LevelMetrics() = default;

void LevelMetrics::AddPreAttemptData(const PreAttemptData& preAttemptData) {
    if (const auto* const boosters = preAttemptData.TryGetData<AddBoostersData>()) {
        preGameBoostersUsed_ = int(boosters->preGameBoosters.size());
        adBoostersAdded_ = int(boosters->adBoosters.size());
    }
    if (const auto* const moves = preAttemptData.TryGetData<AddMovesData>())
        movesAddedFromWatchingAds_ = moves->movesToAdd;
}

void LevelMetrics::OnContinueUsed(int movesAdded) {
    ++continues_;
    movesAddedByContinue_ += movesAdded;
}

void LevelMetrics::AddedContinueMovesFromAds(int addedMoves) {
    ++continuesFromAds_;
    movesAddedFromWatchingAds_ += addedMoves;
}

void LevelMetrics::CheckForBoosterUsage(const ItemChangeInfo& info) {
    if (info.changeByAmount >= 0) return;
    const IBoosterDefinition* const booster = boosters_.GetBoosterDefinition(info.item);
    if (booster && !booster->MetaData().preGame) ++ingameBoostersUsed_;
}

int LevelMetrics::TotalGoalPiecesLeft() const { return SumOfGoals(gameboard_); }
int LevelMetrics::Seed() const { return gameboard_.Seed(); }
std::vector<IGoalData*> LevelMetrics::GetGoalsLeft() const { return gameboard_.GetGoalsLeft(); }

std::vector<const IGoalData*> LevelMetrics::InitialGoals() const {
    std::vector<const IGoalData*> goals;
    for (const auto& goal : initialGoals_) goals.push_back(goal.get());
    return goals;
}
