// Takes the place of the GoalsTracker on boards that don't track goals.
#pragma once
#include "IGoalsTracker.h"
#include "board/systems/ISystem.h"

// Answers every goal query as if the level had no goals, and ignores what is registered with it.
// CompletedAllGoals stays false, so an attempt that relies on it can't be won through goals.
class DisabledGoalsTracker : public ISystem, public IGoalsTracker, public IGoalClassifier {
public:
    const std::vector<std::unique_ptr<IGoalData>>& CollectGoals() const override {
        return noGoals_;
    }
    bool CompletedAllGoals() override { return false; }
    // Still raises the event, so that listeners waiting for the setup are told even though no goal
    // was made.
    void SetupGoals(const LevelGoals&) override { GoalsSetupCompleted.Raise(); }
    bool IsGoalReached(std::string_view, MatchColors) const override { return false; }
    bool HasActiveGoal(const Piece&) const override { return false; }
    bool IsGoalPiece(const Piece&) const override { return false; }
    IGoalData* FindGoalData(const Piece&) const override { return nullptr; }
    IGoalData* FindGoalData(std::string_view, MatchColors) const override { return nullptr; }
    bool CellContributesTowardsActiveGoal(const Cell&) const override { return false; }
    void RegisterExternalGoalConsumer(IExternalGoalObserver&) override {}
    void RegisterExternalGoalTracker(const IExternalGoalTracker&) override {}

    std::unique_ptr<IGoalData> CreateGoalDataFromDefinition(const LevelGoal&) override {
        return nullptr;
    }

private:
    // Stays empty. It exists because CollectGoals returns a reference, which needs a vector that
    // outlives the call.
    std::vector<std::unique_ptr<IGoalData>> noGoals_;
};
