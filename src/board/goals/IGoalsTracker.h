// The goals of a level, and what is left of them.
#pragma once
#include "board/model/MatchColors.h"
#include "foundation/events/event.h"

#include <memory>
#include <vector>

class Cell;
class Piece;
struct LevelGoal;
struct LevelGoals;

struct IGoalData {
    virtual ~IGoalData() = default;

    virtual const std::string& PieceId() const = 0;
    virtual std::string IconId() const { return PieceId(); }  // some goals have their own icon
    virtual MatchColors Colors() const = 0;
    virtual int GoalAmountLeft() const = 0;  // what the goal panel shows
    virtual int GoalHealthLeft() const = 0;  // what is left to do, such as hit points
    virtual bool IsCollectItemGoal() const = 0;
    virtual bool HasSpecialCountingRules() const = 0;
    virtual bool IsGoalComplete() const = 0;
    virtual bool IsMatch(std::string_view pieceId, MatchColors colors) const = 0;
    virtual bool CellContributesTowardsActiveGoal(const Cell& cell) const = 0;

    Event<Piece&> PieceCollected, PieceAdded;
    Event<> GoalStateChanged;
};

// A goal that is notified of collected pieces.
struct IGoalConsumer {
    virtual ~IGoalConsumer() = default;
    virtual bool PieceHitForGoal(Piece& piece) = 0;  // true if it counted, so no other goal gets it
};

// A state of pieces that are on their way through a portal. Goals don't treat them as added or
// removed.
struct IGoalTrackingIgnoreState {
    virtual ~IGoalTrackingIgnoreState() = default;
};

struct IExternalGoalObserver {
    virtual ~IExternalGoalObserver() = default;
    virtual void PieceHitForGoal(Piece& piece) = 0;  // called before any goal is notified
};

struct IExternalGoalTracker {
    virtual ~IExternalGoalTracker() = default;
    virtual bool IsGoalComplete() const = 0;
};

struct IGoalClassifier {
    virtual ~IGoalClassifier() = default;
    virtual bool IsGoalPiece(const Piece& piece) const = 0;
};

struct IGoalsTracker {
    virtual ~IGoalsTracker() = default;

    virtual const std::vector<std::unique_ptr<IGoalData>>& CollectGoals() const = 0;
    virtual bool CompletedAllGoals() = 0;  // raises AllGoalsWasCompleted each time it's true
    virtual void SetupGoals(const LevelGoals& assetGoals) = 0;
    virtual bool IsGoalReached(std::string_view pieceId, MatchColors matchColors) const = 0;
    virtual bool HasActiveGoal(const Piece& piece) const = 0;
    virtual IGoalData* FindGoalData(const Piece& piece) const = 0;
    virtual IGoalData* FindGoalData(std::string_view pieceId, MatchColors colors) const = 0;
    virtual bool CellContributesTowardsActiveGoal(const Cell& cell) const = 0;
    virtual void RegisterExternalGoalConsumer(IExternalGoalObserver& observer) = 0;
    virtual void RegisterExternalGoalTracker(const IExternalGoalTracker& tracker) = 0;
    virtual std::unique_ptr<IGoalData> CreateGoalDataFromDefinition(const LevelGoal& assetGoal) = 0;

    template <class T> T* FindGoalData() const {
        for (const auto& goal : CollectGoals())
            if (auto* found = dynamic_cast<T*>(goal.get())) return found;
        return nullptr;
    }

    Event<Piece&> PieceCollected, PieceAdded;
    Event<> GoalsSetupCompleted, AllGoalsWasCompleted;
};
