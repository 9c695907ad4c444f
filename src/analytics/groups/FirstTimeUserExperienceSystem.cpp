/*
 * Turns events from cutscenes, levels, minigames, dreams, tutorials and the start of the game into
 * numbered first steps. The constructor connects the handlers; where needed, they filter out what
 * isn't part of a new player's path, find the step in a table or by arithmetic on the enum, and
 * pass it to analytics.Log. They keep no record of what was logged, so repeated events reach Log
 * again. A second, separate class sends completed episodes to the external analytics.
 */
#include "FirstTimeUserExperienceSystem.h"

#include "analytics/events/IExternalAnalytics.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "cloud/content/ISystemContentLoader.h"
#include "foundation/flows/flow.h"
#include "level/next/ILevelInfo.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"
#include "liveops/privacy/IAgeInfoManager.h"
#include "minigames/frame/IMinigameFlowEvents.h"
#include "minigames/nightmares/IVideoMatchLevels.h"
#include "story/cutscenes/Cutscene.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/flow/IPlayCutsceneEvents.h"
#include "story/tasks/model/ITaskTree.h"
#include "ui/views/tutorials/ITutorials.h"
#include "ui/views/tutorials/TutorialDefinition.h"

namespace {
using enum FirstTimeUserExperienceStep;
using Step = FirstTimeUserExperienceStep;

// The steps of the first episode's first tasks, by the task's index in its tree. So the
// dependencies in content/Story/Tasks/Wrenna.json decide which task is reported as "Task 1": it's
// the third one. The second one is never reported, because its steps have no descriptions.
constexpr struct {
    Step start, end;
} taskSteps[] = {{IntroStart, IntroEnd},
                 {MiniGameCutsceneStart, MiniGameCutsceneEnd},
                 {Task1Start, Task1End},
                 {Task2Start, Task2End},
                 {Task3Start, Task3End}};

constexpr int levelsWithSteps = 3;  // each has a step for its start, and then one for its end

// By the tutorial's name in content/TutorialsDatabase.json. There is no "SecondTask" at present, so
// steps 17 and 18 are never reported.
constexpr struct {
    std::string_view tutorial;
    Step start, end;
} tutorialSteps[] = {{"FirstTask", Task1TutorialStart, Task1ButtonPress},
                     {"SecondTask", Task2TutorialStart, Task2ButtonPress},
                     {"FirstLevel", Level1TutorialStart, None}};

bool IsOfFirstEpisode(const PlayCutsceneEventData& data) {
    return data.taskTree->Data().id ==
           FirstTimeUserExperienceAnalyticsSystem::FIRST_EPISODE_STORY_TASKTREE_ID;
}
}  // namespace

// The handlers capture this, so the object must stay at its address while they're connected. The
// two task connections are members of their own because TaskStarted may drop them early; the rest
// stay in others_ until the object goes.
FirstTimeUserExperienceAnalyticsSystem::FirstTimeUserExperienceAnalyticsSystem(
    IAnalytics& all, const IUserSettingsGetter<FTUEPersistableState>& state,
    IPlayCutsceneEvents& cutscenes, ILevelSessionEvents& levels,
    ISystemContentLoader& contentLoader, IApplicationLifeCycleEvents& lifeCycle,
    IMinigameFlowEvents& minigames, ITutorialEvents& tutorials, IAgeInfoManager& terms,
    IVideoMatchLevelsEvents& dreams)
    : analytics(all, state),
      taskStarted_(
          cutscenes.CutsceneStarted.Connect([this](const auto& data) { TaskStarted(data); })),
      taskCompleted_(
          cutscenes.CutsceneCompleted.Connect([this](const auto& data) { TaskCompleted(data); })) {
    contentLoader.RegisterInitializer("LifecycleAnalytics", LoadGame());
    const auto keep = [this](Connection connection) { others_.push_back(std::move(connection)); };
    keep(terms.OnConsentViewClosed.Connect([this] { analytics.Log(AcceptTermsOfService, false); }));
    keep(lifeCycle.BootCompleted.Connect([this] { analytics.Log(BootButton, false); }));
    keep(levels.AttemptStarted.Connect(
        [this](const ILevelSessionData& session) { LogLevel(session, Level1Start); }));
    keep(levels.FinalResult.Connect(
        [this](const ILevelSessionData& session) { LogLevel(session, Level1End); }));
    // Filters out flows that don't implement IPlaysMinigameLevel. The returned handler copies the
    // step, because it outlives this constructor.
    const auto logMinigame = [this](FirstTimeUserExperienceStep step) {
        return [this, step](const IFlow& flow) {
            if (dynamic_cast<const IPlaysMinigameLevel*>(&flow)) analytics.Log(step, false);
        };
    };
    keep(minigames.FlowStarted.Connect(logMinigame(MiniGameStart)));
    keep(minigames.FlowStopped.Connect(logMinigame(MiniGameEnd)));
    // The id of the level isn't looked at, so any dream counts as the first nightmare; it's left
    // to Log to report the step once.
    const auto logDream = [this](FirstTimeUserExperienceStep step) {
        return [this, step](const std::string&) { analytics.Log(step, false); };
    };
    keep(dreams.VideoMatchLevelithIdStarted.Connect(logDream(Nightmare1Start)));
    keep(dreams.VideoMatchLevelWithIdCompleted.Connect(logDream(Nightmare1End)));
    // The step is a pointer to a member, start or end, so one handler serves both columns of the
    // table: FirstTask gives step 10 when it starts and 11 when it ends. A tutorial without a row
    // logs nothing.
    const auto follow = [&](auto& event, auto step) {
        keep(event.Connect([this, step](const ViewTutorials::TutorialDefinition& tutorial) {
            for (const auto& row : tutorialSteps)
                if (row.tutorial == tutorial.name) analytics.Log(row.*step, false);
        }));
    };
    using TutorialRow = std::remove_cvref_t<decltype(tutorialSteps[0])>;
    follow(tutorials.TutorialStarted, &TutorialRow::start);
    follow(tutorials.TutorialEnded, &TutorialRow::end);
}

Routine FirstTimeUserExperienceAnalyticsSystem::LoadGame() {
    // Inside the class, plain LoadGame means this method, so the step needs the name of its enum.
    analytics.Log(FirstTimeUserExperienceStep::LoadGame, false);
    co_return;
}

// Ignores all further tasks once a task of another episode starts, because the player isn't new
// then.
void FirstTimeUserExperienceAnalyticsSystem::TaskStarted(const PlayCutsceneEventData& data) {
    if (!IsOfFirstEpisode(data)) {
        taskStarted_ = {};
        taskCompleted_ = {};
        return;
    }
    // The cast makes a negative index a huge one, so the single comparison below rejects it along
    // with an index past the table. Index 2, the third task, logs Task1Start.
    const auto index =
        std::size_t(taskIndices_.CalculateIndexFromTaskId(*data.taskTree, data.storyTask->id));
    if (index < std::size(taskSteps)) analytics.Log(taskSteps[index].start, false);
}

// Also called for tasks without a cutscene, which don't raise CutsceneStarted.
void FirstTimeUserExperienceAnalyticsSystem::TaskCompleted(const PlayCutsceneEventData& data) {
    // A task without a cutscene raises no start, so one of another episode can complete while both
    // connections are still in place. Without this check its index would be looked up among the
    // first episode's steps.
    if (!IsOfFirstEpisode(data)) return;
    const auto index =
        std::size_t(taskIndices_.CalculateIndexFromTaskId(*data.taskTree, data.storyTask->id));
    // A task without a cutscene counts as not skipped; the pointer is checked before it's used.
    if (index < std::size(taskSteps))
        analytics.Log(taskSteps[index].end, data.cutscene && data.cutscene->WasSkipped());
}

void FirstTimeUserExperienceAnalyticsSystem::LogLevel(const ILevelSessionData& session,
                                                      FirstTimeUserExperienceStep ofFirstLevel) {
    const auto* const level = session.GetCustomData<ILevelInfo>();
    if (!level || !FlowContextMatching::IsMainFlow(level->Context())) return;
    // Level 2 has index 1, so its start is 23 + 2 * 1 = 25, Level2Start, and its end is 24 + 2 * 1
    // = 26, Level2End. Level 4 has index 3 and is dropped. A level number of 0 is taken as level
    // 1.
    const int index = std::max(level->LumoraLevel().LevelNumber() - 1, 0);
    if (index < levelsWithSteps) analytics.Log(Step(int(ofFirstLevel) + 2 * index), false);
}

// The handler keeps a reference to externalAnalytics, which must outlive the connection.
ClientExternalAnalytics::ClientExternalAnalytics(IExternalAnalytics& externalAnalytics,
                                                 IEpisodeModel& episodeModel)
    : episodeCompleted_(
          episodeModel.EpisodeCompleted.Connect([&externalAnalytics](const std::string& episodeId) {
              externalAnalytics.Track("day_completed", {episodeId});
          })) {}
