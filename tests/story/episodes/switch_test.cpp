#include "foundation/call_log.h"
#include "story/episodes/EpisodeProgressTrackers.h"
#include "story/episodes/EpisodeSwitcher.h"
#include "story/episodes/EpisodesAnalytics.h"
#include "story/episodes/IEpisodeContentPreloader.h"
#include "story/episodes/IEpisodeDownloads.h"
#include "story/episodes/ILastNonSpecialEpisodeInHistoryFinder.h"
#include "story/episodes/model/StoryPlayer.h"
#include "story/props/PropsLoading.h"
#include "story/tasks/flow/IAutoCutsceneRunner.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {
Routine SayWhenItRuns(std::string word) {
    AddToLog(word);
    co_return;
}

// Logs everything that takes part in a switch.
struct SwitchedPlayer : StoryPlayer,
                        IDownloadEpisodesFlowFactory,
                        IEpisodeContentPreloaderRegistry,
                        IEpisodeAssetLoader,
                        IDownloadEpisodesErrorHandler,
                        IHomeEpisodeFlowController,
                        IAutoCutsceneRunner,
                        IEpisodesAnalytics,
                        ILastNonSpecialEpisodeInHistoryFinder,
                        IEpisodeSwitcherHandler {
    SwitchedPlayer()
        : StoryPlayer({{"Second", "easel, walls"}, {"First", "floor"}, {"Extra", "x", true}}) {
        order.config->orderedEpisodeIds = {{"First"}, {"Second"}};
        people.AddLoader(*this);
        TakeLog();
    }

    struct Download : IEnsureEpisodeDownloadedFlow {
        Routine Run() override { return SayWhenItRuns("fetched"); }
    };
    std::shared_ptr<IEnsureEpisodeDownloadedFlow> CreateFlow(
        std::shared_ptr<EnsureEpisodeDownloadedFlowContext>) override {
        return std::make_shared<Download>();
    }
    void RegisterContentLoader(IEpisodeContentPreloader&) override {}
    Routine PreloadEpisodeAssets(std::string id) override { return SayWhenItRuns("loads" + id); }
    Routine LoadEpisodeAssets(const Episode& episode) override {
        return SayWhenItRuns("people" + episode.id);
    }
    Routine ShowErrors(std::vector<std::string>) override { co_return; }
    Routine RunHomeFlow() override { return SayWhenItRuns("home" + model.GetCurrentEpisodeId()); }
    bool WillRun() const override { return false; }
    Routine Run() override { co_return; }
    void MarkDirty() override { AddToLog("scenes"); }
    void EpisodeSwitchCompleted(const std::string& id, int) override { AddToLog("told" + id); }
    std::optional<std::string> TryFindEpisodeId() const override { return {}; }
    Routine PreSwitch(std::string) override { return SayWhenItRuns("covered"); }
    Routine PostSwitch() override { return SayWhenItRuns("shown"); }

    EpisodeAssetLoaderRegistry people;
    const EpisodeSwitcherServices services{
        database,          model, *this, *this,   people, *this, *this, *this,
        progression.model, *this, *this, document};
    EpisodeSwitcher switcher{services};
    const Connection leaves = model.EpisodeSwitchingStarted.Connect([] { AddToLog("leaves"); });
    const Connection changed = model.CurrentEpisodeChanged.Connect([] { AddToLog("changed"); });
};
}  // namespace

TEST(EpisodeSwitch, EpisodeIsSavedBeforeItsContentIsLoaded) {
    SwitchedPlayer player;
    player.Play("First");
    TakeLog();
    const auto progress = std::make_shared<EpisodeSwitcherProgressTracker>();
    Fiber fiber(player.switcher.SwitchEpisode("Second", &player, nullptr, progress),
                FiberBucket::Manual);
    PropsLoading::NumPropsLoading = 1;
    std::string steps;
    for (int frames = 0; fiber.Step() && frames < 9; ++frames) {
        steps += std::to_string(int(std::lround(progress->Progress() * 6)));
        if (frames == 3) PropsLoading::NumPropsLoading = 0;
    }
    PropsLoading::NumPropsLoading = 0;
    EXPECT_EQ(TakeLog(),
              "leaves covered fetched loadsSecond peopleSecond changed homeSecond scenes shown "
              "toldSecond");
    EXPECT_TRUE(fiber.IsTerminated());
    EXPECT_TRUE(steps.ends_with("4455")) << "the place is shown when all is loaded: " << steps;
    EXPECT_TRUE(progress->IsComplete());
}

TEST(EpisodeSwitch, UnknownEpisodeChangesNothing) {
    SwitchedPlayer player;
    player.Play("First");
    TakeLog();
    StoryPlayer::Finish(player.switcher.SwitchEpisode("Gone", &player, nullptr, nullptr));
    EXPECT_EQ(TakeLog(), "");
    EXPECT_EQ(player.model.GetCurrentEpisodeId(), "First");
}

TEST(EpisodeSwitch, GameStartsInTheCurrentEpisode) {
    const struct {
        const char *stored, *done, *found;
    } cases[] = {
        {"", "", "First"},       {"Second", "", "Second"},          {"Gone", "", "First"},
        {"", "easel", "Second"}, {"First", "easel walls", "First"}, {"Extra", "", "First"}};
    for (const auto& [stored, done, found] : cases) {
        SwitchedPlayer player;
        if (*done) player.Play("Second", done);
        player.document.GetSettings<EpisodePersistableState>()->currentEpisodeId = stored;
        player.document.SettingsSynced.Raise();  // as if the progress came from another device
        TakeLog();
        Fiber boot(player.switcher.Boot(nullptr, nullptr), FiberBucket::Manual);
        for (int frames = 0; boot.Step() && frames < 9;) ++frames;
        EXPECT_EQ(player.model.GetCurrentEpisodeId(), found) << stored << done;
        EXPECT_TRUE(TakeLog().ends_with(std::string("scenes told") + found));
    }
}
