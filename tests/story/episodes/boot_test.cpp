#include "foundation/text/format.h"
#include "story/episodes/EpisodeProgressTrackers.h"
#include "story/episodes/NoEpisodes.h"
#include "story/episodes/model/StoryPlayer.h"
#include "story/tasks/flow/IAutoCutsceneRunner.h"

#include <gtest/gtest.h>

struct LookedForScenes : IAutoCutsceneRunner {
    bool WillRun() const override { return false; }
    Routine Run() override { co_return; }
    void MarkDirty() override { ++times; }
    int times = 0;
};

TEST(EpisodeBoot, FindsWhereThePlayerIs) {
    const struct {
        const char *stored, *done, *found;
    } cases[] = {{"", "", "First"},
                 {"Second", "", "Second"},
                 {"Gone", "", "First"},
                 {"", "easel", "Second"},
                 {"Extra", "", "First"}};
    for (const auto& [stored, done, found] : cases) {
        StoryPlayer player({{"Second", "easel, walls"}, {"First", "floor"}, {"Extra", "x", true}});
        player.order.config->orderedEpisodeIds = {{"First"}, {"Second"}};
        if (*done) player.Play("Second", done);
        player.document.GetSettings<EpisodePersistableState>()->currentEpisodeId = stored;
        int changes = 0;
        const Connection changed = player.model.CurrentEpisodeChanged.Connect([&] { ++changes; });
        LookedForScenes scenes;
        NoEpisodes episodes(player.database, player.model, player.progression.model, scenes,
                            player.document);
        StoryPlayer::Finish(episodes.Boot(std::make_shared<EpisodeDownloadLoadingProgressTracker>(),
                                          std::make_shared<EpisodeSwitcherProgressTracker>()));
        EXPECT_EQ(player.model.GetCurrentEpisodeId(), found) << stored << done;
        EXPECT_EQ(changes, 1);
        EXPECT_EQ(scenes.times, 1);
    }
}
