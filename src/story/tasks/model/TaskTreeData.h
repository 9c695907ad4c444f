// The tasks of an episode as its content tells them, and what is remembered of them.
#pragma once
#include <map>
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

struct TaskTreeData {
    std::string id;  // also names the progress that is stored
    std::vector<StoryTaskData> tasks;
    // The tasks that have to be completed before this one, in the order of the document.
    std::vector<std::pair<std::string, std::vector<std::string>>> dependencies;

    void Members(MemberList& m);
    const std::vector<std::string>* FindDependencies(std::string_view taskId) const;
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
