#include "TaskTreeData.h"

#include "foundation/records/marks.h"
#include "foundation/records/members.h"

#include <algorithm>

void StoryTaskData::Members(MemberList& m) {
    m("id", id);
    m("t", title, Mark::SourceText);
    m("c", cost);
    m("a", automatic);
    m("s", cutsceneGuid);
    m("l", locationId);
    m("iid", iconId);
    m("mc", mainCustomizableId);
    m("tier", tier);
}

TaskDependencies::mapped_type& TaskDependencies::operator[](const std::string& taskId) {
    const auto found = std::ranges::find(*this, taskId, &value_type::first);
    return found != end() ? found->second : emplace_back(taskId, mapped_type()).second;
}

const TaskDependencies::mapped_type& TaskDependencies::DependenciesOf(
    std::string_view taskId) const {
    static const mapped_type none;
    const auto found = std::ranges::find(*this, taskId, &value_type::first);
    return found != end() ? found->second : none;
}

void TaskTreeData::Members(MemberList& m) {
    m("id", id);
    m("tasks", tasks);
    m("dependencies", dependencies);
}

const StoryTaskData* TaskTreeData::Find(std::string_view taskId) const {
    const auto found = std::ranges::find(tasks, taskId, &StoryTaskData::id);
    return found == tasks.end() ? nullptr : &*found;
}

void TaskTreeAsset::Members(MemberList& m) {
    m("name", name);
    m("data", data);
}

void TaskTreeStateData::Members(MemberList& m) {
    m("completed", completedTaskIds);
    m("last", lastCompletedTaskIds);
}
