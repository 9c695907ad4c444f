// The tasks of an episode as its content tells them, and what is remembered of them.
#pragma once
#include <string>
#include <vector>

class MemberList;

struct StoryTaskData {
    std::string id;
    std::string title;       // source text
    int cost = 0;            // of old content; the tier gives the price
    bool automatic = false;  // plays by itself and costs nothing
    std::string cutsceneGuid;
    std::string locationId;
    std::string iconId;
    std::string mainCustomizableId;  // what it mainly restyles
    int tier = 0;

    void Members(MemberList& m);
};

// For each task those that have to be completed before it, in the order of the document.
struct TaskDependencies : std::vector<std::pair<std::string, std::vector<std::string>>> {
    using mapped_type = std::vector<std::string>;
    mapped_type& operator[](const std::string& taskId);  // adds it if it isn't there
    const mapped_type& Of(std::string_view taskId) const;
};

struct TaskTreeData {
    std::string id;  // also names the progress that is stored
    std::vector<StoryTaskData> tasks;
    TaskDependencies dependencies;

    void Members(MemberList& m);
    const StoryTaskData* Find(std::string_view taskId) const;
};

// Stays for the whole run, also after newer content has come: pointers to tasks remain true.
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
