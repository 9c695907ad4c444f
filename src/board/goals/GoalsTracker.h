// Tracks the goals of a level: passes collected pieces on to them, and checks whether all are
// reached.
#pragma once
#include "IGoalsTracker.h"
#include "board/systems/ISystem.h"

class IGameBoard;

class GoalsTracker final : public ISystem,
                           public ILevelDataLoadingSystem,
                           public IGoalsTracker,
                           public IGoalClassifier {
public:
    explicit GoalsTracker(IGameBoard& gameBoard);

    void LoadLevelData(const LevelData& levelData) override;
    void SetupGoals(const LevelGoals& assetGoals) override;

    const std::vector<std::unique_ptr<IGoalData>>& CollectGoals() const override {
        return goalData_;
    }

    bool CompletedAllGoals() override;
    bool IsGoalReached(std::string_view pieceId, MatchColors matchColors) const override;
    bool HasActiveGoal(const Piece& piece) const override;
    bool IsGoalPiece(const Piece& piece) const override { return FindGoalData(piece); }
    IGoalData* FindGoalData(const Piece& piece) const override;
    IGoalData* FindGoalData(std::string_view pieceId, MatchColors colors) const override;
    bool CellContributesTowardsActiveGoal(const Cell& cell) const override;

    void RegisterExternalGoalConsumer(IExternalGoalObserver& observer) override {
        externalGoalObservers_.push_back(&observer);
    }

    void RegisterExternalGoalTracker(const IExternalGoalTracker& tracker) override {
        externalGoalTrackers_.push_back(&tracker);
    }

    // Also creates goals that aren't on the level's list. The level can be won without those.
    std::unique_ptr<IGoalData> CreateGoalDataFromDefinition(const LevelGoal& assetGoal) override;

private:
    void OnPieceCollectedForGoal(Piece& piece);
    void OnGoalCollected(Piece& piece);

    IGameBoard& gameBoard_;
    std::vector<std::unique_ptr<IGoalData>> goalData_;  // in the order of the level's list
    std::vector<IExternalGoalObserver*> externalGoalObservers_;
    std::vector<const IExternalGoalTracker*> externalGoalTrackers_;
    std::vector<Connection> connections_;
};
