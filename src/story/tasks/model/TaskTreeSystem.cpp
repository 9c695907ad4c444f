#include "TaskTreeSystem.h"

#include "TaskTree.h"
#include "foundation/collections/contains.h"
#include "foundation/records/members.h"
#include "foundation/text/format.h"
#include "persistence/settings/IUserSettings.h"
#include "persistence/store/KorvanePlayerPrefs.h"

#include <stdexcept>

namespace {

// The list of tasks shows what was done last and pays presents for it. That is up to the device on
// which it was done; only one that is new here begins with all that the player had.
bool MergeTree(TaskTreeStateData& mine, const TaskTreeStateData& newest, bool isFirstTime) {
    const std::size_t before = mine.completedTaskIds.size();
    for (const std::string& id : newest.completedTaskIds) {
        if (Contains(mine.completedTaskIds, id)) continue;
        mine.completedTaskIds.push_back(id);
        if (isFirstTime && Contains(newest.lastCompletedTaskIds, id))
            mine.lastCompletedTaskIds.push_back(id);
    }
    return mine.completedTaskIds.size() != before;
}
}  // namespace

void TaskTreePersistableState::Members(MemberList& m) { m("td", taskTreesData); }

void TaskTreePersistableState::MergeFromOther(const TaskTreePersistableState& newest,
                                              const TaskTreePersistableState* last) {
    for (const auto& [id, state] : newest.taskTreesData)
        hasMerged |= MergeTree(taskTreesData[id], state, !last);
}

TaskTreeStateData& TaskTreeStateStorage::State() const {
    return userSettings_.GetSettings<TaskTreePersistableState>()->taskTreesData[key_];
}

void TaskTreeStateStorage::Save() const { userSettings_.SaveLocalSettings(); }

void TaskTreeStateStorage::SaveNow() const {
    Save();
    KorvanePlayerPrefs::WriteWithThisFrame();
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
