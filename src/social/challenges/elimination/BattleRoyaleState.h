// The stored state of the current run, and its settings. Both are looked up on every call, because
// a merge may replace or end the run at any moment.
#pragma once
#include "BattleRoyaleData.h"
#include "IBattleRoyale.h"
#include "liveops/features/IFeatureManager.h"

class BattleRoyalePersistedState : public IBattleRoyaleProgression,
                                   public IBattleRoyaleFeatureDataRetriever,
                                   public IBattleRoyaleGameCustomDataAccess {
public:
    BattleRoyalePersistedState(IFeatureManager& features, const BattleRoyaleFeatureHandler& handler)
        : features_(features), handler_(handler) {}

    std::string RunId() const;  // empty if no run is active
    BattleRoyaleInstanceCustomData Data() const;
    // Changes the state and saves it. Does nothing if no run is active.
    template <class Change> void Set(Change change) {
        const auto data = features_.GetFeatureInstanceCustomData(handler_);
        if (!data) return;
        change(*data);
        Save(*data);
    }

    BattleRoyaleProgressionState ProgressionState() const override {
        return Data().ProgressionState;
    }
    int CurrentAttempt() const override { return Data().CurrentAttempt; }
    int Progress() const override { return Data().Progress; }
    int ProgressRequiredForCompletion() const override {
        return GetMetaData().ProgressRequiredForCompletion;
    }
    int NumberOfPlayersInCurrentRun() const override { return Data().NumberOfPlayersInCurrentRun; }

    BattleRoyaleMetaData GetMetaData() const override;

    Json GameCustomData() const override { return Data().GameCustomData; }
    void SetGameCustomData(Json custom) override {
        Set([&](auto& run) { run.GameCustomData = std::move(custom); });
    }

private:
    void Save(const BattleRoyaleInstanceCustomData& data);

    IFeatureManager& features_;
    const BattleRoyaleFeatureHandler& handler_;
};
