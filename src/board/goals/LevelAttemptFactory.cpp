#include "LevelAttemptFactory.h"

#include "BaseLevelAttempt.h"
#include "LevelAttemptData.h"
#include "board/level/LevelBasicData.h"
#include "board/level/LevelData.h"
#include "board/level/TimedLevelFeatureData.h"
#include "board/model/IGameBoard.h"

namespace {
// Until the goals are reached or the moves used up.
class NormalLevelAttempt final : public BaseLevelAttempt {
public:
    explicit NormalLevelAttempt(IGameBoard& gameBoard)
        : BaseLevelAttempt(gameBoard), attemptMovesReader_(gameBoard.MovesTracker()) {}

    bool SupportsContinue() const override { return true; }

private:
    BoardState Judge() override {
        const bool isWon = CompletedAllGoals();
        if (!IsBoardStable()) return state_;
        if (isWon) return state_ = BoardState::CompletedGoals;
        return HasMovesLeft() ? state_ : state_ = BoardState::OutOfMoves;
    }

    ILevelAttemptData* FindData(const std::type_info& type) const override {
        return type == typeid(LevelAttemptMovesReader) ? &attemptMovesReader_ : nullptr;
    }

    mutable LevelAttemptMovesReader attemptMovesReader_;
};

// Until the moves are used up; that counts as won. Its state never tells.
class BonusLevelAttempt final : public BaseLevelAttempt {
public:
    using BaseLevelAttempt::BaseLevelAttempt;

private:
    BoardState Judge() override {
        return IsBoardStable() && !HasMovesLeft() ? BoardState::CompletedGoals
                                                  : BoardState::Running;
    }
};

class TimedLevelAttempt : public BaseLevelAttempt {
public:
    TimedLevelAttempt(IGameBoard& gameBoard, const LevelData& levelData)
        : BaseLevelAttempt(gameBoard), timer_(TimeLimitOf(levelData)) {}

protected:
    bool HasTimeLeft() const { return timer_.TimeLeft() > 0; }

private:
    static float TimeLimitOf(const LevelData& levelData) {
        const auto* const timed = levelData.GetData<TimedLevelFeatureData>();
        return timed ? float(timed->timeLimit) : 99;
    }

    void PassTime(float seconds) override { timer_.SubtractTime(seconds); }

    ILevelAttemptData* FindData(const std::type_info& type) const override {
        return type == typeid(LevelAttemptTimer) ? &timer_ : nullptr;
    }

    mutable LevelAttemptTimer timer_;
};

// The end of the time doesn't wait for the board.
class TimedBonusLevelAttempt final : public TimedLevelAttempt {
public:
    using TimedLevelAttempt::TimedLevelAttempt;

private:
    BoardState Judge() override {
        if (HasTimeLeft() && (!IsBoardStable() || HasMovesLeft())) return state_;
        return state_ = BoardState::CompletedGoals;
    }
};

class TimedGoalsLevelAttempt final : public TimedLevelAttempt {
public:
    using TimedLevelAttempt::TimedLevelAttempt;

private:
    BoardState Judge() override {
        const bool isWon = CompletedAllGoals();
        if (!IsBoardStable()) return state_;
        if (isWon) return state_ = BoardState::CompletedGoals;
        if (!HasTimeLeft()) return state_ = BoardState::Failed;
        return HasMovesLeft() ? state_ : state_ = BoardState::OutOfMoves;
    }
};
}  // namespace

std::unique_ptr<ILevelAttempt> LevelAttemptFactory::Create(const LevelData& levelData) const {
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
