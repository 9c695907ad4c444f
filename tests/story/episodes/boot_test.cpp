#include "foundation/text/format.h"
#include "story/episodes/NoEpisodes.h"
#include "story/episodes/model/StoryPlayer.h"
#include "story/tasks/flow/NoAutoCutscenes.h"

#include <gtest/gtest.h>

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
        NoAutoCutscenes scenes;
        NoEpisodes episodes(player.database, player.model, player.progression.model, scenes,
                            player.document);
        StoryPlayer::Finish(episodes.Boot());
        EXPECT_EQ(player.model.GetCurrentEpisodeId(), found) << stored << done;
        EXPECT_EQ(changes, 1);
    }
}
