#include "ProgressionInMemory.h"
#include "boot/configuration/IConfigGetter.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"
#include "foundation/records/json_serializer.h"
#include "level/next/DifficultyAdjustment.h"
#include "level/next/IInjectNextMainLevel.h"
#include "level/next/MainProgressionAttachments.h"
#include "level/next/MainProgressionComponents.h"

#include <gtest/gtest.h>

TEST(MainProgressionAttachment, SendsPlayersToALevel) {
    struct Writer : IEndOfContentLevelsPersistenceWriter {
        void SetMainLevelDatabaseReachedIndex(int index) override { reached = index; }
        void SetNextLevelToPlayIndex(int) override {}
        int reached = -1;
    };
    const struct {
        std::vector<ItemAmount> claimed;
        int progress, reached;
        std::size_t left;
    } cases[] = {
        {{{"Coin", 5}, {"MainProgression", 40}, {"MainProgression", 50}}, 39, 39, 2},
        {{{"Coin", 5}}, 7, -1, 1},
        {{{"MainProgression", 0}}, 7, -1, 0},
        {{{"MainProgression", 2'000'000'000}}, 999'999, 999'999, 0},
    };
    for (auto one : cases) {
        ProgressionInMemory progression;
        progression.SetProgress(7);
        Writer writer;
        MainProgressionAttachmentListener(progression, writer).AttachmentClaimed(one.claimed);
        EXPECT_EQ(progression.GetProgress(), one.progress);
        EXPECT_EQ(writer.reached, one.reached);
        EXPECT_EQ(one.claimed.size(), one.left);
    }
}

TEST(DifficultyAdjustment, TakesTheFirstRuleForADifficulty) {
    struct Config : IConfigGetter<DynamicDifficultyAdjustmentConfig> {
        std::shared_ptr<const DynamicDifficultyAdjustmentConfig> Get() const override {
            return std::make_shared<DynamicDifficultyAdjustmentConfig>(
                *JsonSerializer::Decode<DynamicDifficultyAdjustmentConfig>(R"({"DifficultyRules": [
                    {"Difficulty": 0, "AttemptsRules": "help", "GoalDistanceRules": ""},
                    {"Difficulty": 0, "AttemptsRules": "more", "GoalDistanceRules": "more"},
                    {"Difficulty": 30, "AttemptsRules": "NONE", "GoalDistanceRules": "near"}]})"));
        }
    } config;
    const DynamicDifficultyAdjustmentDataIds ids(config);
    const struct {
        LevelDifficulty difficulty;
        std::optional<std::string> attempts, goalDistance;
    } cases[] = {{LevelDifficulty::Normal, "help", {}},
                 {LevelDifficulty::Hard, {}, "near"},
                 {LevelDifficulty::VeryHard, {}, {}}};
    for (const auto& [difficulty, attempts, goalDistance] : cases) {
        EXPECT_EQ(ids.TryFindAvailableAttemptsSpawnDataWithId(difficulty), attempts);
        EXPECT_EQ(ids.TryFindAvailableGoalDistanceSpawnDataWithId(difficulty), goalDistance);
    }
}

namespace {
struct Reader : Component, IInjectMainProgression, IInjectNextMainLevel {
    void Inject(IMainProgressionModel& mainProgression) override { progression = &mainProgression; }
    void Inject(IEndOfContentLevels& endOfContentLevels, IMainProgressionModel&) override {
        levels = &endOfContentLevels;
    }
    IMainProgressionModel* progression = nullptr;
    IEndOfContentLevels* levels = nullptr;
};

struct NoLevels : IEndOfContentLevels {
    std::optional<EndOfContentLevelDTO> GetNext() override { return {}; }
    void SetNextLevelToPlayIndex(int) override {}
};
}  // namespace

TEST(MainProgressionComponents, GetTheMainProgress) {
    RegisterComponent<LifecycleBroadcaster>("LifecycleBroadcaster");
    RegisterComponent<MainProgressionDisabler>("MainProgressionDisabler");
    RegisterComponent<Reader>("Reader");
    ProgressionInMemory progression;
    NoLevels levels;
    const MainProgressionDisablerController disablers(progression);
    const ComponentInjector<IInjectMainProgression, IMainProgressionModel> injector(progression);
    const ComponentInjector<IInjectNextMainLevel, IEndOfContentLevels, IMainProgressionModel>
        nextLevels(levels, progression);
    Templates templates([](const std::string&) {
        return std::string(R"({ LifecycleBroadcaster: {}, Reader: {},
            MainProgressionDisabler: { levelIndexToDisableOn: 5, pivotToDisable: "Teams" },
            children: { Teams: {} } })");
    });
    NodeTree tree;
    for (const auto& [progress, isShown] : {std::pair(5, false), std::pair(6, true)}) {
        progression.SetProgress(progress);
        Node* const screen = templates.Copy("Screen", tree.Root());
        EXPECT_EQ(screen->FindNodes("Teams").at(0)->Active(), isShown) << progress;
        EXPECT_EQ(screen->Find<Reader>()->progression, &progression);
        EXPECT_EQ(screen->Find<Reader>()->levels, &levels);
    }
}
