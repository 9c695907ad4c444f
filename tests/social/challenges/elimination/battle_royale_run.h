// A run of the elimination challenge as the calendar sends it, and the system that handles it.
#pragma once
#include "diagnostics/GivenConfig.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/call_log.h"
#include "foundation/records/json_serializer.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "level/next/ProgressionInMemory.h"
#include "liveops/features/live_features.h"
#include "social/challenges/elimination/BattleRoyaleSystem.h"

#include <gtest/gtest.h>
#include <set>

struct BattleRoyaleRun : testing::Test, LiveFeatures {
    struct Levels : IBattleRoyaleUpcomingLevelsRepository {
        std::vector<BattleRoyaleLevel> GetUpcomingLevels(int amount) const override {
            return std::vector<BattleRoyaleLevel>(std::size_t(amount), {"normal"});
        }
    };
    struct Distributor : IGameItemsDistributor {
        void Distribute(const GameItemsDistributionPackage& given) override {
            std::string text = given.descriptionOfOrigin + ":";
            for (const GameItemAmount& item : given.package.items)
                text += Format("{0}{1}", item.amount, item.id.item);
            AddToLog(text);
            names.insert(given.commonName);
        }
        std::set<std::string> names;
    };

    // Three levels, ten players, a prize of 1000 coins and 2 rockets, and a pause of a minute.
    static constexpr auto plain = R"("progressRequiredForCompletion": 3,
        "startingNumberOfPlayers": 10, "cooldownTimerEnabled": true, "cooldownTimeDuration": 60,
        "rewards": {"items": [{"id": "Inventory.Coin", "amount": 1000},
                              {"id": "Inventory.Rocket", "amount": 2}]})";

    explicit BattleRoyaleRun(void (*addEvents)(EventClasses&) = [](EventClasses&) {})
        : told({addEvents}) {
        lifeCycle.BootCompleted.Raise();
        progress.SetProgress(19);
        TakeLog();
    }

    void Offer(const std::string& metaData) {
        FeatureDTO run = RunOf("battle-royale", ++runs);
        run.Meta = JsonSerializer::Decode<Json>("{" + metaData + "}").value();
        run.MetaVersion = 4;
        Send({run});
    }
    void Begin(const std::string& metaData = plain) {
        Offer(metaData);
        ASSERT_TRUE(rules.activator.ShouldActivate());
        rules.activator.Activate();
        told.Text();
    }
    // For example "Failed 1/5 60s": the state, levels won, players left, and the rest of the pause.
    std::string At() {
        const auto& run = rules.state;
        return Format("{0} {1}/{2}{3}", NameOfChoice(run.ProgressionState()), run.Progress(),
                      run.NumberOfPlayersInCurrentRun(),
                      rules.sprints.HasActiveCooldownTimer()
                          ? Format(" {0}s", rules.sprints.GetCooldownTimeInSeconds())
                          : "");
    }

    int runs = 0;
    GivenConfig<BattleRoyaleConfig> config;
    ProgressionInMemory progress;
    Levels levels;
    Distributor distributor;
    RecordingAnalytics told;
    BattleRoyaleSystem rules{Features(), progress, config, Timers(), distributor, levels, told};
};
