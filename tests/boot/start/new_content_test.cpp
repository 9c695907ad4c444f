#include "engine/files/archive.h"
#include "engine/files/roots.h"
#include "game_run.h"

TEST_F(GameTest, IsTheSameAfterManyChangesOfContent) {
    std::vector<std::string> left;
    addCommands = [&](Commands& commands) {
        commands.Add("Count", "", [&] {
            left.push_back(std::to_string(CountNodes(NodeTree::Current().Root())) + " nodes, " +
                           std::to_string(Archive::AllOpen().size()) + " archives");
        });
    };
    const std::string offer = "Content.Offer " + FileRoots::For("test", folder / "data").content;
    for (int i = 0; i < 50; ++i) {
        for (const std::string& command :
             {offer, std::string("FullScreenManager.ChangeToSameScreen"),
              std::string("Content.Forget"), std::string("FullScreenManager.ChangeToSameScreen")})
            options.commands.push_back(command);
        if (i == 0 || i == 49) options.commands.insert(options.commands.end(), {"Wait 1", "Count"});
    }
    Play();
    ASSERT_EQ(left.size(), 2u);
    EXPECT_EQ(left[0], left[1]);
}
