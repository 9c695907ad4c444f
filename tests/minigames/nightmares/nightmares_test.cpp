#include "boot/configuration/IConfigGetter.h"
#include "economy/items/OwnedItems.h"
#include "foundation/records/json_serializer.h"
#include "level/next/ProgressionInMemory.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelSessionData.h"
#include "minigames/nightmares/VideoMatchLevelsSystem.h"
#include "persistence/store/ILocalStorage.h"
#include "story/tasks/model/ITaskTreeFactory.h"

#include <gtest/gtest.h>

namespace {
struct Progression : ProgressionInMemory {
    void Reach(int progress) {
        ProgressWillChangeTo.Raise(progress);
        SetProgress(progress);
        ProgressChanged.Raise();
    }
};

// Two dreams. A is due after levels 10 to 25. B is due after level 20 and the task "door", and can
// be replayed.
struct Dreams : testing::Test,
                OwnedItems,
                IConfigGetter<VideoMatchLevelsConfig>,
                IVideoMatchLevelsDatabaseLoader,
                ICompletedTasks {
    Dreams()
        : OwnedItems([](SettingsSections& sections) {
              sections.Add<VideoMatchLevelPersistableState>("vml", Table::Private);
          }) {
        database.levels = {{"A", "", {}}, {"B", "", {}}, {"Unknown", "", {}}};
    }
    std::shared_ptr<const VideoMatchLevelsConfig> Get() const override { return config; }
    const VideoMatchLevelsDatabase& Get() override { return database; }
    bool IsCompleted(std::string_view tree, std::string_view task) const override {
        return tree == "Wrenna" && task == completed;
    }

    std::string Due() { return levels.HasAvailableLevel() ? levels.AvailableLevelId() : "none"; }
    std::string States() const {
        std::string all;
        for (const VideoMatchLevel& level : database.levels)
            all += std::string(levels.StateOf(level)) + " ";
        return all;
    }

    const std::shared_ptr<VideoMatchLevelsConfig> config =
        std::make_shared<VideoMatchLevelsConfig>(JsonSerializer::Decode<VideoMatchLevelsConfig>(R"({
            "FeatureEnabled": true,
            "LevelRules": [
                {"Id": "A", "Enabled": true, "MaxAllowedMainProgressionForPlaying": 25,
                 "AvailableRequirements": {"IgnoreTaskRequirement": true, "MainProgressionRequirement": 10}},
                {"Id": "B", "Enabled": true, "CanReplayTheLevel": true, "LevelPlayFrequency": 5, "ShowPreGameView": false,
                 "AvailableRequirements": {"TaskIdRequirement": "door", "TaskTreeIdRequirement": "Wrenna", "MainProgressionRequirement": 20}}
            ]})")
                                                     .value());
    VideoMatchLevelsDatabase database;
    std::string completed = "door";
    Progression progression;
    VideoMatchLevelsEvents events;
    ILevelSessionEvents sessions;
    VideoMatchLevels levels{{*this, *this, document, progression, *this}, events, sessions};
};
}  // namespace

TEST_F(Dreams, AreDueAsTheirRulesSay) {
    const struct {
        int progress;
        const char *completed, *due;
    } cases[] = {{9, "door", "none"}, {10, "", "A"},    {25, "door", "A"},
                 {26, "door", "B"},   {26, "", "none"}, {90, "door", "B"}};
    for (const auto& one : cases) {
        completed = one.completed;
        progression.Reach(one.progress);
        EXPECT_EQ(Due(), one.due) << one.progress;
    }
    config->FeatureEnabled = false;
    progression.Reach(91);
    EXPECT_EQ(Due(), "none");
}

TEST_F(Dreams, StayUntilTheyAreOverAndComeAgainOnlyIfTheyMay) {
    progression.Reach(25);
    EXPECT_EQ(Due(), "A");
    config->LevelRules[0].Enabled = false;
    EXPECT_EQ(Due(), "A") << "the choice stays, whatever the rules say now";
    config->LevelRules[0].Enabled = true;
    EXPECT_TRUE(levels.ShouldShowPreGameView());
    EXPECT_TRUE(levels.PaysReward("A"));
    events.InvokeVideoMatchLevelWithIdSkipped("A");
    EXPECT_FALSE(levels.PaysReward("A"));
    EXPECT_EQ(levels.LastAvailableId(), "A");
    EXPECT_EQ(Due(), "B");
    EXPECT_FALSE(levels.ShouldShowPreGameView());
    EXPECT_EQ(States(), "played due off ");
    events.InvokeVideoMatchLevelWithIdCompleted("B");
    EXPECT_TRUE(levels.PaysReward("B"));
    for (const auto& [progress, due] : {std::pair(29, "none"), {30, "B"}}) {
        progression.Reach(progress);
        EXPECT_EQ(Due(), due);
    }
}

TEST_F(Dreams, BrokenDreamsAreSkippedForTheRestOfTheRun) {
    progression.Reach(22);
    EXPECT_EQ(Due(), "A");
    levels.Exclude("A");
    EXPECT_EQ(States(), "broken due off ");
    EXPECT_EQ(Due(), "B");
    levels.GlobalEnable(false);
    EXPECT_EQ(Due(), "none");
    levels.GlobalEnable(true);
    levels.ClearExcluded();
    EXPECT_EQ(Due(), "A");
    levels.SetAvailableLevelId("Unknown");
    EXPECT_EQ(Due(), "Unknown") << "developers decide";
}

TEST_F(Dreams, PlayedOnAnotherDeviceArentDueButAnOpenOneGoesOn) {
    int changes = 0;
    const Connection finished = events.VideoMatchLevelWasFinished.Connect([&] { ++changes; });
    const auto playElsewhere = [&](const char* id, int progress) {
        auto& state = *document.GetSettings<VideoMatchLevelPersistableState>();
        for (VideoMatchLevelData& data : state.LevelData)
            if (data.Id == id) data = {id, progress, true};
        document.SettingsSynced.Raise();
    };
    progression.Reach(22);
    EXPECT_EQ(Due(), "A");
    document.SettingsSynced.Raise();
    EXPECT_EQ(changes, 0);
    playElsewhere("A", 12);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(Due(), "B");

    LevelSessionIdContainer sessionId;
    sessions.SessionStarted.Raise(LevelSessionData(sessionId));
    playElsewhere("B", 22);
    EXPECT_EQ(levels.AvailableLevelId(), "B");
    sessions.LevelWillBeDestroyed.Raise();
    EXPECT_EQ(Due(), "none");
    EXPECT_EQ(changes, 2);
}

TEST_F(Dreams, OlderStateKeepsPlayedDreams) {
    struct Slot : ILocalStorageString {
        void Save(std::string_view text) override { stored = text; }
        std::string Load() const override { return *stored; }
        bool Exists() const override { return stored.has_value(); }
        void Delete() override { stored.reset(); }
        std::optional<std::string> stored;
    } slot;
    progression.Reach(22);
    events.InvokeVideoMatchLevelWithIdCompleted("B");
    slot.stored =
        R"({"ld": [{"id": "A", "lp": 12, "wp": true}, {"id": "B", "lp": 4, "wp": false}]})";
    MigrateOlderState(slot, document);
    MigrateOlderState(slot, document);
    EXPECT_FALSE(slot.Exists());
    const auto& state = *document.GetSettings<VideoMatchLevelPersistableState>();
    EXPECT_TRUE(state.Find("A")->WasPlayed && state.Find("B")->WasPlayed);
    EXPECT_EQ(state.Find("A")->LastPlayedAtProgression, 12);
    EXPECT_EQ(state.Find("B")->LastPlayedAtProgression, 22);
}
