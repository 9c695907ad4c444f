#include "foundation/captured_output.h"
#include "foundation/console/commands.h"
#include "story/devtools/PlayedStory.h"
#include "story/episodes/EndOfStoryContentReader.h"
#include "story/episodes/model/EpisodeOrderConfigGetter.h"
#include "story/episodes/support/EpisodeProgressionAttachments.h"
#include "story/episodes/support/EpisodeProgressionUnlocker.h"
#include "story/episodes/support/EpisodeSupportCommands.h"

namespace {
struct EpisodeSupportTest : PlayedStory, testing::Test {
    EpisodeSupportTest()
        : PlayedStory(
              {{"D", "d"}, {"A", "a1, a2 < a1"}, {"B", "b"}, {"S", "s", true}, {"C", "c"}}) {
        order.config->orderedEpisodeIds = {{"A"}, {"B", "C"}, {"D"}};
        Offer("table", {"plain", "fine"});
        elsewhere = {{"lamp", "Props", "broken", {{"broken", false}, {"tin", true}}}};
        Write("A/a2", "table");
        Write("B/b", "lamp");
        Write("C/c", "table");
    }
    std::string State() {
        std::string state;
        for (const char* const id : {"A", "B", "C", "D", "S"})
            state += (model.IsEpisodeComplete(id) ? "+" : "-") + Done(id) + " ";
        return state;
    }

    EpisodeProgressionUnlocker unlocker{model,         progression.model, document,
                                        trees.factory, unlockers,         reloader};
    EpisodeProgressionAttachmentListener support{unlocker};
};
}  // namespace

TEST_F(EpisodeSupportTest, GiftsCanSetTheProgressOfTheWholeStory) {
    Play("S", "s");
    Play("D", "d");
    choices.SetVariation("table", "fine");
    const struct {
        int progression;
        const char *state, *choices;
    } cases[] = {
        {2, "+a1a2 +b - - +s ", "lamp:tin* table:fine*"},  // even though a later episode is reset
        {-3, "- - - - +s ", "lamp:broken"},
        {100, "+a1a2 +b +c +d +s ", "lamp:tin* table:plain*"},
    };
    for (const auto& [amount, state, chosen] : cases) {
        std::vector<ItemAmount> claimed = {
            {"Coin", 5}, {"EpisodeProgression", amount}, {"EpisodeProgression", 1}};
        support.AttachmentClaimed(claimed);
        EXPECT_EQ(State(), state);
        EXPECT_EQ(claimed.size(), 2u);
        EXPECT_EQ(model.GetCurrentEpisodeId(), "D");
        UntilReloaded();
        EXPECT_EQ(Choices(), chosen) << amount;
    }
    std::vector<ItemAmount> others = {{"Coin", 5}};
    support.AttachmentClaimed(others);
    EXPECT_EQ(others.size(), 1u);
    EXPECT_FALSE(reloader.IsBusy());
}

TEST(EpisodeOrderCommands, ChangeWhatOpensNext) {
    struct Given : IConfigGetter<EpisodeOrderConfig> {
        std::shared_ptr<const EpisodeOrderConfig> Get() const override {
            return std::make_shared<EpisodeOrderConfig>(
                EpisodeOrderConfig{{{"A"}, {"B", "C"}, {"D"}}});
        }
    } cloud;
    StoryPlayer player({{"A", "a"}, {"B", "b"}, {"C", "c"}, {"D", "d"}, {"E", "e"}});
    EpisodeOrderConfigGetter getter(cloud);
    EpisodeProgressionSystem progression(player.model, player.database, player.trees.factory,
                                         getter, player.trees.taskEvents, player.database,
                                         player.events, player.document);
    Commands commands;
    const EpisodeOrderConsoleCommands order(commands, getter, player.database, player.events);
    const auto startable = [&] {
        std::string ids;
        for (const Episode& episode : player.database.Episodes())
            if (progression.model.CanStartEpisode(episode.id)) ids += episode.id;
        return ids;
    };
    const struct {
        const char *command, *order, *startable;
        bool works = true;
    } steps[] = {
        {"DisplayOrder", "Now using cloud order:[A] -> [B, C] -> [D]", "A"},
        {"MoveToFront C", "Now using cloud order:[A] -> [B, C] -> [D]", "A"},
        {"EnableCustom", "Now using custom order: [C] -> [A] -> [D]", "C"},
        {"MoveToBack B", "Now using custom order: [C] -> [A] -> [D]", "C", false},
        {"Remove C", "Now using custom order: [A] -> [D]", "A"},
        {"Add E", "Now using custom order: [A] -> [D] -> [E]", "A"},
        {"Add E", "Now using custom order: [A] -> [D] -> [E] -> [E]", "A"},
        {"Add Nobody", "Now using custom order: [A] -> [D] -> [E] -> [E]", "A", false},
        {"MoveToBack A", "Now using custom order: [D] -> [E] -> [E] -> [A]", "D"},
        {"DisableCustom", "Now using cloud order:[A] -> [B, C] -> [D]", "A"},
    };
    for (const auto& [command, shown, open, works] : steps) {
        StoryPlayer::Finish(commands.Run(std::string("EpisodeOrder.") + command));
        EXPECT_EQ(commands.Failure().empty(), works) << command;
        CapturedOutput output(stdout);
        StoryPlayer::Finish(commands.Run("EpisodeOrder.DisplayOrder"));
        EXPECT_EQ(output.Take(), std::string(shown) + "\n") << command;
        EXPECT_EQ(startable(), open) << command;
    }
}
