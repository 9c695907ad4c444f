// What is stored of the present run, and what the calendar says of it. A merge may replace or end
// it at any moment, so it is asked for each time.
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

    std::string RunId() const;  // empty: there is none
    BattleRoyaleInstanceCustomData Data() const;
    // The only way to change it. Without a run nothing happens.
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
