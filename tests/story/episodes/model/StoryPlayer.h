// A player of a small story. Tasks are written as "letter*, easel < letter, walls < letter easel":
// those after "<" must be done first, and a star marks tasks that play by themselves.
#pragma once
#include "boot/configuration/IConfigGetter.h"
#include "foundation/fibers/fiber.h"
#include "level/next/ProgressionInMemory.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"
#include "persistence/settings/UserSettingsManager.h"
#include "persistence/store/opened_store.h"
#include "story/customization/core/CustomizationModel.h"
#include "story/episodes/model/EpisodeDatabase.h"
#include "story/episodes/model/EpisodeEvents.h"
#include "story/episodes/model/EpisodeFlows.h"
#include "story/episodes/model/EpisodeModel.h"
#include "story/episodes/model/EpisodeProgression.h"
#include "story/episodes/model/EpisodeTiers.h"
#include "story/tasks/model/ITaskTree.h"
#include "story/tasks/model/TaskTreeSystem.h"

#include <sstream>

inline TaskTreeData TreeOf(std::string id, const std::string& tasks) {
    TaskTreeData tree;
    tree.id = std::move(id);
    std::istringstream words(tasks);
    bool isNew = true;
    for (std::string word; words >> word;) {
        const bool isLast = word.back() == ',';
        if (isLast) word.pop_back();
        const bool automatic = word.back() == '*';
        if (automatic) word.pop_back();
        if (isNew)
            tree.tasks.push_back({.id = word,
                                  .automatic = automatic,
                                  .cutsceneGuid = tree.id + "/" + word,
                                  .tier = 1});
        else if (word != "<")
            tree.dependencies[tree.tasks.back().id].push_back(word);
        isNew = isLast;
    }
    return tree;
}

class StoryPlayer {
public:
    struct EpisodeText {
        std::string id, tasks;
        bool special = false;
    };

    using AddSections = void (*)(SettingsSections& sections);  // other sections that a test needs
    explicit StoryPlayer(std::vector<EpisodeText> story, AddSections addSections = nullptr)
        : sections_(Sections(addSections)) {
        Load(std::move(story));
    }

    // Replaces the story, as newer content does.
    void Load(std::vector<EpisodeText> story) {
        auto& newest = *databases_.emplace_back(std::make_unique<EpisodeDatabase>());
        for (EpisodeText& told : story) {
            Episode& episode = newest.episodes.emplace_back();
            episode.id = told.id;
            episode.special = told.special;
            if (!told.tasks.empty())
                episode.story = TaskTreeAsset{told.id, TreeOf(told.id, told.tasks)};
        }
        Finish(database.Download());
    }
    static void Finish(Routine routine) {
        Fiber(std::move(routine), FiberBucket::Manual).StepUntilTerminated();
    }

    // Enters an episode, and completes tasks in it.
    void Play(const std::string& episodeId, const std::string& tasks = "") {
        model.SetCurrentEpisodeId(episodeId);
        model.CurrentEpisodeChanged.Raise();
        std::istringstream words(tasks);
        for (std::string task; words >> task;) Tree()->CompleteTask(task);
    }
    std::shared_ptr<ITaskTree> Tree() {
        return trees.factory.CreateFromAsset(*model.CurrentEpisode()->story);
    }

    // These functions read what the game would load at its next start.
    bool IsOnDisk(std::string_view treeId, std::string_view taskId) {
        return CompletedTasks(*NextStart()).IsCompleted(treeId, taskId);
    }
    std::unique_ptr<IUserSettings> NextStart() {
        Workers::Finish();
        store.Reopen();
        return std::make_unique<UserSettingsManager>(
            0, synchronizer_, UserSettingsInitializationData(), nullptr, sections_);
    }

    OpenedStore store;

private:
    struct Databases : IEpisodeDatabaseFactory, std::vector<std::unique_ptr<EpisodeDatabase>> {
        std::shared_ptr<IAsyncResult<const IEpisodeDatabase*>> Create() override {
            return std::make_shared<InstantResult<const IEpisodeDatabase*>>(empty() ? nullptr
                                                                                    : back().get());
        }
    };
    template <class T> struct Given : IConfigGetter<T> {
        std::shared_ptr<T> config = std::make_shared<T>();
        std::shared_ptr<const T> Get() const override { return config; }
    };
    static SettingsSections Sections(AddSections addSections) {
        FiberCtrl::Begin();
        SettingsSections sections;
        sections.Add<TaskTreePersistableState>("tasktree", Table::Private);
        sections.Add<EpisodePersistableState>("episodes", Table::Private);
        sections.Add<CustomizationPersistableState>("props", Table::Private);
        if (addSections) addSections(sections);
        return sections;
    }

    const SettingsSections sections_;
    SynchronizerSlot synchronizer_;
    Databases databases_;

public:
    UserSettingsManager document{0, synchronizer_, {}, nullptr, sections_};
    TaskTreeSystem trees{document};
    ProgressionInMemory levels;
    EpisodeEvents events{trees.taskEvents, levels};
    EpisodeDatabaseManager database{databases_};
    EpisodeModel model{database, document, events};
    EpisodeTaskTreeIterator taskTrees{database, database, trees.factory};
    Given<EpisodeOrderConfig> order;
    EpisodeProgressionSystem progression{model,    database, trees.factory, order, trees.taskEvents,
                                         database, events,   document};
    Given<EpisodeTiersConfig> prices;
    EpisodeTierGetter tiers{progression.model, prices, events};
};
