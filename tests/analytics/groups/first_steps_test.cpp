/*
 * Drives the analytics of a new player's first steps by raising the events of cutscenes, levels,
 * tutorials and minigames, and checks which numbered steps are logged. The steps already seen are
 * stored outside the system, so Start can imitate a restart that must not log them again. Further
 * tests check how two stored states are merged, and how the global state follows the player's
 * situation, above all the id of the level session.
 */
#include "analytics/events/ExternalAnalytics.h"
#include "analytics/events/RecordingAnalytics.h"
#include "analytics/groups/FirstTimeUserExperienceSystem.h"
#include "analytics/groups/PlayerStateParameters.h"
#include "analytics/pipeline/AnalyticsContextProvider.h"
#include "boot/configuration/IConfigurationRepository.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "cloud/content/ISystemContentLoader.h"
#include "economy/lives/OwnedLives.h"
#include "foundation/flows/flow_stack.h"
#include "foundation/text/strings.h"
#include "level/next/GivenLevel.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelSessionData.h"
#include "liveops/features/IActiveFeatureNames.h"
#include "liveops/privacy/IAgeInfoManager.h"
#include "minigames/frame/IMinigameFlowEvents.h"
#include "minigames/nightmares/IVideoMatchLevels.h"
#include "story/tasks/flow/IPlayCutsceneEvents.h"
#include "story/tasks/model/ITaskEvents.h"
#include "story/tasks/model/TaskTree.h"
#include "ui/views/tutorials/ITutorials.h"
#include "ui/views/tutorials/TutorialDefinition.h"

#include <gtest/gtest.h>

namespace {
// Belongs to the fixture rather than the system, so the steps seen in one run are still known
// after Start.
struct SeenSteps : IUserSettingsGetter<FTUEPersistableState> {
    std::shared_ptr<FTUEPersistableState> Get() const override { return state; }
    const std::shared_ptr<FTUEPersistableState> state = std::make_shared<FTUEPersistableState>();
};

// Holds one initializer and moves it out in Run, so a test can decide when loading takes place,
// and do it once per registration.
struct Loading : ISystemContentLoader {
    void RegisterInitializer(std::string, Routine task) override { initializer = std::move(task); }
    Routine Run() override { return std::move(initializer); }
    int NumTasks() const override { return 1; }
    int CompleteTasks() const override { return 0; }
    Routine initializer;
};

struct FirstStepsTest : testing::Test {
    FirstStepsTest() { Start(); }

    void Start() {
        // The old system has to be gone before the new one is built on the same events, or both
        // would exist for a while.
        system.reset();
        system = std::make_unique<FirstTimeUserExperienceAnalyticsSystem>(
            analytics, seen, cutscenes, levels, loading, lifeCycle, minigames, tutorials, terms,
            dreams);
    }
    // The steps that were logged since the last call.
    std::string TakeSteps() {
        std::string numbers;
        const std::string text = analytics.Text();
        // Cuts out what lies between the first "=" and " StepDesc", so "ftueFunnel StepNumber=1
        // StepDesc=Load Game" adds "1 ".
        for (const std::string_view line : Split(text, '\n'))
            if (!line.empty())
                numbers += std::string(line.substr(line.find('=') + 1,
                                                   line.find(" StepDesc") - line.find('=') - 1)) +
                           " ";
        return numbers;
    }
    void PlayTasks(const std::string& tree, std::initializer_list<const char*> tasks) {
        const std::vector<std::string> all = {"a", "b", "c", "d", "e", "f"};
        TaskTreeData data{.id = tree};
        for (const std::string& id : all) data.tasks.push_back({.id = id});
        // Makes a chain in which each task depends on the one before it: b on a, c on b, and so on
        // up to f.
        for (std::size_t i = 1; i < all.size(); ++i) data.dependencies[all[i]] = {all[i - 1]};
        const auto shared = std::make_shared<TaskTree>(
            data, TaskTreeStateStorage(tree, player.document), taskEvents);
        for (const char* const id : tasks) {
            // The events are raised directly, whatever the state of the tree, so a test can play
            // the tasks in any order, such as d before c.
            const PlayCutsceneEventData event{{}, data.Find(id), shared};
            cutscenes.CutsceneStarted.Raise(event);
            cutscenes.CutsceneCompleted.Raise(event);
        }
    }
    void PlayLevel(std::string_view flow, int number) {
        LevelSessionIdContainer id;
        LevelSessionData session(id);
        // The flow and the number travel inside the session as its ILevelInfo, since the events
        // carry nothing but the session.
        session.AddCustomData<ILevelInfo>(std::make_shared<GivenLevel>(flow, number));
        levels.AttemptStarted.Raise(session);
        levels.FinalResult.Raise(session);
    }

    OwnedLives player;
    RecordingAnalytics analytics{AddFirstSteps};
    SeenSteps seen;
    IPlayCutsceneEvents cutscenes;
    ILevelSessionEvents levels;
    Loading loading;
    FakeLifeCycle lifeCycle;
    IMinigameFlowEvents minigames;
    ITutorialEvents tutorials;
    IAgeInfoManager terms;
    IVideoMatchLevelsEvents dreams;
    ITaskEvents taskEvents;
    // Comes last so that it is destroyed before the event sources it was built from.
    std::unique_ptr<FirstTimeUserExperienceAnalyticsSystem> system;
};
}  // namespace

TEST_F(FirstStepsTest, EachStepIsLoggedOnce) {
    // Runs the task that the system registered while it was constructed, and with it logs the
    // first step.
    Fiber(loading.Run(), FiberBucket::Manual).StepUntilTerminated();
    EXPECT_EQ(analytics.Text(), "ftueFunnel StepNumber=1 StepDesc=Load Game StepSkipped=false\n");
    lifeCycle.BootWasCompleted();
    PlayTasks("Wrenna", {"a", "b", "d", "c", "f"});
    // The boot and five cutscenes with a start and an end make eleven events but only seven steps,
    // so not every event counts as a step.
    EXPECT_EQ(TakeSteps(), "3 4 5 19 20 12 13 ") << "the second task's steps have no descriptions";
    for (const char* const name : {"FirstTask", "FirstLevel", "Moths"}) {
        ViewTutorials::TutorialDefinition tutorial{.name = name};
        tutorials.TutorialStarted.Raise(tutorial);
        tutorials.TutorialEnded.Raise(tutorial);
    }
    EXPECT_EQ(TakeSteps(), "10 11 14 ");
    PlayLevel("Main", 2);
    PlayLevel("VideoMatchLevel", 1);
    PlayLevel("Main", 0);
    PlayLevel("Main", 4);
    // Steps are logged in the order in which they happen, not by number. Eight events give four
    // steps here.
    EXPECT_EQ(TakeSteps(), "25 26 23 24 ");
    struct ChoosingALevel : IFlow {
        Routine Run() override { co_return; }
    } choosing;
    // Differs from the other flow only by this interface, which lets the two be told apart.
    struct PlayingALevel : ChoosingALevel, IPlaysMinigameLevel {
    } playing;
    // The casts give the list one element type, which the compiler couldn't deduce from pointers
    // to two different classes.
    for (const IFlow* const flow :
         {static_cast<IFlow*>(&choosing), static_cast<IFlow*>(&playing)}) {
        minigames.FlowStarted.Raise(*flow);
        minigames.FlowStopped.Raise(*flow);
    }
    EXPECT_EQ(TakeSteps(), "7 8 ");
    dreams.VideoMatchLevelithIdStarted.Raise("Fuse");
    dreams.VideoMatchLevelWithIdCompleted.Raise("Fuse");
    EXPECT_EQ(TakeSteps(), "15 16 ");

    // The new system shares the stored steps, so playing level 2 again logs nothing. After the
    // cutscene from the other tree, task e logs nothing either.
    Start();
    PlayLevel("Main", 2);
    PlayLevel("Main", 3);
    PlayTasks("Hobbe", {"a"});
    PlayTasks("Wrenna", {"e"});
    EXPECT_EQ(TakeSteps(), "27 28 ") << "a player in another episode isn't new";
}

TEST_F(FirstStepsTest, AMergeForgetsNone) {
    FTUEPersistableState own{{1, 3}};
    const FTUEPersistableState newest{{4, 3, 5}}, last{{7, 4}};
    // The result is the sorted union of all three lists: 3 and 4 occur twice but are kept once.
    // The last state may be null, and merging the same steps again adds nothing.
    own.MergeFromOther(newest, &last);
    own.MergeFromOther(newest, nullptr);
    EXPECT_EQ(own.SeenSteps, (std::vector{1, 3, 4, 5, 7}));
}

TEST_F(FirstStepsTest, GlobalStateDescribesThePlayersSituation) {
    struct : IConfigurationRepository {
        int GetVersion() const override { return 12; }
    } configuration;
    struct : IActiveFeatureNames {
        std::string GetCommaSeparatedListOfActiveFeatureIds() const override { return "1,2"; }
        std::string GetCommaSeparatedListOfActiveFeatureTypes() const override { return "a,a"; }
    } features;
    struct : IMainProgressionModel {
        // Shows up in the global state as UserProgression=5, one higher than the progress returned
        // here.
        int GetProgress() const override { return 4; }
    } progression;
    FlowStack flows;
    const AnalyticsContextProvider context(flows);
    // Adds its parameters to the analytics when it is built. Nothing below refers to it by name,
    // but the global state depends on it.
    const StatefulParametersSystemComposer situation(analytics, player.inventory, configuration,
                                                     flows, levels, progression, context, features);
    const auto session = [&] {
        const std::string all = analytics.GlobalState();
        // Cuts out the one line with the session id, from its name up to the line break before
        // AvailableMainMapLevels. The shorter search text finds the same position.
        return all.substr(all.find("LevelSessionId"), all.find("\nAvail") - all.find("LevelSess"));
    };
    EXPECT_EQ(analytics.GlobalState(),
              "ConfigVersion=12\nFlowLocation=\nContext=MainFlow\nUserLives=5\nLevelSessionId=\n"
              "AvailableMainMapLevels=0\nUserProgression=5\nAllActiveFeatureTypes=a,a\n"
              "AllActiveFeatureInstances=1,2\n");
    LevelSessionIdContainer id;
    const LevelSessionData data(id);
    // Three ways in which a session can end, each of which must clear the id by itself.
    const std::function<void()> ends[] = {[&] { levels.SessionEnded.Raise(data); },
                                          [&] { levels.AbandonedPreAttempt.Raise(data); },
                                          [&] { levels.LevelWillBeDestroyed.Raise(); }};
    for (const auto& end : ends) {
        // A new id in each round shows that it is read when the session starts, because the
        // session data was created before the id.
        id.GenerateNewLevelSessionId();
        levels.SessionStarted.Raise(data);
        EXPECT_EQ(session(), "LevelSessionId=" + id.LevelSessionId());
        end();
        EXPECT_EQ(session(), "LevelSessionId=");
    }
}
