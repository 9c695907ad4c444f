#include "engine/files/temporary_folder.h"
#include "story/episodes/authoring/EpisodeScanner.h"
#include "story/episodes/model/StoryPlayer.h"
#include "story/tasks/model/TaskTreeGraph.h"

#include <algorithm>
#include <fstream>
#include <gtest/gtest.h>
#include <set>

TEST(StoryCheck, NamesFileAndIds) {
    const struct {
        const char *tasks, *others, *fault;
    } cases[] = {
        {"a, b < a", "c < d, d", ""},
        {"a, b < c, c < b", "", "Story: these tasks depend on each other: \"b\" \"c\""},
        {"a < lamp", "lamp", "Story: \"a\" depends on \"lamp\", which doesn't exist"},
        {"lamp, lamp", "",
         "Story: the id \"lamp\" must not begin with \"lamp\", which is an id in Story"},
        {"lampshade", "lamp",
         "Story: the id \"lampshade\" must not begin with \"lamp\", which is an id in Other"}};
    for (const auto& [tasks, others, fault] : cases) {
        const TaskTreeAsset story{"Story", TreeOf("A", tasks)}, other{"Other", TreeOf("B", others)};
        const auto faults = FindTaskTreeErrors({&story, &other});
        EXPECT_EQ(faults.empty() ? "" : faults.front(), fault) << tasks;
    }
}

TEST(StoryCheck, ReportsMissingScenes) {
    const TemporaryFolder folder;
    const std::string content = folder.path;
    const auto write = [&content](const char* file, const char* text) {
        std::filesystem::create_directories(std::filesystem::path(content + file).parent_path());
        std::ofstream(content + file) << text;
    };
    write("/Story/A.json", "{}");
    write("/Cutscenes/A/lamp.json", "{}");
    write(
        "/Story/Tasks/A.json",
        R"({ tasks: [{ id: "lamp", s: "A/lamp" }, { id: "rest" }, { id: "table", s: "A/table" }] })");
    const auto faults = ScanEpisodes(content).errors;
    ASSERT_EQ(faults.size(), 1u);
    EXPECT_EQ(faults.front(), "Story/Tasks/A: there is no scene \"A/table\"");
}

// The fewest and the most tasks that are ever open at once, whatever the player does first.
static std::pair<std::size_t, std::size_t> OpenTasks(const TaskTreeData& tree) {
    std::size_t fewest = tree.tasks.size(), most = 0;
    std::set<std::set<std::string>> ways = {{}};
    for (std::size_t count = 0; count < tree.tasks.size(); ++count) {
        std::set<std::set<std::string>> next;
        for (const auto& done : ways) {
            std::size_t open = 0;
            for (const StoryTaskData& task : tree.tasks) {
                if (done.contains(task.id) ||
                    !std::ranges::all_of(tree.dependencies.DependenciesOf(task.id),
                                         [&](const auto& id) { return done.contains(id); }))
                    continue;
                ++open;
                auto after = done;
                after.insert(task.id);
                next.insert(std::move(after));
            }
            fewest = std::min(fewest, open);
            most = std::max(most, open);
        }
        ways = std::move(next);
    }
    return {fewest, most};
}

TEST(Story, AlwaysLeavesAChoiceAndEndsWithItsLastTask) {
    const ScannedEpisodes story = ScanEpisodes(SOURCE_FOLDER "/content");
    EXPECT_TRUE(story.errors.empty()) << story.errors.front();
    ASSERT_FALSE(story.database.episodes.empty());
    for (const Episode& episode : story.database.episodes) {
        const TaskTreeData& tree = episode.story->data;
        const auto [fewest, most] = OpenTasks(tree);
        EXPECT_GE(fewest, 1u) << episode.id;
        EXPECT_LE(most, 3u) << episode.id;
        EXPECT_EQ(TaskTreeTaskFinder(tree).TryFindLastTask(), &tree.tasks.back()) << episode.id;
        EXPECT_TRUE(tree.tasks.front().automatic) << episode.id;
    }
}
