#include "TaskTreeSystem.h"

#include "TaskTree.h"
#include "foundation/collections/contains.h"
#include "foundation/records/members.h"
#include "foundation/text/format.h"
#include "persistence/settings/IUserSettings.h"
#include "persistence/store/KorvanePlayerPrefs.h"

#include <stdexcept>

namespace {

using Ids = std::vector<std::string>;

Ids Without(Ids ids, const Ids& others) {
    std::erase_if(ids, [&](const std::string& id) { return Contains(others, id); });
    return ids;
}

// The list of tasks shows newly completed tasks, and pays presents for certain numbers of them.
// After a merge, only the tasks shown by the device that has shown more of them count as shown and
// paid. All others must still be shown, because together the devices may have earned a present that
// neither has earned alone. Tasks that wait to be shown here keep waiting, because earlier versions
// marked merged tasks as shown without showing them.
bool MergeTree(TaskTreeStateData& mine, const TaskTreeStateData& newest) {
    Ids& all = mine.completedTaskIds;
    const Ids waiting = mine.lastCompletedTaskIds, ours = Without(all, waiting),
              theirs = Without(newest.completedTaskIds, newest.lastCompletedTaskIds),
              added = Without(newest.completedTaskIds, all);
    all.insert(all.end(), added.begin(), added.end());
    mine.lastCompletedTaskIds =
        Without(all, theirs.size() > ours.size() ? Without(theirs, waiting) : ours);
    return !added.empty();
}
}  // namespace

void TaskTreePersistableState::Members(MemberList& m) { m("td", taskTreesData); }

void TaskTreePersistableState::MergeFromOther(const TaskTreePersistableState& newest,
                                              const TaskTreePersistableState*) {
    for (const auto& [id, state] : newest.taskTreesData)
        hasMergedTasks |= MergeTree(taskTreesData[id], state);
}

TaskTreeStateData& TaskTreeStateStorage::State() const {
    return userSettings_.GetSettings<TaskTreePersistableState>()->taskTreesData[key_];
}

void TaskTreeStateStorage::Save() const { userSettings_.SaveLocalSettings(); }

void TaskTreeStateStorage::SaveNow() const {
    Save();
    KorvanePlayerPrefs::WriteAtFrameEnd();
}

std::shared_ptr<ITaskTree> TaskTreeFactory::CreateFromAsset(const TaskTreeAsset& taskTreeAsset) {
    const std::string& id = taskTreeAsset.data.id;
    if (id.empty())
        throw std::runtime_error(Format("no id set for task tree asset {0}", taskTreeAsset.name));
    std::shared_ptr<ITaskTree>& tree = cachedTaskTrees_[id];
    if (!tree)
        tree = std::make_shared<TaskTree>(taskTreeAsset.data,
                                          TaskTreeStateStorage(id, userSettings_), taskEvents_);
    return tree;
}

bool CompletedTasks::IsCompleted(std::string_view taskTreeId, std::string_view taskId) const {
    const auto section = userSettings_.GetSettings<TaskTreePersistableState>();
    const auto found = section->taskTreesData.find(taskTreeId);
    return found != section->taskTreesData.end() &&
           Contains(found->second.completedTaskIds, std::string(taskId));
}
