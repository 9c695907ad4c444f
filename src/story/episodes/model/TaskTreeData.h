// The tasks of an episode, as they are in the content, and the player's progress in them.
#pragma once
#include <string>
#include <vector>

class MemberList;

struct StoryTaskData {
    std::string id;
    std::string title;       // untranslated; pass to L::Get
    int cost = 0;            // only in old content; the price depends on the tier
    bool automatic = false;  // plays by itself and costs nothing
    std::string cutsceneGuid;
    std::string locationId;
    std::string iconId;
    std::string mainCustomizableId;  // what the player chooses in this task
    int tier = 0;

    void Members(MemberList& m);
};

// For each task, the ones that must be completed before it, in the order of the file.
struct TaskDependencies : std::vector<std::pair<std::string, std::vector<std::string>>> {
    using mapped_type = std::vector<std::string>;
    mapped_type& operator[](const std::string& taskId);  // adds it if it isn't there
    const mapped_type& DependenciesOf(std::string_view taskId) const;
};

struct TaskTreeData {
    std::string id;  // also the id of the stored progress
    std::vector<StoryTaskData> tasks;
    TaskDependencies dependencies;

    void Members(MemberList& m);
    const StoryTaskData* Find(std::string_view taskId) const;
};

// Never destroyed, even if there is newer content, so pointers to tasks stay valid.
struct TaskTreeAsset {
    std::string name;  // of its file, for messages
    TaskTreeData data;

    void Members(MemberList& m);
};

struct TaskTreeStateData {
    std::vector<std::string> completedTaskIds;      // in the order of completion
    std::vector<std::string> lastCompletedTaskIds;  // since the list of tasks was last seen

    void Members(MemberList& m);
};
