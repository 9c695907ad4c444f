#include "EpisodeScanner.h"

#include "foundation/collections/contains.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"
#include "story/episodes/model/EpisodeFlowRecords.h"
#include "story/tasks/model/TaskTreeGraph.h"

#include <algorithm>

namespace {
constexpr std::string_view storyFolder = "Story/", taskFolder = "Story/Tasks/";

class FolderScan {
public:
    explicit FolderScan(const std::string& content) : content_(content + "/") {}

    std::vector<std::string> Names(std::string_view folder) const {
        std::vector<std::string> names;
        for (const std::string& file : FileSystem::EnumerateFiles(
                 content_ + std::string(folder), "*.json", FileSystem::PathMode::FullPath,
                 FileSystem::SearchOption::TopDirectoryOnly))
            names.push_back(file.substr(file.rfind('/') + 1, file.size() - file.rfind('/') - 6));
        std::ranges::sort(names);
        return names;
    }

    template <class T> T Read(const std::string& path) {
        T record;
        std::vector<std::string> problems;
        const auto text = FileSystem::ReadAllText(content_ + path + ".json");
        if (!text)
            problems.push_back(text.error());
        else if (const auto document = JsonText::Parse(*text, JsonText::Content); !document)
            problems.push_back(document.error());
        else
            document->Top().Read(memberType<T>, &record, problems);
        for (const std::string& problem : problems) errors.push_back(path + ": " + problem);
        return record;
    }

    std::vector<std::string> errors;

private:
    const std::string content_;
};

void FindMissingScenes(const TaskTreeAsset& tree, const std::string& content,
                       std::vector<std::string>& faults) {
    for (const StoryTaskData& task : tree.data.tasks)
        if (!task.cutsceneGuid.empty() &&
            !FileSystem::FileExists(content + "/Cutscenes/" + task.cutsceneGuid + ".json"))
            faults.push_back(
                Format("{0}: there is no scene \"{1}\"", tree.name, task.cutsceneGuid));
}

void FindUnknownTasks(const TaskTreeAsset& tree, std::vector<std::string>& faults) {
    for (const auto& [id, dependencies] : tree.data.dependencies) {
        if (!tree.data.Find(id))
            faults.push_back(
                Format("{0}: \"{1}\" has dependencies, but there is no such task", tree.name, id));
        for (const std::string& dependency : dependencies)
            if (!tree.data.Find(dependency))
                faults.push_back(Format("{0}: \"{1}\" depends on \"{2}\", which doesn't exist",
                                        tree.name, id, dependency));
    }
}

void FindCycles(const TaskTreeAsset& tree, std::vector<std::string>& faults) {
    const TaskTreeDependenciesResolver resolver(tree.data);
    std::string inCircles;
    for (const StoryTaskData& task : tree.data.tasks) {
        const auto needed = resolver.FindAllDependenciesOfTask(task.id);
        if (Contains(needed, task.id)) inCircles += " \"" + task.id + "\"";
    }
    if (!inCircles.empty())
        faults.push_back(Format("{0}: these tasks depend on each other:{1}", tree.name, inCircles));
}
}  // namespace

std::vector<std::string> FindTaskTreeErrors(const std::vector<const TaskTreeAsset*>& trees) {
    std::vector<std::string> faults;
    std::vector<std::pair<std::string, const TaskTreeAsset*>> ids;
    for (const TaskTreeAsset* const tree : trees) {
        FindUnknownTasks(*tree, faults);
        FindCycles(*tree, faults);
        for (const StoryTaskData& task : tree->data.tasks) ids.emplace_back(task.id, tree);
    }
    std::ranges::stable_sort(ids, {}, &decltype(ids)::value_type::first);
    // An id is sorted right before ids that begin with it.
    for (std::size_t i = 1; i < ids.size(); ++i)
        if (ids[i].first.starts_with(ids[i - 1].first))
            faults.push_back(Format(
                "{0}: the id \"{1}\" must not begin with \"{2}\", which is an id in {3}",
                ids[i].second->name, ids[i].first, ids[i - 1].first, ids[i - 1].second->name));
    return faults;
}

ScannedEpisodes ScanEpisodes(const std::string& content) {
    AddEpisodeFlowRecords();
    FolderScan scan(content);
    ScannedEpisodes scanned;
    auto treeNames = scan.Names(taskFolder);
    for (const std::string& id : scan.Names(storyFolder)) {
        auto episode = scan.Read<Episode>(std::string(storyFolder) + id);
        episode.id = id;
        if (std::erase(treeNames, id)) {
            const std::string path = std::string(taskFolder) + id;
            episode.story = TaskTreeAsset{path, scan.Read<TaskTreeData>(path)};
            episode.story->data.id = id;
            FindMissingScenes(*episode.story, content, scan.errors);
        }
        if (episode.enabled) scanned.database.episodes.push_back(std::move(episode));
    }
    for (const std::string& name : treeNames)
        scan.errors.push_back(Format("{0}{1}: there is no episode {1}", taskFolder, name));

    std::vector<const TaskTreeAsset*> trees;
    for (const Episode& episode : scanned.database.episodes)
        if (episode.story) trees.push_back(&*episode.story);
    scanned.errors = std::move(scan.errors);
    std::ranges::move(FindTaskTreeErrors(trees), std::back_inserter(scanned.errors));
    return scanned;
}
