#include "LevelAttemptFactory.h"

#include "BaseLevelAttempt.h"
#include "LevelAttemptData.h"
#include "board/level/LevelBasicData.h"
#include "board/level/LevelData.h"
#include "board/level/TimedLevelFeatureData.h"
#include "board/systems/IGameBoard.h"

namespace {
// Ends when the goals are reached or the moves are used up.
class NormalLevelAttempt final : public BaseLevelAttempt {
public:
    explicit NormalLevelAttempt(IGameBoard& gameBoard)
        : BaseLevelAttempt(gameBoard), attemptMovesReader_(gameBoard.MovesTracker()) {}

    bool SupportsContinue() const override { return true; }

private:
    ILevelAttemptData* FindData(const std::type_info& type) const override {
        return type == typeid(LevelAttemptMovesReader) ? &attemptMovesReader_ : nullptr;
    }

    mutable LevelAttemptMovesReader attemptMovesReader_;
};

// Ends when the moves are used up, which counts as won. State() stays at Running.
class BonusLevelAttempt final : public BaseLevelAttempt {
public:
    using BaseLevelAttempt::BaseLevelAttempt;

private:
    BoardState UpdateState() override {
        return IsBoardStable() && !HasMovesLeft() ? BoardState::CompletedGoals
                                                  : BoardState::Running;
    }
};

// Ends when the goals are reached, the time is up or the moves are used up.
class TimedGoalsLevelAttempt : public BaseLevelAttempt {
public:
    TimedGoalsLevelAttempt(IGameBoard& gameBoard, const LevelData& levelData)
        : BaseLevelAttempt(gameBoard), timer_(TimeLimitOf(levelData)) {}

protected:
    bool HasTimeLeft() const override { return timer_.TimeLeft() > 0; }

private:
    static float TimeLimitOf(const LevelData& levelData) {
        const auto* const timed = levelData.GetData<TimedLevelFeatureData>();
        return timed ? float(timed->timeLimit) : 99;
    }

    void AdvanceTime(float seconds) override { timer_.SubtractTime(seconds); }

    ILevelAttemptData* FindData(const std::type_info& type) const override {
        return type == typeid(LevelAttemptTimer) ? &timer_ : nullptr;
    }

    mutable LevelAttemptTimer timer_;
};

// Ends when the time is up, even if the board isn't stable, or when the moves are used up. Both
// count as won.
class TimedBonusLevelAttempt final : public TimedGoalsLevelAttempt {
public:
    using TimedGoalsLevelAttempt::TimedGoalsLevelAttempt;

private:
    BoardState UpdateState() override {
        if (HasTimeLeft() && (!IsBoardStable() || HasMovesLeft())) return state_;
        return state_ = BoardState::CompletedGoals;
    }
};
}  // namespace

std::unique_ptr<ILevelAttempt> LevelAttemptFactory::Create(const LevelData& levelData) const {
    if (auto* const maker = gameBoard_.GetSystem<ILevelAttemptMaker>()) return maker->MakeAttempt();
    const auto* const basic = levelData.GetData<LevelBasicData>();
    switch (basic ? basic->type : LevelType::Normal) {
        case LevelType::TimedGoals:
            return std::make_unique<TimedGoalsLevelAttempt>(gameBoard_, levelData);
        case LevelType::Bonus: return std::make_unique<BonusLevelAttempt>(gameBoard_);
        case LevelType::TimedBonus:
            return std::make_unique<TimedBonusLevelAttempt>(gameBoard_, levelData);
        default: return std::make_unique<NormalLevelAttempt>(gameBoard_);
    }
}
